namespace Pebblewick;

/// <summary>The player shall merge two items.</summary>
public sealed class WaitingMerge : FtueManager.IFtueBehaviour
{
    public Position from, to;

    [NonSerialized] public Action? m_goOn;

    public bool CanMove(Position cell) => cell == from;
    public bool CanMerge(Position cell) => cell == to;
    public void DoMerge() => SafeCall.Call(ref m_goOn);
}
