namespace Pebblewick;

/// <summary>Counts that are added up for a time, so that one event tells of many changes. It belongs to the machine, not to the save.</summary>
public sealed class TAAccumulate
{
    public sealed class CommitData : SerializableDictionary<string, int>;

    const string Prefix = "TA";

    string m_name = "";

    /// <summary>How often it was told so far.</summary>
    public int commitTimes;

    /// <summary>When the counts were last told, or begun, in ticks of <see cref="GameApp.WaitTime"/>; 0 before the first one.</summary>
    public long lastCommitTime;

    public CommitData commitData = [];

    public static TAAccumulate Load(string name)
    {
        TAAccumulate? stored = null;
        try
        {
            stored = GameSerialization.FromEngineJson<TAAccumulate>(Preferences.GetText(Prefix + name));
        }
        catch (InvalidDataException error)
        {
            GameDebug.LogError(nameof(TAAccumulate), $"\"{name}\" begins anew: {error.Message}");
        }
        stored ??= new();
        stored.m_name = name;
        return stored;
    }

    public void Save() => Preferences.Set(Prefix + m_name, GameSerialization.ToEngineJson(this, prettyPrint: false));

    public void AddCount(string key, int count)
    {
        SetCount(key, commitData.GetValueOrDefault(key) + count);
        if (DebugSwitch.Instance.ShowThinkAnalyticsLog)
            GameDebug.Log(nameof(TAAccumulate), $"分类累计打点(计数)：{Prefix}{m_name}: {key}: {count}");
    }

    public void SetCount(string key, int count)
    {
        commitData[key] = count;
        if (lastCommitTime == 0)
            lastCommitTime = GameApp.WaitTime.Ticks;
        Save();
    }

    /// <summary>New players are told of more often.</summary>
    public bool IsNeedToCommit()
    {
        ThinkingAnalyticsSettingData table = ThinkingAnalyticsSettingData.Instance;
        int seconds = commitTimes > table.changeDurationTimes ? table.oldUserDuration : table.newUserDuration;
        return GameApp.WaitTime.Ticks > lastCommitTime + seconds * TimeSpan.TicksPerSecond;
    }

    /// <summary>The counts were told, and begin anew.</summary>
    public void Commit()
    {
        commitTimes++;
        lastCommitTime = GameApp.WaitTime.Ticks;
        commitData.Clear();
        Save();
    }
}
