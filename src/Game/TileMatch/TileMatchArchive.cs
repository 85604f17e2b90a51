namespace Pebblewick;

/// <summary>What is kept of the tile game besides the stages, which belong to the pets.</summary>
public sealed class TileMatchArchive
{
    const int Backgrounds = 8;

    /// <summary>The place in which it is played.</summary>
    public int background;

    /// <summary>Lost stages since the last one that was won.</summary>
    public int failedTimes;

    public void NextBackground() => background = (background + 1) % Backgrounds;
}
