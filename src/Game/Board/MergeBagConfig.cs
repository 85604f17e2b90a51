namespace Pebblewick;

/// <summary>What opens a cell of the board besides levels and merges, as the bar below the board tells of it.</summary>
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
