/*
 * Simulates the player's rivals: creates them, adds the points that fell due since the last look,
 * and hands out places. UpdateRobot drives this: it replays each rival's due updates, may let one
 * leap towards the player, ranks all, and then sends a message. Each rival carries the time of his
 * next points, so nothing has to run between two calls. Places follow the points, but without
 * rounds whoever reaches the level's full score has his place fixed at once.
 */
using static Pebblewick.LocalRankingSettingData;
using static Pebblewick.LocalRankingUserData;

namespace Pebblewick;

/// <summary>How the others play. Their points are counted up when somebody looks, as if they had come one after another.</summary>
partial class LocalRankingManager
{
    /// <summary>Who leaps comes this near to the player.</summary>
    const float LeapFrom = .85f, LeapTo = .95f;

    List<RankingUser> CreateAllUser()
    {
        List<RankingUser> users = [new() { isSelf = true }];
        for (int id = 1; id < UserCount; id++)
        {
            var robot = new RankingUser { id = id, headFrame = SkinManager.Instance?.GetRandomFrameId() ?? 1, robotLevelId = GetValueByWeight(Level!.robotWeightList.weightDatas) };
            // The names taken so far are passed along for the choice of the next one, so each
            // robot must be added before the following one is introduced.
            Introduce(robot, FakeNameManager.GetFakeName(users.Select(static user => user.name)));
            RefreshRobotNextUpdateTime(robot, isFirst: true);
            users.Add(robot);
        }
        return users;
    }

    static void Introduce(RankingUser robot, string name) => (robot.name, robot.head) = (name, SkinManager.Instance?.GetRandomHeadId() ?? 1);

    /// <summary>Saves of older versions have the others without names, and with a picture that told who they were.</summary>
    void NameOldUsers()
    {
        foreach (RankingUser user in Users)
        {
            // The old picture is read for the name before Introduce overwrites it. An empty name
            // marks who still needs this, so named users are passed over on later calls.
            if (user is { isSelf: false, name: "" })
                Introduce(user, FakeNameManager.Get(user.head) ?? FakeNameManager.GetFakeName(Users.Select(static other => other.name)));
        }
    }

    public string GetUserName(RankingUser user) => user.isSelf ? LocalUser.Current.NickName.Trim() : user.name;
    public string GetUserHead(RankingUser user) => user.isSelf ? SkinManager.Instance!.GetHeadIcon() : SkinManager.Instance!.GetHeadIcon(user.head);

    public string GetUserHeadFrame(RankingUser user) => user.isSelf ? SkinManager.Instance!.GetFrameIcon() : SkinManager.Instance!.GetFrameIcon(user.headFrame);

    /// <summary>
    /// Draws a level in proportion to its weight by walking down the list. With weights 20, 30 and
    /// 50 a draw of 60 becomes 40, then 10, which is below 50, so the third is taken. The first
    /// level is the fallback when no weight matches.
    /// </summary>
    static int GetValueByWeight(List<WeightData> weights)
    {
        int at = Dice.Range(0, weights.Sum(static weight => weight.percent));
        foreach (WeightData weight in weights)
        {
            if (at < weight.percent)
                return weight.level;
            at -= weight.percent;
        }
        return weights[0].level;
    }

    static RobotConfig GetRobotConfig(int id)
    {
        if (Table.robots.Find(robot => robot.id == id) is { } config)
            return config;
        GameDebug.LogError(Tag, $"没有获取到机器人：{id}，使用第一个机器人");
        return Table.robots[0];
    }

    /// <summary>
    /// Draws when somebody gets his next points. Later ones are counted from the last ones, so that he keeps his pace while the game is closed.
    /// </summary>
    static void RefreshRobotNextUpdateTime(RankingUser robot, bool isFirst)
    {
        RobotConfig config = GetRobotConfig(robot.robotLevelId);
        // Later times build on the last due time, not on now. Due at 10:00 with an interval of 5
        // minutes and looked at 10:12, he gets points for 10:00, 10:05 and 10:10, and is next due
        // at 10:15.
        robot.nextUpdateTicks = isFirst
            ? GameApp.WaitTime.AddSeconds(Dice.Range(config.intervalFirstMin, config.intervalFirstMax + 1)).Ticks
            : robot.nextUpdateTicks + Dice.Range(config.intervalMin, config.intervalMax + 1) * TimeSpan.TicksPerMinute;
    }

    /// <summary>Brings the others to where they are by now, and all to their places.</summary>
    public void UpdateRobot()
    {
        if (!IsPlayed)
            return;
        // Points due after the end of a round must not count, however late somebody looks.
        long end = HasRounds ? Math.Min(Now, CurrentData.finishRoundTicks) : Now;
        bool allHaveBegun = true;
        foreach (RankingUser user in Users)
        {
            if (user.isSelf)
                continue;
            // Read before the catching up, so a robot who gets his first points in this call holds
            // back the leap until a later one.
            allHaveBegun &= user.updateTimes > 0;
            // Ends only because each update moves the due time on, which needs the intervalMin
            // above 0 that Validate demands.
            while (user.nextUpdateTicks < end && !user.hasFinished)
                UpdateRobotScore(user);
        }
        if (allHaveBegun)
            LetOneLeap();
        UpdateAllUserRank();
        MessageCenter.SendMessage(MessageName.ON_LOCALRANKING_CHANGE);
    }

    void UpdateRobotScore(RankingUser robot)
    {
        RobotConfig config = GetRobotConfig(robot.robotLevelId);
        int whole = GetCurrentLevelMaxScore(), before = robot.score;
        // The first points are a share of the level, rounded down: 15 percent of 250 gives 37.
        // Later ones are plain points from the table.
        robot.score += robot.updateTimes == 0
            ? Dice.Range(config.scoreFirstMin * whole / 100, config.scoreFirstMax * whole / 100 + 1)
            : Dice.Range(config.scoreMin, config.scoreMax + 1);
        robot.updateTimes++;
        RefreshRobotNextUpdateTime(robot, isFirst: false);
        FinishWithAllPoints(robot);
        if (GameApp.DevelopMode)
            GameDebug.Log(Tag, $"机器人加分：ID：{robot.id}, 名字：{GetUserName(robot)}, 等级：{robot.robotLevelId}, 之前分分数：{before}, 现在分数：{robot.score}");
    }

    /// <summary>
    /// Without rounds, cuts the score to the level's full points and fixes the place; with rounds,
    /// points may go on growing.
    /// </summary>
    void FinishWithAllPoints(RankingUser robot)
    {
        if (HasRounds || robot.score < GetCurrentLevelMaxScore())
            return;
        robot.score = GetCurrentLevelMaxScore();
        UpdateFinishUserRank(robot);
    }

    /// <summary>When the player is far ahead, somebody follows him.</summary>
    void LetOneLeap()
    {
        int own = GetSelf()?.score ?? 0;
        // With 1000 own points and a best rival at 800, 850 is above 800, so one may leap to
        // between 850 and 950. As even the best is below the lower bound, nobody loses points by
        // it.
        if (Table.closeRobotRush || UserCount == 1 || Now <= CurrentData.nextUpdate2Times
            || own * LeapFrom <= Users.Max(static user => user.isSelf ? 0 : user.score))
            return;
        RankingUser robot = Users.Where(static user => !user.isSelf).ElementAt(Dice.Range(0, UserCount - 1));
        robot.score = (int)Dice.Range(own * LeapFrom, own * LeapTo);
        FinishWithAllPoints(robot);
        CurrentData.nextUpdate2Times = GameApp.WaitTime.AddSeconds(Table.robotRushIntervalSec).Ticks;
    }

    /// <summary>Gives everybody his place. Who has finished keeps it. Of equal points those of the lower id count more.</summary>
    void UpdateAllUserRank()
    {
        Users.Sort(static (a, b) => a.score != b.score ? b.score.CompareTo(a.score) : a.id.CompareTo(b.id));
        for (int i = 0; i < Users.Count; i++)
        {
            if (!Users[i].hasFinished)
                Users[i].ranking = i + 1;
        }
        if (GameApp.DevelopMode)
            GameDebug.Log(Tag, "更新排名: " + string.Concat(Users.Select(static user => $"（id: {user.id}, 排名: {user.ranking}, 分数: {user.score}）")));
        // Without rounds the list goes back to the order of ids once places are written; with
        // rounds it stays sorted by points.
        if (!HasRounds)
            Users.Sort(static (a, b) => a.id.CompareTo(b.id));
    }

    void UpdateFinishUserRank(RankingUser user)
    {
        if (user.hasFinished)
            return;
        // Count before setting the flag, or the user would count himself: after two finishers the
        // next gets place 3.
        user.ranking = GetFinishUserCount() + 1;
        user.hasFinished = true;
    }

    int GetFinishUserCount() => Users.Count(static user => user.hasFinished);
}
