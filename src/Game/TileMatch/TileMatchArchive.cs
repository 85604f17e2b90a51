namespace Pebblewick;

/// <summary>What is kept of the tile game besides the stages, which belong to the pets.</summary>
public sealed class TileMatchArchive
{
    /// <summary>Lost stages since the last one that was won.</summary>
    public int failedTimes;

    /// <summary>The garden in which the next stage is played; see <see cref="GameUitil.BackGroundCount"/>.</summary>
    public int background;
}
