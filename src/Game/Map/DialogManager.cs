using static Pebblewick.DialogConfigData;

namespace Pebblewick;

/// <summary>The story of a map in short dialogs: what happened makes people speak, once, and what they said can be heard again.</summary>
public sealed class DialogManager
{
    const string Tag = nameof(DialogManager), KEY_DIALOG_CONFIG = "DialogConfigData_";
    const string KEY_FINISHED_BUILDING_GROUP = "Key_BuildingDialogGroup_", KEY_FINISHED_MISSION_GROUP = "Key_MissionDialogGroup_";

    /// <summary>The building whose group also greets the player.</summary>
    const int WelcomeGroup = 1;

    int m_mapId;
    DialogConfigData m_configData = new();

    /// <summary>The last entry of each group that was shown.</summary>
    SerializableDictionary<int, int> m_finishedBuildingGroup = [], m_finishedMissionGroup = [];

    public DialogManager() => Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：DialogManager");

    public static DialogManager? Instance { get; private set; }

    public void LoadData(int mapId)
    {
        m_mapId = mapId;
        m_configData = ConfigLoader.Load<DialogConfigData>(KEY_DIALOG_CONFIG + mapId, Tag, $"没有找到对话配置数据，请在编辑器配置对话数据！，地图Id:{mapId}") ?? new();
        m_finishedBuildingGroup = ArchiveLoader.Load<SerializableDictionary<int, int>>(KEY_FINISHED_BUILDING_GROUP + mapId);
        m_finishedMissionGroup = ArchiveLoader.Load<SerializableDictionary<int, int>>(KEY_FINISHED_MISSION_GROUP + mapId);
    }

    static string BundleOf(int mapId) => $"mapdialog/map{mapId}";

    /// <summary>Lets the map bring the pictures with which its story begins and ends.</summary>
    public static void PrepareLoadRoom(State map, int mapId)
    {
        if (ModuleSwitch.Instance.Dialog.IsActive() && BundleStructure.Find(BundleOf(mapId)) != null)
            map.SubscribeBundle(BundleOf(mapId), autoLoadAtlas: true);
    }

    public static void PrepareUnLoadRoom(State map, int mapId) => map.UnLoadSubscribeBundle(BundleOf(mapId), unSubscribe: true);

    /// <summary>Nobody has welcomed the player to this map yet, and he has built nothing there.</summary>
    public bool IsNewHere => GetBuildingGroupFinishIndex(WelcomeGroup) < 0 && GameMapLogic.Instance?.buildingManager.GetBuildingCount() == 0;

    /// <summary>The picture behind people who talk.</summary>
    public string Backdrop => m_configData.backdrop;

    public void SaveUserData()
    {
        if (m_mapId == 0)
            return;   // no map was open yet
        ArchiveLoader.Save(KEY_FINISHED_BUILDING_GROUP + m_mapId, m_finishedBuildingGroup);
        ArchiveLoader.Save(KEY_FINISHED_MISSION_GROUP + m_mapId, m_finishedMissionGroup);
    }

    /// <summary>-1 when nothing was said yet.</summary>
    public int GetBuildingGroupFinishIndex(int groupId) => m_finishedBuildingGroup.GetValueOrDefault(groupId, -1);

    public int GetMissionGroupFinishIndex(int groupId) => m_finishedMissionGroup.GetValueOrDefault(groupId, -1);

    /// <summary>Whether there is something to hear again.</summary>
    public bool HasBuildingDialog(int buildingId) => GetBuildingGroupFinishIndex(buildingId) >= 0;

    public bool HasMissionDialog(int missionId) => GetMissionGroupFinishIndex(missionId) >= 0;

    public void ShowBuildingDialog(int buildingId) => Repeat(m_configData.GetBuildingGroup(buildingId), GetBuildingGroupFinishIndex(buildingId));

    /// <summary>Shows also what is still to come, for developers.</summary>
    public void ShowWholeBuildingDialog(int buildingId) =>
        Repeat(m_configData.GetBuildingGroup(buildingId), (m_configData.GetBuildingGroup(buildingId)?.datas.Count ?? 0) - 1);

    public void ShowMissionDialog(int missionId)
    {
        if (m_configData.GetMissionGroup(missionId) is not { } group || !HasMissionDialog(missionId))
            return;
        if (GameMapLogic.Instance?.missionTask.IsFinish(missionId) == true)
            m_finishedMissionGroup[missionId] = group.datas.Count - 1;
        Repeat(group, GetMissionGroupFinishIndex(missionId));
    }

    static void Repeat(DialogGroup? group, int last)
    {
        if (group != null && last >= 0)
            Windows.Get<UIDialog>().ShowDialog(group, last, UIWindowManager.WindowMode.Pop, showAll: true, null);
    }

    /// <summary>For a lesson: shows one entry of a building's group.</summary>
    public void ShowFtueDialog(int groupId, int index, Action onComplete)
    {
        if (m_configData.GetBuildingGroup(groupId) is not { } group)
        {
            onComplete();
            return;
        }
        Windows.Get<UIDialog>().ShowDialog(group, index, UIWindowManager.WindowMode.Pop, showAll: false, () =>
        {
            onComplete();
            m_finishedBuildingGroup[groupId] = index;
        });
    }

    bool HasPictures => GameBundleManager.HasLoaded(BundleOf(m_mapId));

    /// <summary>Shows the pictures with which the story begins. Without them there is nothing to show.</summary>
    public void ShowBeginStory(Action onComplete)
    {
        if (HasPictures)
            Windows.Get<UIDialog>().ShowBeginStory(m_configData.beginData, onComplete);
        else
            onComplete();
    }

    /// <param name="onComplete">Called in any case.</param>
    public void TriggerOnEnterMap(Action? onComplete) =>
        Trigger(m_configData.GetBuildingGroup(WelcomeGroup), m_finishedBuildingGroup, TriggerType.EnterMap, null, onComplete);

    /// <param name="buildingLevel">The one that it has now.</param>
    public void TriggerOnBuildingUpgrade(int buildingId, int buildingLevel) =>
        Trigger(m_configData.GetBuildingGroup(buildingId), m_finishedBuildingGroup, TriggerType.UpgradeBuilding, AtLevel(buildingId, buildingLevel), null);

    static TriggerItem AtLevel(int buildingId, int level) => new() { type = TriggerType.UpgradeBuilding, buildingId = buildingId, buildingLevel = level };

    /// <summary>Lets people say what they had no time for when the game was closed after a step. When all is said, a map that has opened meanwhile comes.</summary>
    public void TriggerMissed()
    {
        foreach (MapItem_Building building in GameMapLogic.Instance!.mapView.GetBuildingItems())
        {
            int id = building.GetId(), level = building.GetLevel();
            if (!building.HasBegun || m_configData.GetBuildingGroup(id) is not { } group
                || group.FindIndexByTrigger(TriggerType.UpgradeBuilding, AtLevel(id, level)) != group.FindNext(GetBuildingGroupFinishIndex(id)))
                continue;
            TriggerOnBuildingUpgrade(id, level);
            return;
        }
        UIDialog.GoToNewMap();
    }

    public void TriggerOnAcceptMission(int missionId) => Trigger(m_configData.GetMissionGroup(missionId), m_finishedMissionGroup, TriggerType.AcceptMission, null, null);
    public void TriggerOnFinishMission(int missionId) => Trigger(m_configData.GetMissionGroup(missionId), m_finishedMissionGroup, TriggerType.FinishMission, null, null);

    void Trigger(DialogGroup? group, SerializableDictionary<int, int> finished, TriggerType type, TriggerItem? item, Action? onComplete)
    {
        int index = group?.FindIndexByTrigger(type, item) ?? -1;
        if (group == null || index <= finished.GetValueOrDefault(group.groupId, -1))
        {
            onComplete?.Invoke();
            return;
        }
        Windows.Get<UIDialog>().ShowDialog(group, index, UIWindowManager.WindowMode.Pop, showAll: false, () =>
        {
            // The last building of a map ends its story, and the player has seen both or neither.
            if (type != TriggerType.UpgradeBuilding || GameMapLogic.Instance?.buildingManager.IsFinishAllBuildings() != true)
                Complete();
            else if (HasPictures && GetMapFinishData() is { } finish)
                Windows.Get<UIDialog>().ShowFinishImage(finish, Complete);
            else
            {
                Complete();
                UIDialog.GoToNewMap();
            }
        });

        void Complete()
        {
            finished[group.groupId] = index;
            GameApp.Instance?.SaveSoon();
            onComplete?.Invoke();
        }
    }

    /// <summary>Null for a map whose story has no end of its own.</summary>
    public DialogFinishData? GetMapFinishData() => m_configData.finishData.finishImg.Length > 0 ? m_configData.finishData : null;
}
