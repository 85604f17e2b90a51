namespace Pebblewick;

partial class FtueManager
{
    /// <summary>A tutorial: when it starts, and its steps.</summary>
    public sealed class Ftue
    {
        public int id;

        /// <summary>A name for those who write the tutorial.</summary>
        public string editorName = "";

        public bool hangOn;

        /// <summary>Who starts the game at this level needs it no more. 0 stands for nobody.</summary>
        public int knownFrom;

        /// <summary>Who has passed this point has found it out himself; see <see cref="PassLogicPoint"/>.</summary>
        public string knownAfter = "";

        /// <summary>All must hold. Without any it never starts.</summary>
        public List<IFtueTrigger> Triggers = [];

        public List<IFtueBehaviour> Behaviours = [];

        readonly List<IFtueBehaviour> m_completeBehaviours = [];
        IFtueBehaviour? m_behaviour;
        FlowManager? m_flows;
        Action? m_onComplete, m_onBroken, m_onTimeOut;
        int m_runtimeTypeCheckErrorCount;
        bool m_start;

        public bool IsRuning => m_start;

        string Name => $"{nameof(Ftue)}{id}";

        public IFtueBehaviour? GetCurrentBehaviour() => m_behaviour;

        /// <summary>Whether it could start now. One whose trigger fails is left out for the rest of the run.</summary>
        public bool Validate()
        {
            if (m_runtimeTypeCheckErrorCount > 0 || Triggers.Count == 0 || Behaviours.Count == 0 || Behaviours.Contains(null!))
                return false;
            try
            {
                foreach (IFtueTrigger? trigger in Triggers)
                {
                    if (trigger?.Validate() != true)
                        return false;
                }
                return true;
            }
            catch (Exception error)
            {
                m_runtimeTypeCheckErrorCount++;
                GameDebug.LogError(Tag, $"{Name} ValidateError:{error.Message}");
                return false;
            }
        }

        /// <param name="onComplete">Told in any case.</param>
        /// <param name="onBroken">Told before it when the last step was not reached.</param>
        /// <param name="onTimeOut">Told before both when a step took too long.</param>
        internal void Start(FlowManager flows, Action onComplete, Action onBroken, Action onTimeOut)
        {
            if (m_start)
                return;
            (m_start, m_flows, m_onComplete, m_onBroken, m_onTimeOut) = (true, flows, onComplete, onBroken, onTimeOut);
            foreach (IFtueTrigger trigger in Triggers)
                GameDebug.Log(Name, trigger.DumpLogic());
            flows.Begin(Name, FlowManager.ContextPriority.High, Complete);
            for (int i = 0; i < Behaviours.Count; i++)
            {
                IFtueBehaviour step = Behaviours[i];
                flows.Charge($"{Name}_{i}").Then(() => Begin(step)).TimeOut(step.GetTimeOut(), () => TimeOut(step));
            }
            flows.End();
        }

        void Begin(IFtueBehaviour step)
        {
            m_behaviour = step;
            GameDebug.Log(Name, step.DumpLogic());
            bool isOver = false;
            Try(step, () => step.Execute(() =>
            {
                if (isOver || m_behaviour != step)
                    return;   // what comes late must not end the next step
                isOver = true;
                m_completeBehaviours.Add(step);
                m_flows!.GoToNextFlow();
            }));
        }

        internal void Update()
        {
            if (m_behaviour is { } current)
                Try(current, current.Update);
            for (int i = 0; i < m_completeBehaviours.Count; i++)
                Try(m_completeBehaviours[i], m_completeBehaviours[i].Update);
        }

        internal void OnTap(Finger finger)
        {
            if (m_behaviour is { } current)
                Try(current, () => current.OnTap(finger));
        }

        /// <summary>A step that fails would never end, so the tutorial ends with it.</summary>
        void Try(IFtueBehaviour step, Action action)
        {
            try
            {
                action();
            }
            catch (Exception error)
            {
                GameDebug.LogError(Name, $"{step.GetType().Name}: {error}");
                if (m_start)
                    Break(step);
            }
        }

        void TimeOut(IFtueBehaviour step)
        {
            GameDebug.Log(Name, $"行为{step.GetType().Name}<color=red>超时了</color>");
            m_onTimeOut!();
            Break(step);
        }

        void Break(IFtueBehaviour step)
        {
            m_flows!.Clear();
            Forget();
            m_start = false;
            Try(step, step.OnTimeOut);
            m_onBroken!();
            m_onComplete!();
        }

        void Complete()
        {
            Forget();
            try
            {
                m_onComplete!();
            }
            finally
            {
                m_start = false;
            }
        }

        void Forget()
        {
            m_behaviour = null;
            m_completeBehaviours.Clear();
        }
    }
}
