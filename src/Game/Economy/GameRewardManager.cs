namespace Pebblewick;

/// <summary>Gives rewards to the player. What has no home yet is passed over, and no window shows what came.</summary>
public sealed class GameRewardManager
{
    public GameRewardManager() => Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：GameRewardManager");

    public static GameRewardManager? Instance { get; private set; }

    public GameRewardManager Append(MergeReward reward, string source)
    {
        if (reward.type == MergeReward.RewardType.MergeItem)
            MergeLogic.Instance?.AddRewardItem(reward, refresh: false, source);
        else
            Append(reward.type, reward.count, source);
        return this;
    }

    /// <summary>The same for what is only a number.</summary>
    public GameRewardManager Append(MergeReward.RewardType type, int count, string source)
    {
        switch (type)
        {
            case MergeReward.RewardType.Star: LocalUser.Current.AddStar(count, source, refresh: false); break;
            case MergeReward.RewardType.Diamond: LocalUser.Current.AddDiamond(count, source); break;
            case MergeReward.RewardType.Heart: HeartManager.AddHeart(count, source, refresh: false); break;
            case MergeReward.RewardType.Exp: LocalUser.Current.AddMergeExp(count, source, refresh: false); break;
            case MergeReward.RewardType.TileCoin: LocalUser.Current.AddTileCoin(count, source); break;
            case MergeReward.RewardType.MergeItem: GameDebug.LogError("GameRewardManager", "该方法仅支持值类型的奖励,请检查调用."); break;
        }
        return this;
    }

    /// <summary>The gift box that the next window shows.</summary>
    public GameRewardManager BoxId(int id) => this;

    /// <summary>Opens the window that shows what came.</summary>
    public void Show(UIWindowManager.WindowMode mode) => Finished();

    /// <summary>Ends the rewards that belong together, without a window.</summary>
    public void Finished() { }
}
