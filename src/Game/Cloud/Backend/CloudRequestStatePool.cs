namespace Pebblewick;

/// <summary>Keeps the records of past requests for the next ones. For the main thread.</summary>
public sealed class CloudRequestStatePool
{
    const int Capacity = 10, MostKept = 50;

    readonly Stack<CloudRequestState> m_states = new(Capacity);

    public CloudRequestStatePool()
    {
        if (Instance == null)
            Instance = this;
        else
            GameDebug.LogError(nameof(CloudRequestStatePool), "CloudRequestStatePool is a singleton, but has been created twice.");
    }

    public static CloudRequestStatePool? Instance { get; private set; }

    public CloudRequestState Get()
    {
        CloudRequestState state = m_states.TryPop(out CloudRequestState? known) ? known : new();
        state.Reset();
        return state;
    }

    public void Release(CloudRequestState state)
    {
        state.Reset();
        if (m_states.Count < MostKept)
            m_states.Push(state);
    }
}
