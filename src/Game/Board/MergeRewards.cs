namespace Pebblewick;

/// <summary>Rewards that come together.</summary>
public sealed class MergeRewards : PurchaseSetting.IReward
{
    public List<MergeReward> mergeRewards = [];

    /// <summary>Above 0: shown as this gift box, not as its first reward.</summary>
    public int iconId;

    public string GetIconStr() => iconId > 0 ? "c_gift_" + iconId : mergeRewards[0].GetRewardIcon();
    public string GetCountStr() => iconId > 0 ? "" : mergeRewards[0].GetCountStr();

    public void Accept(string sources)
    {
        foreach (MergeReward reward in mergeRewards)
            reward.Accept(sources);
        GameRewardManager.Instance?.BoxId(iconId);
    }
}
