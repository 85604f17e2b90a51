namespace Pebblewick.Engine;

/// <summary>What a child asks of the layout above it; -1 leaves a value to the content.</summary>
public sealed class LayoutElement : LayoutPart
{
    /// <summary>The layout passes it over.</summary>
    public bool Ignore { get; set => Set(ref field, value); }

    public float MinWidth { get; set => Set(ref field, value); } = -1;
    public float MinHeight { get; set => Set(ref field, value); } = -1;
    public float PreferredWidth { get; set => Set(ref field, value); } = -1;
    public float PreferredHeight { get; set => Set(ref field, value); } = -1;

    /// <summary>The content may prefer more, but is not asked.</summary>
    public float MaxWidth { get; set => Set(ref field, value); } = float.PositiveInfinity;

    /// <summary>The element's share of the space that is left over, against the shares of the others.</summary>
    public float StretchWidth { get; set => Set(ref field, value); }

    public float StretchHeight { get; set => Set(ref field, value); }

    internal Extent Over(Extent content, int axis)
    {
        float min = axis == 0 ? MinWidth : MinHeight;
        float preferred = axis == 0 ? PreferredWidth : PreferredHeight;
        if (min < 0)
            min = content.Min;
        preferred = Math.Min(preferred < 0 ? content.Preferred : preferred, axis == 0 ? MaxWidth : float.PositiveInfinity);
        return new(min, Math.Max(min, preferred), axis == 0 ? StretchWidth : StretchHeight);
    }
}
