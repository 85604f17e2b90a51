namespace Pebblewick;

public sealed class MissionArchive_Collect
{
    /// <summary>The ids of the missions, in the order in which they were finished.</summary>
    public List<int> finishMissions = [];

    public MissionData? currentMission;

    public sealed class MissionData
    {
        /// <summary>0 is how none is stored.</summary>
        public int missionId;

        public int score;
    }
}
