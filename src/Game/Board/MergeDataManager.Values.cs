namespace Pebblewick;

/// <summary>What items are worth.</summary>
partial class MergeDataManager
{
    /// <summary>Stars for selling it.</summary>
    public int GetSellPrice(int groupId, int mergeLevel) => mergeLevel;

    public int GetItemSellValue(int mergeId)
    {
        if (ItemValueManager.UseNewConfig())
            return ItemValueManager.Instance!.GetTransactionValue(mergeId);
        return GetItemNewValue(mergeId) is > 0 and var value ? value : GetItemTaskValue(mergeId);
    }

    /// <summary>What it adds to the value of an order.</summary>
    public int GetItemTaskValue(int mergeId)
    {
        if (ItemValueManager.UseNewConfig())
            return ItemValueManager.Instance!.GetBaseDifficultyValue(mergeId);
        return GetMergeGroup(GetMergeGroupId(mergeId)) is { } group ? (int)MathF.Ceiling(MathF.Pow(2, GetMergeLevel(mergeId)) * group.time + group.add) : 0;
    }

    /// <summary>The level of a group that comes nearest to a value in an order, the lower one of two.</summary>
    public int GetNearTaskValueItem(int groupId, int value) =>
        Enumerable.Range(0, GetGroupMaxLevel(groupId) + 1).MinBy(level => Math.Abs(GetItemTaskValue(GetMergeId(groupId, level)) - value));

    public bool HasItemNewValue(int mergeId) => mergeData.valueConfig.ContainsKey(mergeId);

    /// <summary>-1 when the table has none.</summary>
    public int GetItemNewValue(int mergeId) => mergeData.valueConfig.GetValueOrDefault(mergeId, -1);

    public int GetBuyBubblePrice(int groupId, int mergeLevel) =>
        (int)MathF.Ceiling(MergeAppSettingData.Instance.bubbleTime * GetItemSellValue(GetMergeId(groupId, mergeLevel)));
}
