namespace Pebblewick;

/// <summary>The piggy bank, which turns stars of orders into diamonds.</summary>
public sealed class PiggyBankSettingData : DataSetting<PiggyBankSettingData>
{
    public int OpenLevel;

    /// <summary>The pigs, each with more room than the one before.</summary>
    public PiggyBankLevel[] levelConfig = [];

    /// <summary>A factor for each level: the more, the more stars a diamond takes.</summary>
    public float[] starToDiamondTime = [];

    public sealed class PiggyBankLevel
    {
        /// <summary>The offer, in the catalogue of the shop.</summary>
        public int purchaseCode;

        /// <summary>The part of the full price that the player saves, for a store that takes money.</summary>
        public float showDiscount;

        /// <summary>Hours that it stays.</summary>
        public int CdHour;

        /// <summary>Diamonds of a full one.</summary>
        public int maxLimit;
    }

    public override void Validate()
    {
        Require(levelConfig.Length > 0 && Array.TrueForAll(levelConfig, static level => level is { CdHour: > 0, maxLimit: > 0 }), "Each bank needs room and time.");
        Require(starToDiamondTime.Length == levelConfig.Length && Array.TrueForAll(starToDiamondTime, static time => time > 0), "Each bank needs to know what a diamond takes.");
    }
}
