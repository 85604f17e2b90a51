namespace Pebblewick;

/// <summary>One board of a stage.</summary>
public sealed class StagePart
{
    /// <summary>Stands in a cell whose colour is drawn when the part begins.</summary>
    public const int AnyColor = 99;

    /// <summary>Gives the same colours each time; 0 for others each time.</summary>
    public int Seed;

    /// <summary>How many colours there are to draw.</summary>
    public int ColorCount;

    /// <summary>The colours stand as they are, as in a stage that was left.</summary>
    public bool HoldingStage;

    /// <summary>The layers from the ground up.</summary>
    public SerializableList<TavroBlockLayer> BlockSettings = [];

    public SerializableList<BlindBlockGroup> BlindBlockGroup = [];
}
