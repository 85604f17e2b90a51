namespace Pebblewick;

/// <summary>
/// The schedule of live events. What is open is decided when the game starts, so that no event appears in the middle of a game. An event
/// that the schedule doesn't have is always open.
/// </summary>
public sealed partial class ActivityManager
{
    const string Tag = nameof(ActivityManager);

    readonly Dictionary<string, ConfigItem> m_configItems = [];

    /// <summary>How many rows take turns in a group.</summary>
    readonly Dictionary<int, int> m_groups = [];

    public ActivityManager(GameProject project)
    {
        Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：ActivityManager");
        LoadConfig(project);
    }

    public static ActivityManager? Instance { get; private set; }

    public bool IsActive(string identifier) => GetConfig(identifier)?.IsActive() != false;

    /// <summary>When the event ends, on the clock of its row. Looks whether the next one has begun.</summary>
    public long GetEndTicks(string identifier) => (GetConfig(identifier)?.GetEndDate() ?? GameApp.ProtectLocalTime).Ticks;

    public string GetCountdownStr(string identifier) => GetConfig(identifier)?.GetCountdownStr() ?? "";

    /// <summary>The ticks that are left.</summary>
    public long GetTimeSpan(string identifier) => GetConfig(identifier)?.GetTimeSpan().Ticks ?? 0;

    /// <summary>The day of the week on which the event began.</summary>
    public DayOfWeek GetOpenDayOfWeek(string identifier) => GetConfig(identifier)?.GetOpenDayOfWeek() ?? DayOfWeek.Saturday;

    public ConfigItem? GetConfig(string identifier) => m_configItems.GetValueOrDefault(identifier);

    void LoadConfig(GameProject project)
    {
        string? text = GameBundleManager.GetAsset<TextAsset>($"ActivityConfig{project.code}")?.Text;
        if (string.IsNullOrWhiteSpace(text))
            return;
        try
        {
            List<GenData.ActivityConfig> rows = GameSerialization.FromEngineJson<JsonTemplate<GenData.ActivityConfig>>(text)!.values;
            foreach (GenData.ActivityConfig row in rows.Where(static row => row.group != 0))
                m_groups[row.group] = m_groups.GetValueOrDefault(row.group) + 1;
            foreach (GenData.ActivityConfig row in rows)
            {
                var item = new ConfigItem(row, m_groups.GetValueOrDefault(row.group));
                m_configItems.Add(row.identifier, item);
            }
        }
        catch (Exception error) when (error is InvalidDataException or ArgumentException)
        {
            GameDebug.LogError(Tag, "ActivityConfig配置加载错误：" + error.Message);
        }
    }
}
