namespace Pebblewick;

public enum AdType
{
    /// <summary>Comes by itself between two moments of the game.</summary>
    Insert,

    Banner,

    /// <summary>Asked for by the player, for a reward.</summary>
    Video,

    /// <summary>Stands for none yet.</summary>
    Native,
}
