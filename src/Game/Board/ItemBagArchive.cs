namespace Pebblewick;

/// <summary>What the player has put aside.</summary>
public sealed class ItemBagArchive
{
    /// <summary>Places that were bought.</summary>
    public int unlockTimes;

    public List<BagGrid> grids = [];

    public sealed class BagGrid : IStored
    {
        /// <summary>Null when the place is empty.</summary>
        public MergeItem? item;

        void IStored.BeforeWrite() { }

        void IStored.AfterRead() => item = MergeItem.OrNone(item);
    }
}
