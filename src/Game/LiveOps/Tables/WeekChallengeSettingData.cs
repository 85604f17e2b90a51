namespace Pebblewick;

/// <summary>What a week asks players to do, and what it gives for it.</summary>
public sealed class WeekChallengeSettingData : DataSetting<WeekChallengeSettingData>
{
    public enum ChallengeType { UseDiamond, GetStar, DoMerge, FinishTask }

    public int OpenLevel = 10;

    /// <summary>The factor on the stars that are asked for.</summary>
    public float GetStarRatio = 5;

    public WeekChallenge weekConfig = new();

    /// <summary>The challenges, one for each day of the week.</summary>
    public List<DayChallenge> dayConfig = [];

    public sealed class WeekChallenge
    {
        /// <summary>The gifts of the week by rising need.</summary>
        public List<WeekItem> weekRewards = [];
    }

    /// <summary>Comes for so many coins of the week.</summary>
    public sealed class WeekItem
    {
        /// <summary>Saves know it by this.</summary>
        public int id;

        public int needCount;
        public MergeRewards rewards = new();
    }

    public sealed class DayChallenge
    {
        public DayOfWeek dayOfWeek;

        /// <summary>The two ladders. The first is open as a whole; the second comes after it, step by step.</summary>
        public List<ChallengeItem> ladder1 = [], ladder2 = [];

        /// <summary>The reward for the first ladder.</summary>
        public MergeRewards dailyReward = new();

        /// <exception cref="InvalidDataException">A day can't be played like this.</exception>
        public void Check()
        {
            Require(ladder1.Count > 0 && ladder1.Concat(ladder2).All(static step => step.needCount > 0), $"{dayOfWeek} must ask for something.");
            MergeReward.Check(dailyReward.mergeRewards, $"The box of {dayOfWeek}");
            foreach (ChallengeItem step in ladder1.Concat(ladder2))
                MergeReward.Check(step.rewards.mergeRewards, $"A step of {dayOfWeek}");
        }
    }

    public sealed class ChallengeItem
    {
        public ChallengeType type;
        public int needCount;
        public MergeRewards rewards = new();

        /// <summary>Coins of the week that it brings.</summary>
        public int weekCoinCount;
    }

    public override void Validate()
    {
        Require(weekConfig.weekRewards.Count > 1, "The week needs some steps.");
        RequireRising(weekConfig.weekRewards.Select(static step => step.needCount), "The needs of the week");
        Require(weekConfig.weekRewards.DistinctBy(static step => step.id).Count() == weekConfig.weekRewards.Count, "Two steps of the week have one id.");
        foreach (WeekItem step in weekConfig.weekRewards)
            MergeReward.Check(step.rewards.mergeRewards, $"Step {step.id} of the week");
        dayConfig.ForEach(static day => day.Check());
    }
}
