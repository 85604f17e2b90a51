namespace Pebblewick;

/// <summary>
/// A part of the game: when it is made, ticks, saves, hears of a new day or of what the player does, and is let go. It names only what it needs. All
/// of them stand in <see cref="FeatureTable"/>, whose order they keep at each of these moments.
/// </summary>
public sealed class Feature(string name, Feature.Span span)
{
    public enum Span
    {
        /// <summary>Made once, before the login, and there until the game is closed.</summary>
        Run,

        /// <summary>Made for each map that is entered, and let go before the next one.</summary>
        Map,
    }

    public string Name => name;
    public Span Lives => span;

    /// <summary>Without it nothing can be played: the load ends when it can't be made, and nothing is saved when it can't be. Others are left out then.</summary>
    public bool IsVital { get; init; }

    /// <summary>Publishes its manager. It may use those that stand before it.</summary>
    public Action? Make { get; init; }

    /// <summary>Every frame in which a map is open.</summary>
    public Action? Update { get; init; }

    /// <summary>Writes into the save store what it holds.</summary>
    public Action? Save { get; init; }

    /// <summary>Forgets what counts for one day. A feature of a map may not be there yet.</summary>
    public Action? NewDay { get; init; }

    /// <summary>The player has just reached <see cref="LocalUser.MergeLevel"/>.</summary>
    public Action? LevelUp { get; init; }

    /// <summary>Two items of the board have become this one. What the merge drops comes afterwards.</summary>
    public Action<MergeItem>? Merged { get; init; }

    /// <summary>The player has served an order and got its rewards. It is gone, and the one that follows it stands already.</summary>
    public Action<MergeTask.TaskItem>? OrderServed { get; init; }

    /// <summary>Singles out an order, which its card shows; null for all others. The cards ask again with each <see cref="UIMergeTop.TrySortItem"/>.</summary>
    public Func<MergeTask.TaskItem, OrderMark?>? OrderMark { get; init; }

    /// <summary>
    /// Adds to what an order pays; null for orders to which it adds nothing. The cards ask as they ask for marks, and the board once more when it
    /// pays, so what is drawn by chance has to be kept. The order on the car has no card, and pays without a word.
    /// </summary>
    public Func<MergeTask.TaskItem, OrderBonus?>? OrderBonus { get; init; }

    /// <summary>The player has got some of a currency, from wherever.</summary>
    public Action<Funds>? Earned { get; init; }

    /// <summary>The player has spent some of a currency. While energy is infinite, none is spent.</summary>
    public Action<Funds>? Spent { get; init; }

    /// <summary>Lets its manager go with the map.</summary>
    public Action? Drop { get; init; }

    /// <summary>Its windows and objects; see <see cref="NeedsBundles"/>.</summary>
    public string[] Bundles { get; init; } = [];

    /// <summary>Whether the player has it or will soon. Null: always.</summary>
    public Func<bool>? NeedsBundles { get; init; }

    /// <summary>The buttons that lead to it.</summary>
    public Entry[] Entries { get; init; } = [];
}
