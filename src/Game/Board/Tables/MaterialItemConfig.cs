namespace Pebblewick;

/// <summary>Building materials, and the boxes that they come from.</summary>
public sealed class MaterialItemConfig : DataSetting<MaterialItemConfig>
{
    /// <summary>The level of the player that shows the bag of materials.</summary>
    public int openBagLevel;

    /// <summary>How many kinds come at a time.</summary>
    public int productTypes;

    /// <summary>While the player has so many small boxes, no order brings another.</summary>
    public int enoughBoxes = 3;

    /// <summary>Groups.</summary>
    [Names("group")] public int[] materials = [];

    public MaterialBox[] materialBoxes = [];

    /// <summary>The levels that a full pool holds, some several times.</summary>
    public int[] productLevels = [];

    public sealed class MaterialBox
    {
        [Names("item")] public int itemId;

        /// <summary>What it gives before it is used up.</summary>
        public int productTimes;
    }

    public override void Validate()
    {
        Require(materials.Length > 0 && productTypes > 0 && productLevels.Length > 0, "Boxes must hold some materials.");
        Require(materialBoxes.Length > 1 && Array.TrueForAll(materialBoxes, static box => box.productTimes > 0), "Orders bring the second box, so there must be two.");
    }
}
