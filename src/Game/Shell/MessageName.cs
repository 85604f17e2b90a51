namespace Pebblewick;

/// <summary>What the game tells on its <see cref="MessageCenter"/>.</summary>
public static class MessageName
{
    public const string ON_GAME_PAUSE = nameof(ON_GAME_PAUSE);
    public const string ON_GAME_RESUME = nameof(ON_GAME_RESUME);

    /// <summary>The first time on a day that a map is shown.</summary>
    public const string ON_LOGIN_NEW_DAY = nameof(ON_LOGIN_NEW_DAY);

    /// <summary>The player's merge level has risen by one.</summary>
    public const string ON_LEVEL_CHANGE = nameof(ON_LEVEL_CHANGE);
    public const string ON_HEART_CHANGE = nameof(ON_HEART_CHANGE);
    public const string ON_EXP_CHANGE = nameof(ON_EXP_CHANGE);
    public const string ON_DIAMOND_ADD = nameof(ON_DIAMOND_ADD);
    public const string ON_DIAMOND_USE = nameof(ON_DIAMOND_USE);
    public const string ON_STAR_ADD = nameof(ON_STAR_ADD);
    public const string ON_STAR_USE = nameof(ON_STAR_USE);
    public const string ON_TILE_COIN_CHANGE = nameof(ON_TILE_COIN_CHANGE);
    public const string ON_PUZZLE_BLOCK_CHANGE = nameof(ON_PUZZLE_BLOCK_CHANGE);
    public const string ON_MATERIAL_CHANGE = nameof(ON_MATERIAL_CHANGE);

    /// <summary>The player has won or used a booster.</summary>
    public const string ON_USER_ITEM_CHANGE = nameof(ON_USER_ITEM_CHANGE);

    /// <summary>An offer was taken, or others have come.</summary>
    public const string ON_SHOP_REFRESH = nameof(ON_SHOP_REFRESH);
    public const string ON_DISCOUNT_CHANGE = nameof(ON_DISCOUNT_CHANGE);
    public const string ON_FLASHSALE_REFRESH = nameof(ON_FLASHSALE_REFRESH);
    public const string ON_DAILY_REWARD_CHANGE = nameof(ON_DAILY_REWARD_CHANGE);

    /// <summary>The player has a card season, and rewards may hold packages.</summary>
    public const string ON_CARD_SEASON_ACTIVE = nameof(ON_CARD_SEASON_ACTIVE);

    /// <summary>Another little game has its turn.</summary>
    public const string ON_LITTLE_CTRL_CHANGE = nameof(ON_LITTLE_CTRL_CHANGE);
    public const string ON_LITTLE_GAME_HEART_CHANGE = nameof(ON_LITTLE_GAME_HEART_CHANGE);
    public const string ON_BATTLEPASS_TIMEUP = nameof(ON_BATTLEPASS_TIMEUP);

    /// <summary>An order can be served, with its card.</summary>
    public const string ON_FINISH_TASK = nameof(ON_FINISH_TASK);

    /// <summary>Orders begin to bring more, or end it.</summary>
    public const string ON_TASK_DAILY_REWARD_STATE_CHANGE = nameof(ON_TASK_DAILY_REWARD_STATE_CHANGE);

    /// <summary>A gift of the tide was taken.</summary>
    public const string ON_INFINITEREWARD_CHANGE = nameof(ON_INFINITEREWARD_CHANGE);

    /// <summary>Somebody in a ranking has more points, or a level of it is won, lost or over.</summary>
    public const string ON_LOCALRANKING_CHANGE = nameof(ON_LOCALRANKING_CHANGE);

    /// <summary>A part of the map opens.</summary>
    public const string ON_UNLOCK_ZONE = nameof(ON_UNLOCK_ZONE);

    /// <summary>Nothing more is shown on the map by itself.</summary>
    public const string ON_PERFORMANCE_DONE = nameof(ON_PERFORMANCE_DONE);
}
