namespace Pebblewick;

/// <summary>Which merges drop a coin.</summary>
public sealed class MergeCoinSettingData : DataSetting<MergeCoinSettingData>
{
    public int openLevel;
    public List<Item> items = [];

    /// <summary>A group, from a level of the result on.</summary>
    public sealed class Item
    {
        [Names("group")] public int groupId;
        public int level;
    }

    public bool CanPopCoin(int groupId, int level) =>
        LocalUser.Current.MergeLevel >= openLevel && items.Exists(item => item.groupId == groupId && level >= item.level);

    public override void Validate() => Require(items.DistinctBy(static item => item.groupId).Count() == items.Count, "A group stands there twice.");
}
