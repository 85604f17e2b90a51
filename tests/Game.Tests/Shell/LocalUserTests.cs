/*
 * Checks the player's balances, levels and experience, and what a login does with saves of older
 * builds. Some tests work on LocalUser directly with small tables of their own, others start a
 * test board or log in to the whole game. State is prepared in DB before the load or login that
 * reads it, and results are checked both on the user and in DB.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class LocalUserTests
{
    [Fact]
    public void A_new_player_gets_the_first_balances_once_and_keeps_what_is_left() => Fresh.Game(static game =>
    {
        var table = new MergeAppSettingData { DefaultDiamond = 50, DefaultStar = 2 };
        table.SetInstance(table);
        var maps = new GameMapSettingData { activeMaps = [3, 1] };
        maps.SetInstance(maps);
        LocalUser user = LocalUser.Current;
        user.LoadUserDatas();
        Assert.Equal((50, 2), (user.Diamond, user.Star));
        string name = user.NickName;
        Assert.StartsWith("Player_", name);
        // The first map in the list is taken, not the lowest number.
        Assert.Equal(3, user.LastViewMapId);

        // Of 50 diamonds, 51 and -1 are refused, 0 is accepted and changes nothing, and 50 empties
        // the balance exactly.
        Assert.False(user.UseDiamond(51, "x"));
        Assert.False(user.UseDiamond(-1, "x"));
        Assert.True(user.UseDiamond(0, "x"));
        Assert.True(user.UseDiamond(50, "x"));
        Assert.False(user.UseTileCoin(-5, "x"));
        user.AddDiamond(3, "Ads:Gift");
        // A negative gift is ignored: 50 - 50 + 3 leaves 3, and the second load has to return that
        // instead of giving the first 50 again.
        user.AddDiamond(-3, "x");
        user.LoadUserDatas();
        Assert.Equal((name, 3), (user.NickName, user.Diamond));
        // The starting 50 count as free and the 3 with the reason "Ads:Gift" as coming from ads.
        // Refused uses add nothing to the cost.
        Assert.Equal((3, 50, 50), (DB.GetInt("TotalGetAdsDiamond"), DB.GetInt("TotalGetFreeDiamond"), DB.GetInt("TotalCostDiamond")));
    });

    [Fact]
    public void A_save_without_a_level_is_played_on_at_the_first() => Fresh.Game(static game =>
    {
        DB.SetInt("MergeLevel", 0);
        game.Login();
        game.EnterVillage();
        Assert.Equal(1, LocalUser.Current.MergeLevel);
    });

    [Fact]
    public void Much_experience_raises_several_levels_and_keeps_the_rest() => Fresh.Game(static game =>
    {
        TestBoard.Start();
        LocalUser user = LocalUser.Current;
        var levels = new List<int>();
        // Notes the level at the moment of each message, so one large gift has to announce levels
        // 2, 3 and 4 one by one, each already in force.
        MessageCenter.AddListener(MessageName.ON_LEVEL_CHANGE, () => levels.Add(user.MergeLevel));
        int need = MergeLevelManager.Instance!.GetLevelExp(1) + MergeLevelManager.Instance.GetLevelExp(2) + MergeLevelManager.Instance.GetLevelExp(3);
        // One more than levels 1 to 3 need together, which ends at level 4 with 1 left, while the
        // total still counts from the start.
        user.AddMergeExp(need + 1, "x", refresh: true);
        Assert.Equal([2, 3, 4], levels);
        Assert.Equal((1, need + 1), (user.MergeExp, user.GetCurrentLevelTotalExp()));
        Assert.Equal(4, DB.GetInt("MergeLevel"));
    });

    [Fact]
    public void Each_tenth_of_a_long_level_is_logged_once() => Fresh.Game(static game =>
    {
        TestBoard.Start();
        // The steps are read back from the log, so logging has to be on.
        GameDebug.CloseLog = false;
        LocalUser user = LocalUser.Current;
        // The rows build on one another. Level 8 goes to 32 percent and logs tenths 3, 2, 1; then
        // to 36, which passes none; then to 53, which logs 5 and 4. Level 7 logs nothing even at
        // 50 percent.
        foreach ((int level, int percent, string steps) in (ReadOnlySpan<(int, int, string)>)[(7, 50, ""), (8, 32, "3 2 1"), (8, 4, ""), (8, 17, "5 4")])
        {
            user.MergeLevel = level;
            if (level == 7)
                user.AddMergeExp(-user.MergeExp, "x", refresh: false);
            int before = Steps().Length;
            // Rounds up, so that a tenth is not missed by a fraction: 32 percent of 210 is 67.2
            // and becomes 68.
            user.AddMergeExp((MergeLevelManager.Instance!.GetLevelExp(level) * percent + 99) / 100, "x", refresh: false);
            // The percentage stands on both sides only to show in a failure which row it was.
            Assert.Equal((percent, steps), (percent, string.Join(' ', Steps()[before..])));
            if (level == 7)
                user.AddMergeExp(-user.MergeExp, "x", refresh: false);
        }

        // Takes the last character of each line as the step, so it can tell single digits only.
        // Lines pile up over the rows, hence the slice from before.
        string[] Steps() => [.. game.Platform.Lines(Engine.LogLevel.Info).Where(static line => line.Contains("level_expStep")).Select(static line => line[^1..])];
    });

    [Theory]
    [InlineData(29_999, false, true)]
    [InlineData(40_000, false, false)]
    [InlineData(40_001, true, false)]
    public void What_older_builds_kept_goes_or_stays_by_their_number(int lastBuild, bool keepsTasks, bool isCounted) => Fresh.Game((lastBuild, keepsTasks, isCounted), static (game, it) =>
    {
        foreach ((string key, int value) in (ReadOnlySpan<(string, int)>)[("GameInstalled", 1), ("ClientVersion", it.lastBuild), ("SpContainerTaskData", 1)])
            DB.SetInt(key, value);
        game.SetBuild(50_000);
        // A blank name counts as no choice, so the map music falls back to "sound_inmap" below.
        DB.SetString("CurrentMapMusic", " ");
        DB.Save();
        game.Login();
        Assert.Equal((it.keepsTasks, it.isCounted, "sound_inmap"), (DB.HasKey("SpContainerTaskData"), DB.HasKey("LT"), LocalUser.MapMusic));
        LocalUser.MapMusic = "sound_jigsaw";
        Assert.Equal("sound_jigsaw", LocalUser.MapMusic);
    });
}
