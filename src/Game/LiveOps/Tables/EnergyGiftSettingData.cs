namespace Pebblewick;

/// <summary>The offer of energy that comes back each day.</summary>
public sealed class EnergyGiftSettingData : DataSetting<EnergyGiftSettingData>
{
    public int openLevel;

    /// <summary>How often the gift can be had a day.</summary>
    public int perdayLimit;

    /// <summary>The offer, in the catalogue of the shop.</summary>
    public int purchaseId;

    /// <summary>The part of the full price that it costs.</summary>
    public float discountPercent;

    public bool showDiscount;
    public MergeReward[] rewards = [];

    public override void Validate() => MergeReward.Check(rewards, "The gift of energy");
}
