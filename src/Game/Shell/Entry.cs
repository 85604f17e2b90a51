namespace Pebblewick;

/// <summary>The way into a feature: a button with a red dot and the time that is left. <see cref="EntryBar"/> makes and refreshes them.</summary>
public sealed class Entry(Entry.Place place, Action open)
{
    /// <summary><see cref="BoardFoot"/> is for what players look for, and what doesn't call them.</summary>
    public enum Place { Board, BoardFoot, MapLeft, MapRight, MapBottom }

    /// <summary>
    /// The order of the buttons on the board, which fill columns of two before the orders. The reward box stands among them, and the pet has a
    /// column of its own behind them.
    /// </summary>
    public enum Seat { Hint, RewardBox, PiggyBank, Pass, Ranking, Week, Other, Pet }

    public Place Stands => place;

    /// <summary>Answers a tap.</summary>
    public Action Open => open;

    public required Func<bool> IsShown { get; init; }

    /// <summary>The name of the button's object, for what flies to it; see <see cref="EntryBar.Find"/>.</summary>
    public string Name { get; init; } = "";

    /// <summary>The object, with the children of "EntryButton" that it needs.</summary>
    [Names("template")] public string Template { get; init; } = "EntryButton";

    /// <summary>The sprite of "Icon"; null leaves it as the template has it.</summary>
    public Func<string>? Icon { get; init; }

    /// <summary>How much waits for the player there.</summary>
    public Func<int>? Reminders { get; init; }

    /// <summary>What stands below it, such as the time that is left.</summary>
    public Func<string>? Time { get; init; }

    /// <summary>How far the bar is filled, from 0 to 1, for a "Progress".</summary>
    public Func<float>? Progress { get; init; }

    /// <summary>What the player is reminded of there, for a "TipText" in a "Tip" that covers the time; empty for nothing.</summary>
    public Func<string>? Tip { get; init; }

    /// <summary>A few letters for a "Mark", such as the player's place.</summary>
    public Func<string>? Mark { get; init; }

    /// <summary>Shows what only this button has; after all the others.</summary>
    public Action<SceneObject>? Draw { get; init; }

    /// <summary>Where the button sits on the board.</summary>
    public Seat SitsAt { get; init; } = Seat.Other;
}
