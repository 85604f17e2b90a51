namespace Pebblewick.Engine;

/// <summary>Gives its own rectangle the size that its content prefers.</summary>
public sealed class ContentFitter : LayoutPart
{
    public bool Width { get; set => Set(ref field, value); }
    public bool Height { get; set => Set(ref field, value); }

    internal bool Fits(int axis) => Enabled && (axis == 0 ? Width : Height);
}
