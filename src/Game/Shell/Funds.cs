namespace Pebblewick;

/// <summary>An amount of one currency, energy among them, that the player has just got or spent.</summary>
/// <param name="Source">Its cause, as reports name it.</param>
public readonly record struct Funds(MergeReward.RewardType Currency, int Amount, string Source);
