namespace Pebblewick;

/// <summary>Has some small gifts in the shop each day.</summary>
public sealed class DailyRewardManager
{
    const string ArchiveKey = "DailyRewardArchive";

    readonly UserArchive m_archive;

    public DailyRewardManager()
    {
        Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：DailyRewardManager");
        m_archive = ArchiveLoader.Load<UserArchive>(ArchiveKey);
        CheckRewardState();
    }

    public static DailyRewardManager? Instance { get; private set; }

    static List<MergeReward> Rewards => ShopSettingData.Instance.dailyReward.rewards;

    public sealed class UserArchive
    {
        /// <summary>The day to which the others belong, as <see cref="GameApp.Today"/> counts.</summary>
        public int lastDay;

        /// <summary>By gift, whether the player has it.</summary>
        public List<bool> claimedState = [];
    }

    public static bool IsActive() => LocalUser.Current.MergeLevel >= ShopSettingData.Instance.dailyReward.openLevel && ModuleSwitch.Instance.DailyReward.IsActive();

    /// <summary>Begins a new day if there is one.</summary>
    public void CheckRewardState()
    {
        if (m_archive.lastDay >= GameApp.Today)
            return;
        m_archive.lastDay = GameApp.Today;
        m_archive.claimedState = [.. Rewards.Select(static _ => false)];
        MessageCenter.SendMessage(MessageName.ON_DAILY_REWARD_CHANGE);
    }

    /// <summary>A gift that came into the table today can be had from tomorrow on.</summary>
    public bool IsClaimed(int index) => index < 0 || index >= m_archive.claimedState.Count || m_archive.claimedState[index];

    /// <summary>How many still wait today.</summary>
    public int GetDailyRewardCount() => IsActive() ? m_archive.claimedState.Count(static claimed => !claimed) : 0;

    /// <returns>Whether the player got it.</returns>
    public bool SendReward(int index)
    {
        if (IsClaimed(index) || index >= Rewards.Count)
            return false;
        MergeReward reward = Rewards[index];
        m_archive.claimedState[index] = true;
        ArchiveLoader.Save(ArchiveKey, m_archive);
        MessageCenter.SendMessage(MessageName.ON_DAILY_REWARD_CHANGE);
        reward.Accept("Free:DailyReward");
        if (reward.type == MergeReward.RewardType.MergeItem)
        {
            GameRewardManager.Instance!.Finished();   // it flies into the reward box
            UIMergeTop.Current?.RefreshGiftBtn(hideImg: false);
        }
        else
            GameRewardManager.Instance!.Show(UIWindowManager.WindowMode.Normal);
        GameApp.Instance!.SaveSoon();
        return true;
    }
}
