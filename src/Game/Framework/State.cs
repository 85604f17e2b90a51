namespace Pebblewick;

/// <summary>A phase of the application, with the bundles it needs, its windows and its object pool.</summary>
public abstract partial class State
{
    public enum StateFlow { None, Loading, Completing, Complete, ReLoad, ReLoading }

    /// <summary>Marks a state that waits for the core bundles.</summary>
    public interface IEnterState;

    protected State()
    {
        UI = new StateUI();
        Pool = new StateObjectPool();
    }

    public StateUI UI { get; }
    public StateObjectPool Pool { get; }

    public bool IsComplete => throw new NotImplementedException();
}
