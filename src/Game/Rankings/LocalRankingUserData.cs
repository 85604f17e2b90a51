namespace Pebblewick;

/// <summary>How the player stands in one format. Its times are ticks of <see cref="GameApp.WaitTime"/>.</summary>
public sealed class LocalRankingUserData
{
    /// <summary>Rankings that were started so far.</summary>
    public int activeTimes;

    /// <summary>A ranking runs.</summary>
    public bool hasActive;

    public long finishTicks;

    /// <summary>The ranking that runs or ran last, and the day on which its time began. It doesn't begin twice.</summary>
    public string Identifier = "";

    public int startDay;

    /// <summary>The level, from 0 on.</summary>
    public int currentLevel;

    public List<RankingUser> rankingUsers = [];

    /// <summary>The player knows that the ranking has begun.</summary>
    public bool hasPopUpStart;

    /// <summary>All have introduced themselves on this level.</summary>
    public bool hasShowHeadAnim;

    /// <summary>The rules were shown once.</summary>
    public bool hasPopHelp;

    /// <summary>The end of the round, where rounds have a time; 0 while none runs.</summary>
    public long finishRoundTicks;

    /// <summary>From then on somebody may catch up in a leap.</summary>
    public long nextUpdate2Times;

    /// <summary>What the player chose on each level that he has won, where there is a choice.</summary>
    public List<int> clothes = [];

    /// <summary>Somebody who takes part in a level.</summary>
    public sealed class RankingUser
    {
        /// <summary>0 is the player.</summary>
        public int id;

        public bool isSelf;

        /// <summary>How he plays; see <see cref="LocalRankingSettingData.RobotConfig"/>.</summary>
        public int robotLevelId;

        /// <summary>The player's own is where he can change it, and so are his looks.</summary>
        public string name = "";

        public int head, headFrame;

        /// <summary>What the windows have shown.</summary>
        public int oldScore;

        public int score;

        /// <summary>The place, from 1 on.</summary>
        public int ranking;

        /// <summary>How often he has got points, and when he gets the next ones.</summary>
        public int updateTimes;

        public long nextUpdateTicks;

        /// <summary>He has all points of the level, and keeps his place.</summary>
        public bool hasFinished;
    }

    /// <summary>The ranking is over.</summary>
    public void Clear()
    {
        hasActive = hasPopUpStart = hasShowHeadAnim = false;
        currentLevel = 0;
        finishRoundTicks = nextUpdate2Times = 0;
        rankingUsers = [];
        clothes = [];
    }
}
