namespace Pebblewick;

/// <summary>A cell of a board: columns from the left, rows from the top.</summary>
public record struct Position
{
    public const int GRID_COUNT = 100;

    /// <summary>Stands for no cell.</summary>
    public static readonly Position UnAvailablePos = new(-99999, -99999);

    public static readonly Position Zero = default;

    static readonly (int X, int Y)[] s_steps = [(0, -1), (1, 0), (0, 1), (-1, 0), (1, -1), (1, 1), (-1, 1), (-1, -1)];

    public int x, y;

    public Position(int x, int y) => (this.x, this.y) = (x, y);

    public Position(int gridId) : this(gridId % GRID_COUNT, gridId / GRID_COUNT) { }

    public static Position FromInt(int gridId) => new(gridId);
    public static int ToInt(int x, int y) => x + y * GRID_COUNT;
    public readonly int ToInt() => ToInt(x, y);

    public void Set(int x, int y) => (this.x, this.y) = (x, y);
    public void MakeItUnAvailable() => this = UnAvailablePos;

    public static bool IsAvailable(int x, int y) => x >= 0 && x < BoardGrid.BlockCountX && y >= 0 && y < BoardGrid.BlockCountY;

    /// <summary>Whether it lies on the board.</summary>
    public readonly bool IsAvailable() => IsAvailable(x, y);

    public static int GetSqrtDistance(Position p1, Position p2) => (p1.x - p2.x) * (p1.x - p2.x) + (p1.y - p2.y) * (p1.y - p2.y);
    public static float GetDistance(Position p1, Position p2) => MathF.Sqrt(GetSqrtDistance(p1, p2));

    /// <summary>The cell some steps away, which may lie off the board.</summary>
    public readonly Position GoTo(TDirection direction, int step)
    {
        (int x, int y) = direction < 0 ? default : s_steps[(int)direction];
        return new(this.x + x * step, this.y + y * step);
    }

    public override readonly string ToString() => $"({x},{y})";
}
