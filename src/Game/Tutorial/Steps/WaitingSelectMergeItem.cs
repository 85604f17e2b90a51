namespace Pebblewick;

/// <summary>The player shall select an item.</summary>
public sealed class WaitingSelectMergeItem : FtueManager.IFtueBehaviour
{
    /// <summary>Below 0: any.</summary>
    public Position pos = new(-1, -1);

    public int id = -1;

    [NonSerialized] public Action? m_goOn;

    public bool CanClick(Position cell) => pos.x < 0 || cell == pos;
    public bool CanClick(int mergeId) => id < 0 || mergeId == id;
    public void OnSelected() => SafeCall.Call(ref m_goOn);
}
