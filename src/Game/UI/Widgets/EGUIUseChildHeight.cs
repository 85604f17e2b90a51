namespace Pebblewick;

/// <summary>Stays as high as a child, and some more.</summary>
public sealed class EGUIUseChildHeight : Component
{
    public RectTransform? child;
    public float heightOffset;

    protected override void LateUpdate()
    {
        if (child.Alive())
            Object.Rect.Height = child.Height + heightOffset;
    }
}
