namespace Pebblewick;

/// <summary>What the game tells on its <see cref="MessageCenter"/>.</summary>
public static class MessageName
{
    public const string
        ON_GAME_PAUSE = nameof(ON_GAME_PAUSE),
        ON_GAME_RESUME = nameof(ON_GAME_RESUME),

        /// <summary>The player's merge level has risen by one.</summary>
        ON_LEVEL_CHANGE = nameof(ON_LEVEL_CHANGE);
}
