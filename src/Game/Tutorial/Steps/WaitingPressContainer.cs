namespace Pebblewick;

/// <summary>The player shall hold a producer until it goes on by itself.</summary>
public sealed class WaitingPressContainer : FtueManager.IFtueBehaviour
{
    [NonSerialized] public Action? m_goOn;

    public void GoOn() => m_goOn?.Invoke();
}
