using System.Collections.Immutable;

namespace Pebblewick;

/// <summary>
/// The cells of a merge board, whatever lies in them: the one of the map and those of little games have the same. A board's own space has
/// its middle at 0, with y upwards.
/// </summary>
public static class BoardGrid
{
    /// <summary>Columns and rows.</summary>
    public const int BlockCountX = 7, BlockCountY = 9;

    public const float BLOCK_SPRITE_SIZE = 130, BLOCK_SPACE = 5;

    public const float BLOCKWIDTH = BLOCK_SPRITE_SIZE, BLOCKHEIGHT = BLOCK_SPRITE_SIZE;

    const float Step = BLOCK_SPRITE_SIZE + BLOCK_SPACE;

    /// <summary>The scale of effects on cells.</summary>
    public static readonly Vector3 BLOCK_SCALE = new(100, 100, 1);

    /// <summary>All cells: columns from the left, each from the top.</summary>
    public static readonly ImmutableArray<Position> Cells =
        [.. Enumerable.Range(0, BlockCountX * BlockCountY).Select(static i => new Position(i / BlockCountY, i % BlockCountY))];

    static readonly TDirection[] s_beside = [TDirection.EDir_Up, TDirection.EDir_Down, TDirection.EDir_Left, TDirection.EDir_Right];

    static readonly TDirection[] s_around =
    [
        TDirection.EDir_Down, TDirection.EDir_Right, TDirection.EDir_Left, TDirection.EDir_Up,
        TDirection.EDir_RightDown, TDirection.EDir_LeftDown, TDirection.EDir_RightUp, TDirection.EDir_LeftUp,
    ];

    /// <summary>The cells beside another one, not those at its corners.</summary>
    public static IEnumerable<Position> Beside(Position cell) => s_beside.Select(direction => cell.GoTo(direction, 1)).Where(static beside => beside.IsAvailable());

    /// <summary>The cells that touch another one: first the four beside it, then those at its corners.</summary>
    public static IEnumerable<Position> Around(Position cell) =>
        s_around.Select(direction => cell.GoTo(direction, 1)).Where(static beside => beside.IsAvailable());

    /// <summary>The nearest cell for which something holds. Of equal ones the first wins.</summary>
    public static Position Nearest(Position target, Func<Position, bool> holds)
    {
        Position nearest = Position.UnAvailablePos;
        int least = int.MaxValue;
        foreach (Position cell in Cells)
        {
            int distance = Position.GetSqrtDistance(cell, target);
            if (distance < least && holds(cell))
                (nearest, least) = (cell, distance);
        }
        return nearest;
    }

    public static float GetXPos(float column) => (column - (BlockCountX - 1) / 2f) * Step;

    /// <summary>How far below the middle of the board a row lies.</summary>
    public static float GetYPos(float row) => (row - (BlockCountY - 1) / 2f) * Step;

    /// <summary>The middle of a cell.</summary>
    public static Vector3 GetPos(Position cell) => new(GetXPos(cell.x), -GetYPos(cell.y), 0);

    /// <summary>The cell at a place, which may lie on the edge between two.</summary>
    public static Position CellAt(Vector3 place)
    {
        float x = place.X - GetXPos(0), y = -place.Y - GetYPos(0);
        const float edge = BLOCK_SPRITE_SIZE / 2;
        if (x < -edge || y < -edge || x > BlockCountX * Step - edge || y > BlockCountY * Step - edge)
            return Position.UnAvailablePos;
        return new(Count(x, BlockCountX), Count(y, BlockCountY));

        static int Count(float way, int count) => Math.Min((int)MathF.Ceiling(way / Step - .5f), count - 1);
    }
}
