namespace Pebblewick;

/// <summary>The player shall let a producer produce.</summary>
public sealed class WaittingGenerate : FtueManager.IFtueBehaviour
{
    public Position pos;

    [NonSerialized] public Action? m_goOn;

    public bool CanClick(Position cell) => cell == pos;
    public void DoClick() => SafeCall.Call(ref m_goOn);
}
