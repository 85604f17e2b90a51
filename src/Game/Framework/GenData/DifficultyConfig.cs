namespace Pebblewick.GenData;

/// <summary>What the levels of a group of items are worth.</summary>
public sealed class DifficultyConfig
{
    public int groupId;
    public float starRate;
    public int rootGroup, lastGroup;
    public float baseValue;
    public float value0, value1, value2, value3, value4, value5, value6, value7, value8, value9;
}
