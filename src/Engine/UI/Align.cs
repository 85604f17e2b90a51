namespace Pebblewick.Engine;

/// <summary>Where something stands in a larger rectangle.</summary>
public enum Align { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight }

static class AlignExtensions
{
    /// <summary>The part of the free space before it: 0 at the left or the top, 1 at the other end.</summary>
    public static float Share(this Align align, int axis) => (axis == 0 ? (int)align % 3 : (int)align / 3) * .5f;
}
