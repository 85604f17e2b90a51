/*
 * Turns the needs of an order into its rewards when CreateTask fills a place: first material boxes
 * or stars, then a card item and tile coins where they apply. Amounts grow with the star worth of
 * the needs and the ratio of the place.
 */
namespace Pebblewick;

/// <summary>What made-up orders pay.</summary>
partial class AutoTaskManager
{
    static List<MergeReward> GetRewards(AutoTaskSettingData.TaskRange range, List<MergeTask.CollectItem> needs)
    {
        List<MergeReward> rewards = [range.materialTask ? GetMaterialBoxes(range, needs) : GetStars(range.ratio, needs)];
        if (Catalogue.IsAvailableItem(range.cardItem))
            rewards.Add(new() { type = MergeReward.RewardType.MergeItem, mergeId = range.cardItem });
        if (PetManager.NeedTileCoin())
            rewards.Add(new() { type = MergeReward.RewardType.TileCoin, count = GetTileCoinValue(range, needs) });
        return rewards;
    }

    static MergeReward GetMaterialBoxes(AutoTaskSettingData.TaskRange range, List<MergeTask.CollectItem> needs)
    {
        float value = MergeTaskManager.GetStarWorth(needs) * range.ratio * Settings.defaultRatio;
        // The first config whose taskValue is reached wins, so the table has to run from high to
        // low: with 50 then 20, a value of 30 takes the second. When none is reached, one box is
        // given.
        return new()
        {
            type = MergeReward.RewardType.MergeItem,
            mergeId = MaterialItemConfig.Instance.materialBoxes[1].itemId,
            count = range.materialConfigs.Find(config => config.taskValue <= value)?.boxCount ?? 1,
        };
    }

    /// <summary>The stars of an order, which grow with the player's level.</summary>
    static MergeReward GetStars(float ratio, List<MergeTask.CollectItem> needs) => new()
    {
        type = MergeReward.RewardType.Star,
        count = MergeTaskManager.CovertStarValue(MergeTaskManager.GetStarWorth(needs) * (Settings.defaultRatio * LocalUser.Current.MergeLevel * ratio)),
    };

    /// <summary>
    /// Unlike stars, leaves out the player's level; a result of 0 still pays 1.
    /// </summary>
    static int GetTileCoinValue(AutoTaskSettingData.TaskRange range, List<MergeTask.CollectItem> needs) =>
        Math.Max(1, MergeTaskManager.CovertStarValue(MergeTaskManager.GetStarWorth(needs) * (range.ratio * TileMatchConfig.Instance.taskCoinRatio)));
}
