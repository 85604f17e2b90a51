namespace Pebblewick;

/// <summary>Named countdowns that go on while the game is closed.</summary>
public sealed class CountDownManager
{
    /// <summary>Two countdowns of one name, which know nothing of each other. Both run on <see cref="GameApp.WaitTime"/>.</summary>
    public enum CountDownType { Local, LocalUTC }

    public sealed class CountDownItem
    {
        public string key = "";

        /// <summary>When the countdown ends, in ticks of <see cref="GameApp.WaitTime"/>.</summary>
        public long endTime;

        public CountDownType type;

        /// <summary>False for those of older saves, whose end stands in the player's local time when their type does.</summary>
        public bool isWaitTime;

        /// <summary>What remained at the last tick.</summary>
        [NonSerialized] public TimeSpan timeSpan;

        /// <summary>How that was last written, and the second for which it holds. Windows ask in every frame.</summary>
        internal (long Second, string Text) written = (long.MinValue, "");
    }

    const string COUNT_DOWN_KKEY = "CountDownString";
    const float SavePause = 1;

    readonly List<CountDownItem> m_items = [];
    readonly Dictionary<(string, CountDownType), Action> m_callbacks = [];
    readonly List<(string, CountDownType)> m_completed = [], m_removed = [];
    bool m_hasInit, m_startWork, m_changed;
    float m_saveTime;

    public CountDownManager() => Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：CountDownManager");

    public static CountDownManager? Instance { get; private set; }

    /// <summary>Takes up the countdowns of earlier runs. Those that have ended meanwhile are gone, without a word to anybody.</summary>
    public void Load()
    {
        m_hasInit = true;
        m_items.Clear();
        m_callbacks.Clear();
        m_removed.Clear();
        (m_changed, m_saveTime) = (false, 0);
        TakeOverPreferences();
        foreach (CountDownItem item in ArchiveLoader.Load<JsonTemplate<CountDownItem>>(COUNT_DOWN_KKEY).values)
        {
            Remove(item.key, item.type);
            if (item is { isWaitTime: false, type: CountDownType.Local })
                item.endTime -= GameApp.ProtectLocalTime.Ticks - GameApp.ProtectUTCTime.Ticks;
            item.isWaitTime = true;
            m_items.Add(item);
        }
        Tick();
    }

    /// <summary>Lets countdowns end from now on.</summary>
    public void StartWork() => m_startWork = true;

    public void Update()
    {
        if (m_hasInit && m_startWork)
            Tick();
    }

    /// <summary>Starts a countdown, or begins it anew. Before <see cref="Load"/> it does nothing and answers false.</summary>
    /// <param name="key">Without "_".</param>
    public bool StartCountDown(string key, double intervalSecond, CountDownType type)
    {
        if (key.Contains('_'))
            throw new ArgumentException("key can not use '_' !");
        if (!m_hasInit)
            return false;
        if (Find(key, type) is not { } item)
            m_items.Add(item = new() { key = key, type = type, isWaitTime = true });
        item.timeSpan = TimeSpan.FromMilliseconds(Math.Round(intervalSecond * 1000));
        item.endTime = (GameApp.WaitTime + item.timeSpan).Ticks;
        m_changed = true;
        return true;
    }

    /// <summary>Takes a countdown away with the next tick, also when it is started again until then.</summary>
    public void RemoveCountDown(string key, CountDownType type) => m_removed.Add((key, type));

    public bool HasCountDown(string key, CountDownType type) => Find(key, type) != null;

    /// <summary>
    /// Sets what is called when a countdown of that name ends, now or later in this run. One that it starts again is gone after the tick
    /// all the same.
    /// </summary>
    public void OnComplete(string key, CountDownType type, Action callback) => m_callbacks[(key, type)] = callback;

    /// <summary>What remained at the last tick; the least possible when there is none of that name.</summary>
    public TimeSpan GetCountDownTimeSpan(string key, CountDownType type) =>
        Find(key, type)?.timeSpan ?? TimeSpan.MinValue;

    public string GetCountDownStandardStr(string key, CountDownType type)
    {
        if (Find(key, type) is not { } item)
            return TimeSpan.MinValue.GetCountdownStr();
        long second = (long)Math.Floor(item.timeSpan.TotalSeconds);
        if (item.written.Second != second)
            item.written = (second, item.timeSpan.GetCountdownStr());
        return item.written.Text;
    }

    /// <summary>The time that is left; from three days on only their number.</summary>
    public string GetCountDownExtendStr(string key, CountDownType type) =>
        GetCountDownTimeSpan(key, type) is { Days: > 2 } left ? $"{left.Days}" : GetCountDownStandardStr(key, type);

    /// <summary>Seconds until the player's next day.</summary>
    public static int TodayTimeRemainingSecond() => (int)Math.Ceiling(GameApp.DayLeft.TotalSeconds);

    /// <summary>Writes them into the save store. Before <see cref="Load"/> it leaves there what earlier runs wrote.</summary>
    public void Save()
    {
        if (m_hasInit)
            ArchiveLoader.Save(COUNT_DOWN_KKEY, new JsonTemplate<CountDownItem> { values = [.. m_items] });
    }

    /// <summary>Finds a countdown by its name. There are few, and every frame asks.</summary>
    CountDownItem? Find(string key, CountDownType type)
    {
        foreach (CountDownItem item in m_items)
        {
            if (item.type == type && item.key == key)
                return item;
        }
        return null;
    }

    bool Remove(string key, CountDownType type) => Find(key, type) is { } item && m_items.Remove(item);

    /// <summary>Earlier versions kept the countdowns in the preferences.</summary>
    static void TakeOverPreferences()
    {
        string text = Preferences.GetText(COUNT_DOWN_KKEY);
        if (string.IsNullOrWhiteSpace(text))
            return;
        DB.SetString(COUNT_DOWN_KKEY, text);
        Preferences.Delete(COUNT_DOWN_KKEY);
    }

    void Tick()
    {
        long now = GameApp.WaitTime.Ticks;
        foreach (CountDownItem item in m_items)
        {
            item.timeSpan = new(item.endTime - now);
            if (item.timeSpan < TimeSpan.Zero)
                m_completed.Add((item.key, item.type));
        }
        m_removed.AddRange(m_completed);
        foreach ((string, CountDownType) name in m_completed)
            Listeners.Tell(m_callbacks.GetValueOrDefault(name), nameof(CountDownManager));
        m_completed.Clear();

        foreach ((string key, CountDownType type) in m_removed)
            m_changed |= Remove(key, type);
        m_removed.Clear();
        if (!m_changed || Time.Now - m_saveTime <= SavePause)
            return;
        (m_changed, m_saveTime) = (false, Time.Now);
        Save();
    }
}
