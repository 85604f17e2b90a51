namespace Pebblewick;

/// <summary>Where the board is in the world. Its cells are those of <see cref="BoardGrid"/>.</summary>
partial class MergeLogic
{
    /// <summary>Far from all else in the world.</summary>
    internal static readonly Vector3 s_areaOffset = new(100000, 100000, 0);

    /// <summary>The middle of the board in the world.</summary>
    public Vector3 GameAreaOffset => s_areaOffset + mergeView.GetAreaLocalPosition();

    /// <summary>The ground of a cell in the world.</summary>
    public Vector3 GetGridPos(int x, int y) => mergeView.GetGridPos(x, y);

    public Vector3 GetAreaMaskOffset() => mergeView.GetAreaMaskOffset();
}
