namespace Pebblewick;

/// <summary>Plays named sequences of steps one after another; important ones go first.</summary>
public sealed partial class FlowManager(string managerName)
{
    public enum ContextPriority { Normal, High }

    public string Name => managerName;
    public bool IsRunning() => throw new NotImplementedException();
    public void Begin(string name, ContextPriority priority = ContextPriority.Normal, Action? onComplete = null) => throw new NotImplementedException();
    public Flow Charge(string name) => throw new NotImplementedException();
    public void End() => throw new NotImplementedException();
    public void GoToNextFlow() => throw new NotImplementedException();
    public void Clear() => throw new NotImplementedException();
    public void Update() => throw new NotImplementedException();

    /// <summary>One step of a sequence.</summary>
    public sealed class Flow
    {
        public Flow If(Func<bool> condition) => throw new NotImplementedException();
        public Flow Then(Action action) => throw new NotImplementedException();
        public Flow TimeOut(float seconds, Action? action = null) => throw new NotImplementedException();
    }
}
