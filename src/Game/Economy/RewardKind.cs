namespace Pebblewick;

/// <summary>What the game must know of a kind of reward. All of them stand in <see cref="RewardKinds"/>.</summary>
public sealed class RewardKind
{
    /// <summary>The counter on the resource bar at which icons of a reward land.</summary>
    /// <param name="Target">The child of the bar.</param>
    /// <param name="Icon">The template of the icon, of which there are several looks.</param>
    /// <param name="Message">Tells the counter to count.</param>
    public sealed record Counter(string Target, string Icon, string Message, string Sound);

    /// <summary>The name of its picture.</summary>
    public required Func<MergeReward, string> Icon { get; init; }

    /// <summary>The key of its name, with which offers tell of it. Null: none of them holds it.</summary>
    public Func<MergeReward, string>? Name { get; init; }

    /// <summary>Gives it to the player, with the source that reports name. Null for what is only counted where it is earned.</summary>
    public Action<MergeReward, string>? Credit { get; init; }

    /// <summary>Whether windows show that it came.</summary>
    public bool IsShown { get; init; } = true;

    /// <summary>What tells two of this kind apart. Null: nothing does, so that they are shown as one.</summary>
    public Func<MergeReward, int>? Variant { get; init; }

    /// <summary>Null: its picture flies to the player's level.</summary>
    public Counter? LandsAt { get; init; }
}
