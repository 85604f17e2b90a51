namespace Pebblewick;

partial class FlowManager
{
    public enum FlowState { None, Start, Playing, Complete, Interrupt, TimeOut }

    /// <summary>One step of a sequence.</summary>
    public sealed class Flow
    {
        readonly string m_managerName;
        Func<bool>? m_startCondition, m_groupCondition;
        Action? m_onThen, m_onComplete, m_onInterrupt, m_onTimeOut;
        float m_timeOut, m_startPlayingTime;

        internal Flow(string managerName, string flowName) => (m_managerName, FlowName) = (managerName, flowName);

        public string FlowName { get; }

        /// <summary>Empty for a step that belongs to no such group.</summary>
        public string ParallelTag { get; private set; } = "";

        /// <inheritdoc cref="ParallelTag"/>
        public string SwitchCaseTag { get; private set; } = "";

        public FlowState State { get; private set; }

        /// <summary>The step ended by itself, or by a word to its sequence. After a time-out it is still awaited.</summary>
        internal bool IsOver => State is FlowState.Complete or FlowState.Interrupt;

        /// <summary>Asked when the step has its turn; false leaves it out.</summary>
        public Flow If(Func<bool> condition)
        {
            m_startCondition = condition;
            return this;
        }

        /// <summary>Plays together with all steps of the same tag. They are over when each of them is.</summary>
        /// <param name="condition">Asked after the one of <see cref="If"/>; a step without that is always in.</param>
        public Flow ParallelWhen(string tag, Func<bool> condition)
        {
            ParallelTag = Join(tag, condition, SwitchCaseTag, "Switch");
            return this;
        }

        /// <summary>Of all steps of the same tag, only the first plays that can.</summary>
        /// <inheritdoc cref="ParallelWhen"/>
        public Flow SwitchWhen(string tag, Func<bool> condition)
        {
            SwitchCaseTag = Join(tag, condition, ParallelTag, "Parallel");
            return this;
        }

        public Flow Then(Action action)
        {
            m_onThen = action;
            return this;
        }

        /// <summary>Called before the next step begins, unless a more important sequence ended this one.</summary>
        public Flow OnComplete(Action action)
        {
            m_onComplete = action;
            return this;
        }

        public Flow OnInterrupt(Action action)
        {
            m_onInterrupt = action;
            return this;
        }

        /// <summary>The action must end the step, or see to it that the step ends.</summary>
        public Flow TimeOut(float seconds, Action? action = null)
        {
            (m_timeOut, m_onTimeOut) = (seconds, action);
            return this;
        }

        /// <summary>Ends this step, whatever the others of its group do.</summary>
        public void Complete() => ChangeState(FlowState.Complete);

        /// <inheritdoc cref="Complete"/>
        public void Interrupt() => ChangeState(FlowState.Interrupt);

        /// <summary>A step that has ended can't be brought back to playing; one that plays begins its time anew.</summary>
        public void ChangeState(FlowState state)
        {
            if (state == FlowState.Playing)
            {
                if (IsOver || State == FlowState.TimeOut)
                    return;
                m_startPlayingTime = Time.Now;
            }
            State = state;
        }

        internal bool GoesWith(Flow other) => other == this
            || (ParallelTag != "" && ParallelTag == other.ParallelTag) || (SwitchCaseTag != "" && SwitchCaseTag == other.SwitchCaseTag);

        /// <summary>Asks its conditions. One that fails doesn't hold.</summary>
        internal bool Start()
        {
            bool holds = Neighbours.Ask(FlowName, () => m_startCondition == null || m_startCondition() && m_groupCondition?.Invoke() != false, otherwise: false);
            if (holds)
                State = FlowState.Start;
            return holds;
        }

        internal void Update()
        {
            if (State == FlowState.Start)
            {
                ChangeState(FlowState.Playing);
                Run(m_onThen);
            }
            else if (State == FlowState.Playing && m_timeOut > 0 && Time.Now - m_startPlayingTime > m_timeOut)
            {
                State = FlowState.TimeOut;
                GameDebug.Log(nameof(FlowManager), $"<color=green>{m_managerName}</color> Flow:<color=green>{FlowName}</color>   <color=red>time out</color>!");
                Run(m_onTimeOut);
            }
            else if (IsOver)
            {
                Action? told = State == FlowState.Complete ? m_onComplete : m_onInterrupt;
                (m_onComplete, m_onInterrupt) = (null, null);
                Run(told);
            }
        }

        /// <summary>What fails is told and counts as done, since nobody would end it.</summary>
        void Run(Action? action)
        {
            if (action != null && !Neighbours.Run(FlowName, action) && !IsOver)
                Complete();
        }

        string Join(string tag, Func<bool> condition, string otherTag, string otherKind)
        {
            if (string.IsNullOrWhiteSpace(tag))
                throw new ArgumentException("tag 不能为空!");
            if (otherTag != "")
                throw new InvalidOperationException($"{FlowName} 已经被标记为 {otherKind} Flow!");
            m_groupCondition = condition;
            return tag;
        }
    }
}
