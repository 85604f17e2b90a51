namespace Pebblewick;

/// <summary>For some minutes a day, orders that the game makes up bring a gift beside their own rewards. It begins when the player has read of it.</summary>
public sealed class TaskDailyRewardManager
{
    const string KEY_ARCHIVE = "TaskDailyRewardArchive";

    /// <summary>A gift is known by its pool times this, plus its place there.</summary>
    const int PoolStep = 100;

    readonly UserArchive m_archive = ArchiveLoader.Load<UserArchive>(KEY_ARCHIVE);
    bool m_isShown;

    public TaskDailyRewardManager() => Instance = this;

    public static TaskDailyRewardManager? Instance { get; private set; }

    static TaskDailyRewardSettingData Config => TaskDailyRewardSettingData.Instance;

    /// <summary>Whether the player can have these gifts. Who had them before keeps them, since they once began at a lower level.</summary>
    bool IsOpenAble => ModuleSwitch.Instance.TaskDailyReward.IsActive() && (LocalUser.Current.MergeLevel >= Config.openLevel || m_archive.endDay > 0);

    public sealed class UserArchive
    {
        /// <summary>When the minutes of gifts end, in ticks of <see cref="GameApp.WaitTime"/>.</summary>
        public long endTicks;

        /// <summary>The day on which it ended last; see <see cref="GameApp.Today"/>.</summary>
        public int endDay;

        /// <summary>The gifts of orders, by their ids.</summary>
        public SerializableDictionary<int, int> rewards = [];
    }

    /// <summary>Whether orders bring gifts now.</summary>
    public bool IsActive() => IsOpenAble && GameApp.WaitTime.Ticks < m_archive.endTicks;

    /// <summary>Whether it can begin today, and end before midnight.</summary>
    public bool NeedPopWindow() => CanStart && EndDay == GameApp.Today;

    bool CanStart => IsOpenAble && !IsActive() && m_archive.endDay < GameApp.Today;

    /// <summary>The day on which it would end if it began now.</summary>
    static int EndDay => GameApp.Today + (GameApp.CalendarTime.TimeOfDay + TimeSpan.FromMinutes(Config.duration)).Days;

    public string GetCountdownStr() => new TimeSpan(m_archive.endTicks - GameApp.WaitTime.Ticks).GetCountdownStr();

    /// <summary>Shows the gifts on the orders when their time begins, and takes them away when it is over.</summary>
    public void OnUpdate()
    {
        if (m_isShown == IsActive())
            return;
        m_isShown = !m_isShown;
        UIMergeTop.Current?.RefreshAllUsingTaskItem();
        MessageCenter.SendMessage(MessageName.ON_TASK_DAILY_REWARD_STATE_CHANGE);
    }

    /// <summary>Begins it for whoever has read of it, however late he closes the window.</summary>
    public void StartCountDown()
    {
        if (!CanStart)
            return;
        (m_archive.endTicks, m_archive.endDay) = (GameApp.WaitTime.AddMinutes(Config.duration).Ticks, EndDay);
        m_archive.rewards.Clear();
        GameApp.Instance?.SaveSoon();
    }

    /// <summary>For developers: as if there had never been one.</summary>
    public void ResetDataByDev()
    {
        (m_archive.endTicks, m_archive.endDay) = (0, 0);
        m_archive.rewards.Clear();
        MapPopManager.CheckPopWindow();
    }

    public void SaveUserData() => ArchiveLoader.Save(KEY_ARCHIVE, m_archive);

    /// <summary>The gift as it stands on an order's card, in its box and with the time that is left.</summary>
    public OrderBonus? GetBonus(MergeTask.TaskItem order) => GetReward(order) is not { } reward ? null : new(reward, () => TrySendReward(order.id))
    {
        Icon = GetRewardIcon(order),
        Text = GetCountdownStr,
        Choices = GetPoolRewards(order),
    };

    /// <summary>What an order brings besides; null for those that bring nothing. The first question decides it.</summary>
    public MergeReward? GetReward(MergeTask.TaskItem order) => GetIndex(order) is { } index ? GetRewardByIndex(index) : null;

    /// <summary>The box in which it comes: a better one for orders that are worth more.</summary>
    public string GetRewardIcon(MergeTask.TaskItem order) => $"task_gift_{GetIndex(order) / (2 * PoolStep) + 1}";

    /// <summary>All gifts among which that of an order was drawn.</summary>
    public List<MergeReward> GetPoolRewards(MergeTask.TaskItem order) =>
        GetIndex(order) is { } index ? Config.taskRewards.ElementAtOrDefault(index / PoolStep)?.rewards ?? [] : [];

    int? GetIndex(MergeTask.TaskItem order)
    {
        if (!IsActive() || order.type != MergeTask.TaskType.Auto)
            return null;
        if (!m_archive.rewards.TryGetValue(order.id, out int index))
            m_archive.rewards[order.id] = index = Draw(MergeTaskManager.Instance!.GetTaskValue(order));
        return index;
    }

    /// <summary>Gives the gift of an order, with the order's own rewards.</summary>
    public void TrySendReward(int taskId)
    {
        if (!m_archive.rewards.TryGetValue(taskId, out int index))
            return;
        m_archive.rewards.Remove(taskId);
        GetRewardByIndex(index)?.Accept("TaskDailyReward");
        ShuShuSDK.Track_TaskDailyReward(index / PoolStep);
    }

    static MergeReward? GetRewardByIndex(int index) => Config.taskRewards.ElementAtOrDefault(index / PoolStep)?.rewards.ElementAtOrDefault(index % PoolStep);

    /// <summary>Draws a gift for an order of this value. The last gift of a pool is for times in which cards are collected.</summary>
    static int Draw(int value)
    {
        int pool = Math.Max(0, Config.taskRewards.FindIndex(pool => pool.minValue <= value && (pool.maxValue <= 0 || value <= pool.maxValue)));
        int gifts = Config.taskRewards[pool].rewards.Count;
        return pool * PoolStep + Dice.Range(0, CardSeasonManager.Instance is { IsActive: true } ? gifts : Math.Max(1, gifts - 1));
    }
}
