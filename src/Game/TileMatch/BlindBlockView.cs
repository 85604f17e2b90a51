namespace Pebblewick;

/// <summary>A stack of tiles. The hidden ones peep out below the first.</summary>
public sealed class BlindBlockView
{
    readonly SceneObject m_object;
    readonly Vector2 m_step;

    /// <summary>The tiles, beginning with the one that can be taken first.</summary>
    readonly List<TileBlockView> m_blockViews = [];

    readonly TilePosition m_place;

    public BlindBlockView(BlindBlockGroup group, Transform parent, Vector3 local)
    {
        m_place = group.viewPos;
        m_step = GameUitil.BlindBlockDistance * group.dir switch
        {
            TileDirection.Up => Vector2.UnitY,
            TileDirection.Down => -Vector2.UnitY,
            TileDirection.Left => -Vector2.UnitX,
            _ => Vector2.UnitX,
        };
        m_object = TavroView.Create("BlindBlock", parent);
        m_object.Transform.LocalPosition = local;
        Refresh(group);
    }

    /// <summary>Where the first tile is in the world.</summary>
    public Vector3 HeadPlace => m_object.Transform.Position;

    /// <param name="group">Null when its last tile was taken.</param>
    public void Refresh(BlindBlockGroup? group)
    {
        int count = group?.count ?? 0;
        while (m_blockViews.Count > count)
        {
            m_blockViews[^1].Release();
            m_blockViews.RemoveAt(m_blockViews.Count - 1);
        }
        while (m_blockViews.Count < count)
            m_blockViews.Add(new(m_place, m_object.Transform, new(m_step * m_blockViews.Count, 0)));
        for (int i = 0; i < count; i++)
        {
            m_blockViews[i].Show(i == 0 ? group!.GetCurrentColor() : 0, isOpen: i == 0);
            m_blockViews[i].SetOrder(-i);
        }
    }

    public void ShowHead(bool on)
    {
        if (m_blockViews.Count > 0)
            m_blockViews[0].Transform.Object.SetActive(on);
    }

    public void Release()
    {
        Refresh(null);
        TavroView.Return(m_object);
    }
}
