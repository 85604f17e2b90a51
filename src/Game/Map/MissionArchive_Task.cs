namespace Pebblewick;

public sealed class MissionArchive_Task
{
    /// <summary>The ids of the missions, in the order in which they were finished and accepted.</summary>
    public List<int> finishMissions = [], currentMissions = [];
}
