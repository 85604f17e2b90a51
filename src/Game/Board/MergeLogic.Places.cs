namespace Pebblewick;

/// <summary>Where the cells are. The board's own space has its middle at 0, with y upwards.</summary>
partial class MergeLogic
{
    public const float BLOCK_SPRITE_SIZE = 130, BLOCK_SPACE = 5;

    public const float BLOCKWIDTH = BLOCK_SPRITE_SIZE, BLOCKHEIGHT = BLOCK_SPRITE_SIZE;

    const float Step = BLOCK_SPRITE_SIZE + BLOCK_SPACE;

    /// <summary>The scale of effects on cells.</summary>
    public static readonly Vector3 BLOCK_SCALE = new(100, 100, 1);

    /// <summary>Far from all else in the world.</summary>
    static readonly Vector3 s_areaOffset = new(100000, 100000, 0);

    /// <summary>The middle of the board in the world.</summary>
    public Vector3 GameAreaOffset => s_areaOffset + mergeView.GetAreaLocalPosition();

    public static float GetXPos(float column) => (column - (BlockCountX - 1) / 2f) * Step;

    /// <summary>Growing downwards.</summary>
    public static float GetYPos(float row) => (row - (BlockCountY - 1) / 2f) * Step;

    /// <summary>The middle of a cell in the board's own space.</summary>
    public static Vector3 GetPos(Position cell) => new(GetXPos(cell.x), -GetYPos(cell.y), 0);

    /// <summary>The ground of a cell in the world.</summary>
    public Vector3 GetGridPos(int x, int y) => mergeView.GetGridPos(x, y);

    public Vector3 GetAreaMaskOffset() => mergeView.GetAreaMaskOffset();
}
