namespace Pebblewick;

/// <summary>A little game: when it runs, what it spends and how it looks. How it is played is for each mode.</summary>
[HasKinds]
public abstract class LittleGameConfig
{
    public enum HeartType : byte
    {
        /// <summary>Hearts of its own.</summary>
        Local,

        /// <summary>The player's energy.</summary>
        Global,
    }

    /// <summary>The game's name, which also ends the names of its saves and countdowns.</summary>
    public string name = "";

    public bool active;

    /// <summary>The player's level from which it takes part.</summary>
    public int openLevel;

    /// <summary>Hours that it runs, and hours until the next one.</summary>
    public int duration, interval;

    public HeartType heartType;
    public LittleGameHeartConfig heartConfig = new();
    public LittleGameTheme theme = new();

    /// <exception cref="InvalidDataException">A value breaks a rule that the game relies on.</exception>
    public virtual void Check()
    {
        Require(name.Length > 0 && !name.Contains('_'), "needs a name without \"_\"");
        Require(duration >= 0 && interval >= 0, "can't run for less than no time");
        Require(heartConfig is { interval: > 0, maxCount: > 0, priceGroup.Length: > 0 }, "needs hearts that come back and have a price");
    }

    protected void Require(bool holds, string rule)
    {
        if (!holds)
            throw new InvalidDataException($"The little game \"{name}\" {rule}.");
    }
}
