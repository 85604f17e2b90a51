namespace Pebblewick;

/// <summary>A long list whose cells are parts of the window. Its child has a <see cref="LoopList"/>.</summary>
public sealed class UIList<T> : UIPart where T : UIPart, IListCell, new()
{
    readonly Dictionary<SceneObject, T> m_cells = [];

    [Child(".")] readonly LoopList m_list = null!;

    public LoopList View => m_list;

    protected override void OnCreate() => m_list.Show = (item, index) =>
    {
        if (!m_cells.TryGetValue(item, out T? cell))
            m_cells.Add(item, cell = Window.MakePart<T>(item));
        cell.Refresh(index);
    };
}
