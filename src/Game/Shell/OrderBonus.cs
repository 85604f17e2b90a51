namespace Pebblewick;

/// <summary>What an order pays besides its own rewards. It lies on the order's card, and flies home from there; see <see cref="Feature.OrderBonus"/>.</summary>
/// <param name="pay">Gives it to the player; see <see cref="MergeReward.Accept"/>.</param>
public sealed class OrderBonus(MergeReward reward, Action pay)
{
    public MergeReward Reward { get; } = reward;
    public Action Pay => pay;

    /// <summary>The sprite of the box in which it comes, if it comes in one.</summary>
    public string Icon { get; init; } = reward.GetRewardIcon();

    /// <summary>What stands below it: how much it is, or how long it is still paid.</summary>
    public Func<string> Text { get; init; } = () => $"+{reward.count}";

    /// <summary>What a tap on it tells: all among which it was drawn.</summary>
    public List<MergeReward> Choices { get; init; } = [reward];
}
