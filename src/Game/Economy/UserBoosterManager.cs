namespace Pebblewick;

/// <summary>The boosters that the player has: for good, until a time, or only for this run.</summary>
public sealed partial class UserBoosterManager
{
    public enum BoosterType { None, InfiniteEnergy, Max }

    /// <summary>A temporary one is never saved.</summary>
    public enum BoosterState { Normal, Time, Temporary }

    public enum PriceType { Diamond, Coin, Free }

    const string KEY_USER_BOOSTER_DATA = "UserBoosterData", PreGame = "PreGame", UsedPreGame = "TotalUsedPreGameItemCount";

    /// <summary>Seconds from one look for those that have ended to the next, and from one save to the next.</summary>
    const float TimeOutPause = 60, SavePause = 1;

    public sealed class BoosterItem
    {
        public BoosterType type;
        public int count;
        public BoosterState state;

        /// <summary>When the booster ends, in ticks of <see cref="GameApp.WaitTime"/>.</summary>
        public long endTime;

        public TimeSpan LeftTime() => state == BoosterState.Time ? TimeSpan.FromTicks(Math.Max(0, endTime - GameApp.WaitTime.Ticks)) : TimeSpan.Zero;
    }

    public sealed class UserBoosterData
    {
        public List<BoosterItem> m_normalBoosters = [], m_timerBoosters = [];
    }

    readonly List<BoosterItem> m_temporaryItem = [];
    UserBoosterData m_userBoosterData = new();
    float lastUpdateTime, m_saveTime;
    bool m_needsSave;

    public UserBoosterManager()
    {
        Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：UserBoosterManager");
        ReloadItemData();
    }

    public static UserBoosterManager? Instance { get; private set; }

    /// <summary>Tells which have ended.</summary>
    public event Action<List<BoosterItem>>? onBoosterTimeOut;

    public void ReloadItemData() => m_userBoosterData = ArchiveLoader.Load<UserBoosterData>(KEY_USER_BOOSTER_DATA);

    /// <param name="text">As it is saved; a blank one changes nothing.</param>
    public void ReloadItemData(string text)
    {
        if (GameSerialization.FromEngineJson<UserBoosterData>(text) is not { } data)
            return;
        m_userBoosterData = data;
        m_needsSave = true;
    }

    /// <param name="timeLimit">Minutes for which they can be used; 0 for ever.</param>
    public void AddBooster(BoosterType type, int count, int timeLimit, string source)
    {
        if (timeLimit > 0)
            m_userBoosterData.m_timerBoosters.Add(new() { type = type, count = count, state = BoosterState.Time, endTime = GameApp.WaitTime.AddMinutes(timeLimit).Ticks });
        else
            Add(m_userBoosterData.m_normalBoosters, type, count, BoosterState.Normal);
        OnChange("Get", type, timeLimit > 0, count, source);
    }

    public void AddTemporaryItem(BoosterType type, int count) => Add(m_temporaryItem, type, count, BoosterState.Temporary);
    public void ClearTemporaryItem() => m_temporaryItem.Clear();

    /// <summary>The booster that is used next: a temporary one, or what ends first.</summary>
    public BoosterItem? GetBooster(BoosterType type) =>
        Available(m_temporaryItem, type).FirstOrDefault()
        ?? Available(m_userBoosterData.m_timerBoosters, type).MinBy(static item => item.LeftTime())
        ?? Available(m_userBoosterData.m_normalBoosters, type).FirstOrDefault();

    /// <summary>Takes all from one entry; false when that has too few.</summary>
    public bool UseBooster(BoosterType type, int count, string source)
    {
        if (type == BoosterType.None || GetBooster(type) is not { } item || item.count < count)
            return false;
        if (source == PreGame)
            DB.SetInt(UsedPreGame, DB.GetInt(UsedPreGame) + 1);
        item.count -= count;
        if (item.state != BoosterState.Temporary)
            OnChange("Cost", type, item.state == BoosterState.Time, count, source);
        return true;
    }

    public int GetBoosterCount(BoosterType type) =>
        Available(m_userBoosterData.m_normalBoosters, type).Concat(Available(m_userBoosterData.m_timerBoosters, type)).Sum(static item => item.count);

    /// <summary>How many boosters without a kind the player has.</summary>
    public int GetNormalBoosterCount() => GetBoosterCount(BoosterType.None);

    public int GetTotalBoosterCount() => m_userBoosterData.m_normalBoosters.Sum(static item => item.count);

    public void ClearUserItem()
    {
        m_userBoosterData = new();
        m_needsSave = true;
    }

    /// <summary>For every frame.</summary>
    public void Update()
    {
        float now = Timer.GetSysTimeSinceStartUp();
        if (now - lastUpdateTime > TimeOutPause)
        {
            lastUpdateTime = now;
            RemoveEnded();
        }
        if (m_needsSave && Time.Now - m_saveTime > SavePause)
        {
            m_saveTime = Time.Now;
            Save();
        }
    }

    public void Save()
    {
        m_needsSave = false;
        ArchiveLoader.Save(KEY_USER_BOOSTER_DATA, m_userBoosterData);
    }

    /// <summary>Whether one of it lasts for ever. None does; what is without end for some time has <see cref="InfiniteItemManager"/>.</summary>
    public static bool IsInfiniteItem(BoosterType type) => false;

    /// <summary>What windows show of a booster. It has neither name nor picture as long as none does.</summary>
    public static string GetBoosterName(BoosterType type) => "";

    public static string GetBoosterIcon(BoosterType type, int timeLimit) => "";

    /// <summary>The picture of what one pays with.</summary>
    public static string GetIconStr(PriceType price) => price switch
    {
        PriceType.Diamond => "c_diamond_1",
        PriceType.Coin => "c_coin_1",
        _ => "",
    };

    void RemoveEnded()
    {
        List<BoosterItem> ended = m_userBoosterData.m_timerBoosters.FindAll(static item => item.endTime > 0 && item.LeftTime() == TimeSpan.Zero);
        if (ended.Count == 0)
            return;
        m_userBoosterData.m_timerBoosters.RemoveAll(ended.Contains);
        m_needsSave = true;
        onBoosterTimeOut?.Invoke(ended);
    }

    static IEnumerable<BoosterItem> Available(List<BoosterItem> items, BoosterType type) => items.Where(item => item.type == type && item.count > 0);

    static void Add(List<BoosterItem> items, BoosterType type, int count, BoosterState state)
    {
        if (Available(items, type).FirstOrDefault() is { } known)
            known.count = known.count.Plus(count);
        else
            items.Add(new() { type = type, count = count, state = state });
    }

    /// <param name="step">"Get" or "Cost".</param>
    void OnChange(string step, BoosterType type, bool isTimed, int count, string source)
    {
        m_needsSave = true;
        MessageCenter.SendMessage(MessageName.ON_USER_ITEM_CHANGE);
        string from = string.IsNullOrWhiteSpace(source) ? "Empty" : source;
        AnalyticsManager.LogEvent<AnalyticsGA>($"Resources:{step}:Total{(isTimed ? "TimeLimit" : "")}Item", count);
        AnalyticsManager.LogEvent<AnalyticsGA>($"Item:{(isTimed ? "TimeLimit" : "Normal")}:{step}:{type}", count);
        AnalyticsManager.LogEvent<AnalyticsGA>($"Resources:{step}:{(isTimed ? "TimeLimit" : "")}Item:{from}", count);
    }
}
