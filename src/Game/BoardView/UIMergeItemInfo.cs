namespace Pebblewick;

/// <summary>Explains an item and where it comes from. Nobody has made it yet, so nothing opens.</summary>
public static class UIMergeItemInfo
{
    public static void Open(int groupId, int mergeLevel) { }
}
