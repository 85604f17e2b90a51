namespace Pebblewick;

/// <summary>Where the board is in the world. Its cells are those of <see cref="BoardGrid"/>.</summary>
partial class MergeLogic
{
    public Vector3 GetAreaMaskOffset() => mergeView.GetAreaMaskOffset();
}
