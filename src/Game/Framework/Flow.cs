namespace Pebblewick;

partial class FlowManager
{
    /// <summary>One step of a sequence.</summary>
    public sealed class Flow
    {
        enum FlowState { None, Start, Playing, Complete, TimeOut }

        readonly string m_managerName, m_flowName;
        Func<bool>? m_startCondition;
        Action? m_onThen, m_onTimeOut;
        float m_timeOut, m_startPlayingTime;
        FlowState m_state;

        internal Flow(string managerName, string flowName) => (m_managerName, m_flowName) = (managerName, flowName);

        internal bool IsComplete => m_state == FlowState.Complete;

        /// <summary>Asked when the step has its turn; false leaves it out.</summary>
        public Flow If(Func<bool> condition)
        {
            m_startCondition = condition;
            return this;
        }

        public Flow Then(Action action)
        {
            m_onThen = action;
            return this;
        }

        /// <summary>The action must end the step, or see to it that the step ends.</summary>
        public Flow TimeOut(float seconds, Action? action = null)
        {
            (m_timeOut, m_onTimeOut) = (seconds, action);
            return this;
        }

        internal bool Start()
        {
            if (m_startCondition?.Invoke() == false)
                return false;
            // One that was interrupted by a more important sequence begins anew.
            m_state = FlowState.Start;
            return true;
        }

        internal void Complete() => m_state = FlowState.Complete;

        internal void Update()
        {
            if (m_state == FlowState.Start)
            {
                m_state = FlowState.Playing;
                m_startPlayingTime = Time.Now;
                SafeCall.Call(ref m_onThen);
            }
            else if (m_state == FlowState.Playing && m_timeOut > 0 && Time.Now - m_startPlayingTime > m_timeOut)
            {
                m_state = FlowState.TimeOut;
                SafeCall.Call(ref m_onTimeOut);
                GameDebug.Log(nameof(FlowManager), $"<color=green>{m_managerName}</color> Flow:<color=green>{m_flowName}</color>   <color=red>time out</color>!");
            }
        }
    }
}
