namespace Pebblewick;

/// <summary>An item on its cell as it is seen: one file for each concern. It reads the saved board and changes nothing there.</summary>
public sealed partial class BlockView
{
    /// <summary>Where an item lies among the others.</summary>
    public enum BlockOrder
    {
        Low = 1,
        Normal = 10,
        Medium = 50,

        /// <summary>An item that moves.</summary>
        High = 100,

        /// <summary>The tutorial has lifted it, and only the tutorial puts it back.</summary>
        FTUE = 200,
    }

    public enum BlockLayer { Drag = Layers.Drag, Game = Layers.Game }

    readonly SortingGroup m_pictures, m_effects;

    /// <summary>What moves, with all pictures.</summary>
    readonly SceneObject m_ani;

    readonly ClipPlayer m_clips;
    readonly UIAgileObject m_agile;

    public BlockView(Transform parent)
    {
        SceneObject root = SceneObjectPool.Current.CreateTemplate("MergeBlock", parent, SceneObjectPool.CacheLevel.NoRelease, logError: true)
            ?? throw new InvalidOperationException("There is no template \"MergeBlock\".");
        transform = root.Transform;
        transform.LocalScale = BoardGrid.BLOCK_SCALE;
        m_pictures = Part<SortingGroup>("G-PIC");
        m_effects = Part<SortingGroup>("G-VFX");
        m_ani = root.Find("Ani")!;
        m_clips = m_ani.Get<ClipPlayer>()!;
        m_agile = m_ani.Get<UIAgileObject>()!;
        FindPictures();
    }

    /// <summary>Null while it waits for its next use.</summary>
    public MergeItem? mergeItem { get; private set; }

    public Transform transform { get; }

    /// <summary>The item follows a finger or flies.</summary>
    public bool isMoving { get; set; }

    public bool IsPlayingAnimation => m_clips.IsPlaying();

    public bool IsVisible => m_icon.Object.ActiveInHierarchy;

    public void Enable(Transform parent)
    {
        transform.SetParent(parent, keepWorld: false);
        transform.Object.SetActive(true);
    }

    public void Disable()
    {
        EndMove();
        m_unlock?.Kill(complete: true);
        (mergeItem, m_idleClip) = (null, "");
        m_clips.Stop();
        m_agile.Stop();
        (m_ani.Transform.LocalPosition, m_ani.Transform.LocalScale, m_ani.Transform.LocalAngles) = (default, Vector3.One, default);
        ReturnSpecialIcon();
        StopEffect();
        HideWeakLockEffect();
        StopIdleEffect();
        transform.Object.SetActive(false);
    }

    public void SetItem(MergeItem item)
    {
        if (item != mergeItem)
            m_unlock?.Kill(complete: true);
        mergeItem = item;
    }

    public int GetSortingOrder() => m_pictures.Order;

    /// <param name="endFtue">For the tutorial, which puts back what it has lifted.</param>
    public void SetSortingOrder(BlockOrder order, bool endFtue = false)
    {
        if (m_pictures.Order == (int)BlockOrder.FTUE && !endFtue)
            return;
        m_pictures.Order = (int)order;
        m_energy.Order = (int)order + 1;
    }

    /// <summary>Effects lie a little above the pictures of the same order.</summary>
    public void SetEffectOrder(BlockOrder order, bool endFtue = false)
    {
        const int above = 2;
        if (m_effects.Order != (int)BlockOrder.FTUE + above || endFtue)
            m_effects.Order = (int)order + above;
    }

    public void SetLayer(BlockLayer layer)
    {
        if (transform.Object.Layer != (int)layer)
            transform.Object.SetLayerDeep((int)layer);
    }

    /// <summary>Where the item is on the board.</summary>
    public Vector3 GetPosition() => transform.LocalPosition;

    public void SetPosition(Vector3 place) => transform.LocalPosition = place;

    T Part<T>(string name) where T : Component => transform.Object.Find(name)!.Get<T>()!;
}
