namespace Pebblewick;

/// <summary>Missions for which items drop on the board. There are none yet.</summary>
public sealed class MissionManager_Collect
{
    /// <summary>Whether a player has one now.</summary>
    public bool HasCurrentMission() => false;

    /// <summary>The item that drops for it.</summary>
    public int GetMissionTarget() => -1;

    /// <summary>Whether a merge of an item of this value drops one.</summary>
    public bool NeedGenMissionItem(int itemValue) => false;

    public void AddMissionScore(int score) { }
}
