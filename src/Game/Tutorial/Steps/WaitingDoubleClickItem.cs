namespace Pebblewick;

/// <summary>The player shall use an item with a second tap.</summary>
public sealed class WaitingDoubleClickItem : FtueManager.IFtueBehaviour
{
    /// <summary>Items.</summary>
    public List<int> id = [];

    /// <summary>Where they lie.</summary>
    [NonSerialized] public List<Position> m_pos = [];

    [NonSerialized] public Action? m_goOn;

    public bool CanClick(Position cell) => m_pos.Contains(cell);
    public void CallBack() => SafeCall.Call(ref m_goOn);
}
