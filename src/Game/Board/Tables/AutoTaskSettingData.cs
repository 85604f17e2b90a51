namespace Pebblewick;

/// <summary>How orders are made up.</summary>
public sealed class AutoTaskSettingData : DataSetting<AutoTaskSettingData>
{
    const int MostRanges = 10;

    /// <summary>What is asked for, one row for each order that stands at a time.</summary>
    public TaskRange[] taskRanges = [];

    /// <summary>What speaks against a group that was in the last order at this place, or stands in another one; and against its chain.</summary>
    public float penaltyScore_ItemInLast, penaltyScore_ItemInOther, penaltyScore_ChainInLast, penaltyScore_ChainInOther;

    /// <summary>Factors on the stars.</summary>
    public float defaultRatio, coverTaskRatio;

    public sealed class TaskRange
    {
        /// <summary>The level of the player from which this place is filled.</summary>
        public int openLevel;

        /// <summary>Only after the main story.</summary>
        public bool waitMainTask;

        /// <summary>Whether the value of the first item is drawn between the two, and not just the lower one.</summary>
        public bool randomValue;

        public int minValue, maxValue;
        public float ratio;

        /// <summary>An item that the order brings besides, if there is such an item.</summary>
        [Names("item")] public int cardItem;

        /// <summary>Gives boxes of building materials in place of stars.</summary>
        public bool materialTask;

        public List<MaterialConfig> materialConfigs = [];
    }

    /// <summary>How many boxes an order brings whose items are worth at least so much.</summary>
    public sealed class MaterialConfig
    {
        public int taskValue, boxCount;
    }

    public override void Validate()
    {
        Require(taskRanges.Length is > 0 and <= MostRanges, $"There can be up to {MostRanges} generated orders; the ids of further ones belong to others.");
        Require(Array.TrueForAll(taskRanges, static range => range.minValue > 0 && range.minValue <= range.maxValue), "An order must reach from its lower value to its upper one.");
        Require(Array.TrueForAll(taskRanges, static range => range.ratio > 0) && defaultRatio > 0 && coverTaskRatio > 0, "Orders must bring stars.");
        Require(Array.TrueForAll(taskRanges, static range => range.materialConfigs.TrueForAll(static config => config.boxCount > 0)), "An order for materials must bring boxes.");
    }
}
