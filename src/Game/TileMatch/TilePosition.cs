using static Pebblewick.GameUitil;

namespace Pebblewick;

/// <summary>A place on the board of tiles: columns from the left, rows from the top, layers from the ground up.</summary>
public record struct TilePosition
{
    /// <summary>Stands for no place.</summary>
    public static readonly TilePosition UnAvailablePos = new(-99999, -99999, -99999);

    public int x, y, z;

    public TilePosition(int x, int y, int z) => (this.x, this.y, this.z) = (x, y, z);

    /// <summary>Whether it lies on the board, in whatever layer.</summary>
    public readonly bool IsAvailable() => x is >= 0 and < BlockCountX && y is >= 0 and < BlockCountY;

    public override readonly string ToString() => $"({x},{y},{z})";
}
