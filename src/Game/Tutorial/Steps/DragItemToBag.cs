namespace Pebblewick;

/// <summary>The player shall put an item into the bag.</summary>
public sealed class DragItemToBag : FtueManager.IFtueBehaviour
{
    /// <summary>Where it lies.</summary>
    [NonSerialized] public Position m_pos;

    [NonSerialized] public Action? m_goOn;

    public bool CanMove(Position cell) => cell == m_pos;
    public void OnDragEnd() => SafeCall.Call(ref m_goOn);
}
