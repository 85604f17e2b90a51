namespace Pebblewick;

partial class WeekChallengeManager
{
    public sealed class DayData
    {
        /// <summary>See <see cref="GameApp.Today"/>.</summary>
        public int day;

        /// <summary>Steps of the current ladder that are done, by their places.</summary>
        public List<int> finishIndex = [];

        // All of the day, whatever was asked for.

        public int diamondCount, mergeCount, starCount, taskCount;

        public bool isFirstLadder = true;

        /// <summary>The player has the box of the first ladder.</summary>
        public bool collecedReward;

        /// <summary>The factor on the stars that are asked for today.</summary>
        public float difficultyTime;
    }

    public sealed class WeekData
    {
        /// <summary>The day on which it began.</summary>
        public int monday;

        public int weekCoin;

        /// <summary>The ids of the gifts that came.</summary>
        public List<int> collectedReward = [];
    }

    /// <summary>A step that is done, for those who show it: more may have happened since.</summary>
    /// <param name="Need">What it asked for.</param>
    /// <param name="Week">Null when the week has no gift left.</param>
    public sealed record DoneStep(WeekChallengeSettingData.ChallengeItem Step, int Need, WeekSpan? Week);

    /// <summary>The way from one gift of the week to the next, in coins.</summary>
    /// <param name="Before">Without those of the step.</param>
    /// <param name="IsReached">The player has the gift now.</param>
    public sealed record WeekSpan(WeekChallengeSettingData.WeekItem Gift, int Before, int After, int Length, bool IsReached);
}
