namespace Pebblewick;

/// <summary>Codes that the team gives to players.</summary>
static class RewardCode
{
    /// <returns>Whether the backend took it, and what it brings.</returns>
    public static Task<(bool IsAccepted, MergeReward? Reward)> Redeem(string code) => Task.FromResult<(bool, MergeReward?)>((false, null));
}
