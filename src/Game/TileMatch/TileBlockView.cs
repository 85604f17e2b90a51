namespace Pebblewick;

/// <summary>A tile on the board.</summary>
public sealed class TileBlockView
{
    [Child("Icon")] readonly SpriteRenderer mainIcon = null!;
    [Child("Bg")] readonly SpriteRenderer bgIcon = null!;
    [Child(".")] readonly Collider collider = null!;
    [Child(".")] readonly ClickHandler clickHandler = null!;
    [Child(".")] readonly SortingGroup m_order = null!;

    public TileBlockView(SceneObject item)
    {
        Children.Bind(this, item);
        Transform = item.Transform;
        clickHandler.pos = TilePosition.UnAvailablePos;
    }

    /// <param name="place">What a tap takes.</param>
    /// <param name="local">Its place in the parent.</param>
    public TileBlockView(TilePosition place, Transform parent, Vector3 local) : this(TavroView.Create("Block", parent))
    {
        clickHandler.pos = place;
        Transform.LocalPosition = local;
        m_order.Order = place.y;   // throws its shadow on the row below
    }

    public Transform Transform { get; }

    public void Show(int color, bool isOpen)
    {
        mainIcon.Object.SetActive(color > 0);
        if (color > 0)
            mainIcon.SetSprite(GameUitil.GetBlockIconStr(color));
        SetOpen(isOpen);
    }

    /// <summary>Whether it can be taken. Fingers go through the others.</summary>
    public void SetOpen(bool isOpen)
    {
        mainIcon.Color = bgIcon.Color = isOpen ? Color.White : GameUitil.CustomGray;
        collider.Enabled = isOpen;
    }

    public void SetOrder(int order) => m_order.Order = order;

    public void Release() => TavroView.Return(Transform.Object);
}
