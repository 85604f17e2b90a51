namespace Pebblewick;

/// <summary>Gives its object a collider; in the interface and on the map it has the size of the object's rectangle.</summary>
public sealed class UIColliderTag : Component
{
    protected override void Start()
    {
        BoxCollider collider = Object.GetOrAdd<BoxCollider>();
        if (Object.Layer is not (Layers.UI or Layers.Map) || Transform is not RectTransform rect)
            return;
        collider.Size = rect.Size;
        collider.Offset = new(0, rect.Height * (.5f - rect.Pivot.Y));
    }
}
