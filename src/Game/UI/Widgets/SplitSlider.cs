namespace Pebblewick;

/// <summary>A bar of steps in the interface.</summary>
public sealed class SplitSlider : SplitBar
{
    protected override void Show(Drawable bar, float part) => ((Image)bar).FillAmount = part;

    /// <summary>Makes the split as wide as a step; the layout puts it in its place.</summary>
    protected override void Place(Transform split, int step, int count)
    {
        var layout = Part("Layout").Object.Get<HorizontalLayout>()!;
        float room = layout.Object.Rect.Width - layout.Padding.X - layout.Padding.Z - layout.Spacing * (count - 1);
        split.Object.Rect.Size = split.Object.Rect.Size with { X = room / count };
    }
}
