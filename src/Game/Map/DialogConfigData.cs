namespace Pebblewick;

/// <summary>What people say on a map. Each map has its own.</summary>
public sealed partial class DialogConfigData
{
    /// <summary>The side from which somebody speaks.</summary>
    public enum HeadAnchor : byte { Left, Right }

    public enum TriggerType : byte { UpgradeBuilding, UnlockBuilding, UnlockZone, EnterMap, Ftue, AcceptMission, FinishMission }

    public List<RoleItem> roleItems = [];

    /// <summary>The dialogs of buildings, by the id of the building.</summary>
    public SerializableDictionary<int, DialogGroup> buildingGroups = [];

    /// <summary>What one sees behind people who talk.</summary>
    [Names("sprite")] public string backdrop = "";

    public DialogBeginData beginData = new();
    public DialogFinishData finishData = new();

    /// <summary>The dialogs of missions, by the id of the mission.</summary>
    public SerializableDictionary<int, DialogGroup> missionGroups = [];

    public sealed class RoleItem
    {
        public string name = "";

        /// <summary>The frame around the portrait.</summary>
        public int frameId;
    }

    /// <summary>Something that is said, by one person after another.</summary>
    public sealed class DialogData
    {
        public TriggerItem trigger = new();
        public List<DialogItem> contents = [];
    }

    public sealed class DialogItem
    {
        [Names("speaker")] public string role = "";
        public HeadAnchor anchor;
        [Names("key")] public string content = "";
    }

    /// <summary>The three pictures with which the story of the map begins. Below each stands a text of its name: "Story_begin_square_1".</summary>
    public sealed class DialogBeginData
    {
        [Names("sprite")] public string image1 = "", image2 = "", image3 = "";
    }

    /// <summary>The end of the story. Without a picture there is none.</summary>
    public sealed class DialogFinishData
    {
        [Names("sprite")] public string finishImg = "";

        [Names("key")] public List<string> finishTexts = [];
    }

    public DialogGroup? GetBuildingGroup(int buildingId) => buildingGroups.GetValueOrDefault(buildingId);
    public DialogGroup? GetMissionGroup(int missionId) => missionGroups.GetValueOrDefault(missionId);

    /// <param name="head">The name of the role.</param>
    public int GetRoleFrameId(string head) => roleItems.Find(role => role.name == head)?.frameId ?? 1;
}
