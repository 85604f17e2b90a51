/*
 * Keeps which order missions are current and which are finished, and passes the current ones to
 * the board as orders. LoadData comes first: it reads table and archive, then offers the stored
 * missions again. Accepting adds an id and offers its order; finishing moves the id to the
 * finished list, reached by mission id or by the id of the order. The archive holds ids only, so
 * all else is looked up in the table.
 */
using static Pebblewick.MissionConfig_Task;

namespace Pebblewick;

/// <summary>Missions that are an order on the board. The board gives their rewards, and keeps no copy of the orders.</summary>
public sealed class MissionManager_Task
{
    const string Tag = nameof(MissionManager_Task), PATH_CONFIG = "MissionConfig_Task", PATH_ARCHIVE = "MissionArchive_Task";

    int m_mapId;
    MissionConfig_Task m_config = new();
    MissionArchive_Task m_archive = new();

    static MergeTaskManager Orders => MergeTaskManager.Instance!;

    public void LoadData(int mapId)
    {
        m_mapId = mapId;
        m_config = ConfigLoader.Load<MissionConfig_Task>(PATH_CONFIG) ?? new();
        m_archive = ArchiveLoader.Load<MissionArchive_Task>(PATH_ARCHIVE);
        // Needs both the table and the archive, so it comes last.
        InitTask();
    }

    /// <summary>Offers the orders of all missions that the player has, whatever map they belong to.</summary>
    void InitTask()
    {
        // An id that the table no longer has is logged and skipped, but stays in the archive.
        foreach (int mission in m_archive.currentMissions)
        {
            if (GetConfig(mission) is { } config)
                Offer(config);
            else
                GameDebug.LogError(Tag, $"The mission {mission} is no more.");
        }
    }

    static void Offer(MissionConfig config) => Orders.AddCurrentTask(config.item);

    public void SaveArchive() => ArchiveLoader.Save(PATH_ARCHIVE, m_archive);

    public MissionConfig? GetConfig(int missionId) => m_config.missions.GetValueOrDefault(missionId);

    public bool IsFinish(int missionId) => m_archive.finishMissions.Contains(missionId);
    public bool IsInProgress(MissionConfig config) => m_archive.currentMissions.Contains(config.id);

    /// <summary>
    /// Compares the board's count with each need and stops at the first shortfall: needs of 2 and 3
    /// with counts of 2 and 1 give false. A mission that asks for nothing is complete at once.
    /// </summary>
    public static bool IsCollectFinish(MissionConfig config)
    {
        foreach (MergeTask.CollectItem need in config.item.collects)
        {
            if (MergeLogic.Instance!.GetAreaItemCount(need.mergeId) < need.count)
                return false;
        }
        return true;
    }

    public void AcceptMission(int missionId)
    {
        // A second call for a mission in progress ends here, so its id is not listed twice and its
        // order is not offered again.
        if (GetConfig(missionId) is not { } config || IsInProgress(config))
            return;
        m_archive.currentMissions.Add(missionId);
        Offer(config);
        ShuShuSDK.Track_side_quest(missionId, "accept");
        GameApp.Instance?.SaveSoon();
    }

    /// <summary>The player gives a mission up. Its order stays on the board until the next map comes.</summary>
    public void CancelMission(int missionId)
    {
        // Remove tells whether the player had the mission; if not, nothing is tracked or saved.
        if (!m_archive.currentMissions.Remove(missionId))
            return;
        ShuShuSDK.Track_side_quest(missionId, "abandon");
        GameApp.Instance?.SaveSoon();
    }

    /// <summary>
    /// Only records and tracks the end. It gives no reward and, unlike accepting and cancelling,
    /// asks for no save.
    /// </summary>
    public void FinishMission(int missionId)
    {
        m_archive.finishMissions.Add(missionId);
        m_archive.currentMissions.Remove(missionId);
        ShuShuSDK.Track_side_quest(missionId, "complete");
    }

    public void FinishMissionByTaskId(int taskId)
    {
        // An order that belongs to no mission has no config here, and is passed over.
        if (GetConfigByTaskId(taskId) is { } config)
            FinishMission(config.id);
    }

    /// <summary>The mission that has this order, or null.</summary>
    public MissionConfig? GetConfigByTaskId(int taskId) => m_config.missions.Values.FirstOrDefault(config => config.item.id == taskId);

    public static string GetRoleIcon(MissionConfig config) => "sideplot_" + config.role;
    public static string GetMissionName(MissionConfig config) => LocalizationManager.GetLocalizationStr(config.name);

    /// <summary>
    /// Ids missing from the table count for no map, neither here nor in HasMapMission, where a null
    /// map id equals no number.
    /// </summary>
    public bool HasOtherMapMission() => m_archive.currentMissions.Exists(mission => GetConfig(mission) is { } config && config.mapId != m_mapId);
    public bool HasMapMission(int mapId) => m_archive.currentMissions.Exists(mission => GetConfig(mission)?.mapId == mapId);
}
