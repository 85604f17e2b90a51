namespace Pebblewick;

partial class FlowManager
{
    /// <summary>A sequence: the steps that wait, and the one or the group that plays.</summary>
    sealed class FlowContext(string name, ContextPriority priority, Action? onComplete)
    {
        public readonly List<Flow> Waiting = [], Playing = [];
        public Action? OnComplete = onComplete;
        public bool IsPause;
        int m_completeSignal;

        public string Name => name;
        public ContextPriority Priority => priority;

        public int GetFlowCount() => Waiting.Count + Playing.Count(static flow => !flow.IsOver);

        /// <summary>Goes on with the next steps whose conditions hold; the others are dropped. False when none is left.</summary>
        public bool StartNext()
        {
            Playing.Clear();
            m_completeSignal = 0;
            while (Playing.Count == 0 && Waiting.Count > 0)
            {
                Flow first = Waiting[0];
                List<Flow> group = Waiting.FindAll(first.GoesWith);
                Waiting.RemoveAll(first.GoesWith);
                foreach (Flow flow in group)
                {
                    if (!flow.Start())
                        continue;
                    Playing.Add(flow);
                    if (flow.SwitchCaseTag != "")
                        break;
                }
            }
            return Playing.Count > 0;
        }

        /// <summary>One of the playing steps has done its work; it doesn't matter which. They end together.</summary>
        public void Signal()
        {
            m_completeSignal++;
            EndIfOver();
        }

        /// <summary>Whether each of the playing steps has ended by itself or has had its signal.</summary>
        public bool EndIfOver()
        {
            int awaited = -m_completeSignal;
            foreach (Flow flow in Playing)
            {
                if (!flow.IsOver)
                    awaited++;
            }
            if (awaited > 0)
                return false;
            End(FlowState.Complete);
            return true;
        }

        public void End(FlowState state)
        {
            foreach (Flow flow in Playing)
            {
                if (!flow.IsOver)
                    flow.ChangeState(state);
            }
        }
    }
}
