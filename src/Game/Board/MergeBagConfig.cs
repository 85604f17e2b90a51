namespace Pebblewick;

/// <summary>What opens the cells of the board. Nobody reads it: the board itself says which levels and merges do.</summary>
public sealed class MergeBagConfig
{
    public enum UnlockType : byte { None, ByItem, ByMoney, ByCoin, ByAds }

    public sealed class LockItem
    {
        public int lockLevel;
        public UnlockType unlockType;
        public int mergeId, price;
    }

    public SerializableArray<LockItem> lockItems = new(BoardGrid.BlockCountX, BoardGrid.BlockCountY);
}
