namespace Pebblewick;

/// <summary>The measures of the board of tiles, and the names of its pictures. It counts in half tiles: each covers two columns and two rows.</summary>
public static class GameUitil
{
    public const int BlockCountX = 15, BlockCountY = 17;

    /// <summary>The depth from one layer to the next in the order of drawing.</summary>
    public const int ZDepthsInterval = 10;

    public const float BLOCKWIDTH = 134, BLOCKHEIGHT = 150, BLOCKWIDTHHALF = BLOCKWIDTH / 2, BLOCKHEIGHTHALF = BLOCKHEIGHT / 2;

    /// <summary>By how much the tiles of a stack peep out below each other.</summary>
    public const float BlindBlockDistance = 12;

    /// <summary>What lies below others and can't be taken.</summary>
    public static readonly Color CustomGray = new(.65f, .65f, .65f);

    /// <summary>There are so many gardens, from 0 on.</summary>
    public const int BackGroundCount = 8;

    public static string GetGameBackGroundStr(int background) => $"g_background_{background}";

    /// <summary>Colours count from 1, their pictures from 0.</summary>
    public static string GetBlockIconStr(int color) => $"item_icon{color - 1}";
}
