namespace Pebblewick;

/// <summary>
/// What one plays with. A wide window shows it in its middle, from top to bottom; what belongs to it stands beside it, by an
/// <see cref="AdaptationWide"/> of its own.
/// </summary>
public sealed class AdaptationMiddle : Component
{
    static readonly List<AdaptationMiddle> s_shown = [];

    /// <summary>What it takes there; 0 for a board, which knows it itself.</summary>
    public float width;

    /// <summary>Where the resource bar stands beside it, from the upper edge.</summary>
    public float bar;

    /// <summary>It leaves no room beside it: the resource bar stands above, as on the map.</summary>
    public bool broad;

    /// <summary>What came last and is still there; null on the map.</summary>
    public static AdaptationMiddle? Shown => s_shown.Count > 0 ? s_shown[^1] : null;

    public float Width => width > 0 ? width : AdaptationBoard.Current?.Width ?? 0;

    protected override void OnEnable() => s_shown.Add(this);
    protected override void OnDisable() => s_shown.Remove(this);
}
