namespace Pebblewick;

/// <summary>A stack of tiles. The hidden ones peep out below the first.</summary>
public sealed class BlindBlockView
{
    readonly SceneObject m_object;

    /// <summary>The tiles, beginning with the one that can be taken first.</summary>
    readonly List<TileBlockView> m_blockViews = [];

    readonly TilePosition m_place;

    public BlindBlockView(BlindBlockGroup group, Transform parent, Vector3 local)
    {
        m_place = group.viewPos;
        Vector2 step = GameUitil.BlindBlockDistance * group.dir switch
        {
            TileDirection.Up => Vector2.UnitY,
            TileDirection.Down => -Vector2.UnitY,
            TileDirection.Left => -Vector2.UnitX,
            _ => Vector2.UnitX,
        };
        m_object = TavroView.Create("BlindBlock", parent);
        m_object.Transform.LocalPosition = local;
        for (int i = 0; i < group.count; i++)
            m_blockViews.Add(new(m_place, m_object.Transform, new(step * i, 0)));
        Refresh(group);
    }

    /// <summary>Where the first tile is in the world.</summary>
    public Vector3 HeadPlace => PlaceOf(0);

    /// <param name="index">0 for the first tile.</param>
    public Vector3 PlaceOf(int index) => m_blockViews[index].Transform.Position;

    /// <summary>The first tile was taken. The others stay where they are.</summary>
    /// <param name="group">Null when it was the last.</param>
    public void Take(BlindBlockGroup? group)
    {
        m_blockViews[0].Release();
        m_blockViews.RemoveAt(0);
        Refresh(group);
    }

    /// <summary>Puts a tile back on top.</summary>
    /// <param name="from">Where in the world it was taken.</param>
    public void PutBack(Vector3 from, BlindBlockGroup? group)
    {
        m_blockViews.Insert(0, new(m_place, m_object.Transform, m_object.Transform.ToLocal(from)));
        Refresh(group);
    }

    /// <summary>Shows the colour of the first tile. Those below it are hidden.</summary>
    public void Refresh(BlindBlockGroup? group)
    {
        for (int i = 0; i < m_blockViews.Count; i++)
        {
            m_blockViews[i].Show(i == 0 ? group!.GetCurrentColor() : 0, isOpen: i == 0);
            m_blockViews[i].SetOrder(-i);
        }
    }

    public void SetActive(bool on) => m_object.SetActive(on);

    public void Release()
    {
        foreach (TileBlockView tile in m_blockViews)
            tile.Release();
        TavroView.Return(m_object);
    }
}
