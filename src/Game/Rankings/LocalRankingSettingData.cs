namespace Pebblewick;

/// <summary>The rankings in which players race with the people of the village.</summary>
public sealed class LocalRankingSettingData : DataSetting<LocalRankingSettingData>
{
    public List<RankingSkinConfig> rankingSkins = [];

    /// <summary>The others don't catch up in leaps.</summary>
    public bool closeRobotRush;

    /// <summary>Seconds between two leaps.</summary>
    public int robotRushIntervalSec = 300;

    public List<RobotConfig> robots = [];

    /// <summary>Once within so much energy there are points, from the least to the most.</summary>
    public int useEnergy, minEnergyScore, maxEnergyScore;

    /// <summary>Points of a marked order.</summary>
    public int taskScore = 100;

    /// <summary>A ranking that comes each week.</summary>
    public sealed class RankingSkinConfig
    {
        public string name = "";

        /// <summary>What brings points.</summary>
        public RankingScore.ESorceType scoreType;

        public AllLocalRankingManager.EActivityType activityType;

        /// <summary>Saves, texts and pictures name it so; the name of its kind is a part of it.</summary>
        public string id = "";

        public int openLevel;
        public DayOfWeek openDayOfWeek;

        /// <summary>Hours that it lasts, and before its end from which nobody joins.</summary>
        public int duration, openThreshold;

        public RankingTypeConfig rankingType = new();
    }

    public sealed class RankingTypeConfig
    {
        public int levelCount;
        public List<LevelConfig> levelConfigs = [];
    }

    public sealed class LevelConfig
    {
        /// <summary>Points that end it.</summary>
        public int score;

        /// <summary>Minutes of a round, where rounds have a time.</summary>
        public int durationMin;

        public WeightListData robotWeightList = new();

        /// <summary>The rewards from the first place on.</summary>
        public List<MergeRewards> rewardList = [];
    }

    public sealed class WeightListData
    {
        public List<WeightData> weightDatas = [];
    }

    /// <summary>How often somebody plays like this.</summary>
    public sealed class WeightData
    {
        /// <summary>The id of a <see cref="RobotConfig"/>.</summary>
        public int level;

        public int percent;
    }

    /// <summary>How somebody plays.</summary>
    public sealed class RobotConfig
    {
        public int id;

        /// <summary>A name for authors.</summary>
        public string name = "";

        /// <summary>Seconds until the first points, and how many they are in percent of the level.</summary>
        public int intervalFirstMin = 30, intervalFirstMax = 30, scoreFirstMin, scoreFirstMax;

        /// <summary>Minutes until further ones, and how many they are.</summary>
        public int intervalMin, intervalMax, scoreMin, scoreMax;
    }

    public override void Validate()
    {
        Require(minEnergyScore <= maxEnergyScore, "The most points for energy are less than the least.");
        Require(useEnergy > 0, "No energy brings points.");
        HashSet<int> players = [.. robots.Select(static robot => robot.id)];
        Require(robots.TrueForAll(static robot => robot.intervalMin > 0 && robot.scoreMin > 0), "Somebody never gets on.");
        Require(players.Count == robots.Count, "Two players have one id.");
        foreach (RankingSkinConfig ranking in rankingSkins)
        {
            RankingTypeConfig levels = ranking.rankingType;
            Require(ranking.id.Contains(ranking.activityType.ToString()), $"The id of {ranking.name} must hold {ranking.activityType}.");
            Require(levels.levelCount > 0 && levels.levelCount <= levels.levelConfigs.Count, $"{ranking.id} lacks levels.");
            Require(levels.levelConfigs.TrueForAll(static level => level.score > 0), $"{ranking.id} has a level without points.");
            Require(levels.levelConfigs.TrueForAll(static level => level.rewardList.Count > 0), $"{ranking.id} has a level that brings nothing.");
            foreach (MergeRewards rewards in levels.levelConfigs.SelectMany(static level => level.rewardList))
                MergeReward.Check(rewards.mergeRewards, $"A place of {ranking.id}");
            bool hasOthers = ranking.activityType >= AllLocalRankingManager.EActivityType.B1, hasRounds = ranking.activityType == AllLocalRankingManager.EActivityType.B3;
            Require(levels.levelConfigs.TrueForAll(level => !hasOthers || level.robotWeightList.weightDatas.Sum(static weight => weight.percent) > 0), $"{ranking.id} has a level without others.");
            Require(levels.levelConfigs.TrueForAll(level => !hasRounds || level.durationMin > 0), $"{ranking.id} has a round without time.");
            Require(levels.levelConfigs.SelectMany(static level => level.robotWeightList.weightDatas).All(weight => players.Contains(weight.level)), $"{ranking.id} names a player who isn't there.");
        }
    }
}
