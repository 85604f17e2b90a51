using System.Globalization;
using static Pebblewick.MissionConfig_Collect;

namespace Pebblewick;

/// <summary>Missions for which items drop on the board now and then. The player has one at a time, over all maps.</summary>
public sealed class MissionManager_Collect
{
    const string Tag = "MissionManager", PATH_CONFIG = "MissionConfig_Collect", PATH_ARCHIVE = "MissionArchive_Collect";

    /// <summary>An item of the target's chain in the item book: the player has met it.</summary>
    const int Seen = 1;

    int m_mapId;
    MissionConfig_Collect m_config = new();
    MissionArchive_Collect m_archive = new();

    static MergeLogic Board => MergeLogic.Instance!;

    public void LoadData(int mapId)
    {
        m_mapId = mapId;
        m_config = ConfigLoader.Load<MissionConfig_Collect>(PATH_CONFIG) ?? new();
        m_archive = ArchiveLoader.Load<MissionArchive_Collect>(PATH_ARCHIVE);
    }

    public void SaveArchive() => ArchiveLoader.Save(PATH_ARCHIVE, m_archive);

    public MissionConfig? GetConfig(int missionId) => m_config.missions.GetValueOrDefault(missionId);

    /// <summary>Null for none. One that the table has lost since is none either.</summary>
    public MissionArchive_Collect.MissionData? GetCurrentMission() =>
        m_archive.currentMission is { missionId: not 0 } mission && GetConfig(mission.missionId) != null ? mission : null;

    public MissionConfig? GetCurrentConfig() => GetCurrentMission() is { } mission ? GetConfig(mission.missionId) : null;

    public bool IsFinish(int missionId) => m_archive.finishMissions.Contains(missionId);
    public bool IsInProgress(MissionConfig config) => GetCurrentMission()?.missionId == config.id;
    public bool IsCollectFinish(MissionConfig config) => IsInProgress(config) && GetMissionScore(config) >= config.targetScore;
    public bool IsCollectFinish() => GetCurrentConfig() is { } config && IsCollectFinish(config);

    /// <summary>The player takes a mission, in place of the one that he has.</summary>
    public void AcceptMission(int missionId)
    {
        m_archive.currentMission = new() { missionId = missionId };
        MergeDataManager.ParseMergeId(GetMissionTarget(), out int group, out int level);
        Board.SetUserMergedInfo(group, level, Seen);
        ShuShuSDK.Track_side_quest(missionId, "accept");
        GameApp.Instance?.SaveSoon();
    }

    /// <summary>The item that drops for it; -1 for none.</summary>
    public int GetMissionTarget() => GetCurrentConfig()?.targetItem ?? -1;

    /// <summary>Whether a merge to an item of this value drops one.</summary>
    public bool NeedGenMissionItem(int itemValue)
    {
        if (GetCurrentMission() == null || IsCollectFinish())
            return false;
        List<MissionProbability> chances = m_config.missionProbabilities;
        if (chances.Count == 0)
        {
            GameDebug.LogError(Tag, "请配置支线任务元素产出概率表");
            return false;
        }
        int chance = chances.Find(row => row.value >= itemValue) is { probability: not 0 } found ? found.probability : chances[^1].probability;
        return Dice.Range(0, 100) < chance;
    }

    public void AddMissionScore(int score)
    {
        if (GetCurrentMission() is { } mission)
            mission.score += score;
    }

    public void CancelMission() => End("abandon");

    public void FinishMission()
    {
        if (GetCurrentConfig() is not { } config)
            return;
        End("complete");
        SendMissionReward(config);
        m_archive.finishMissions.Add(config.id);
    }

    void End(string how)
    {
        if (GetCurrentMission() is not { } mission)
            return;
        ShuShuSDK.Track_side_quest(mission.missionId, how);
        Board.RemoveMissionItems();
        m_archive.currentMission = null;
        GameApp.Instance?.SaveSoon();
    }

    static void SendMissionReward(MissionConfig config)
    {
        foreach (MergeReward reward in config.rewards)
            reward.Accept("FinishMission");
        GameRewardManager.Instance!.Finished();
    }

    public static string GetRoleIcon(MissionConfig config) => "sideplot_" + config.role;
    public static string GetTargetIcon(MissionConfig config) => MergeDataManager.Instance!.GetItemIcon(config.targetItem);
    public static string GetMissionName(MissionConfig config) => LocalizationManager.GetLocalizationStr(config.name);

    public int GetMissionScore(MissionConfig config) => GetCurrentMission() is { } mission && mission.missionId == config.id ? mission.score : 0;

    /// <summary>How much of a mission is done, from 0 to 1.</summary>
    public float GetScoreProgress(MissionConfig config) => config.targetScore < 1 ? 0 : Math.Min(1, (float)GetMissionScore(config) / config.targetScore);

    public string GetScoreStr(MissionConfig config)
    {
        int score = GetMissionScore(config);
        return string.Create(CultureInfo.InvariantCulture, $"<color={(score < config.targetScore ? "red" : "green")}>{score}</color>/{config.targetScore}");
    }

    /// <summary>Whether the player has one that belongs to another map than this one.</summary>
    public bool IsOtherMapMission() => GetCurrentConfig() is { } config && !IsCurrentMapMission(config);

    public bool HasMapMission(int mapId) => GetCurrentConfig()?.mapId == mapId;
    public bool IsCurrentMapMission(MissionConfig config) => config.mapId == m_mapId;
}
