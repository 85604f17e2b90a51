namespace Pebblewick;

/// <summary>Missions that are orders on the board. There are none yet.</summary>
public sealed class MissionManager_Task
{
    public void FinishMissionByTaskId(int taskId) { }
}
