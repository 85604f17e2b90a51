namespace Pebblewick;

/// <summary>The names of live events in the schedule. For some of them there is no event yet.</summary>
public static class ActivityIdentifier
{
    public const string
        DayChallenge = "A002", ExtraStar = "A007", WeekChallenge = "A008", MergeRace_1 = "A010", MergeRace_2 = "A011", BattlePass = "B001", HatLottery = "D001",
        TimeMerge = "E001", TimeMergeChallenge = "E002", MasterBuilder = "E003", JewelMiner = "E004", InfiniteReward = "F002", PiggyBank = "F005";
}
