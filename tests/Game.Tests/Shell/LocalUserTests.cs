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
        Assert.Equal(3, user.LastViewMapId);

        Assert.False(user.UseDiamond(51, "x"));
        Assert.False(user.UseDiamond(-1, "x"));
        Assert.True(user.UseDiamond(0, "x"));
        Assert.True(user.UseDiamond(50, "x"));
        Assert.False(user.UseTileCoin(-5, "x"));
        user.AddDiamond(3, "Ads:Gift");
        user.AddDiamond(-3, "x");
        user.LoadUserDatas();
        Assert.Equal((name, 3), (user.NickName, user.Diamond));
        Assert.Equal((3, 50, 50), (DB.GetInt("TotalGetAdsDiamond"), DB.GetInt("TotalGetFreeDiamond"), DB.GetInt("TotalCostDiamond")));
    });

    [Fact]
    public void Much_experience_raises_several_levels_and_keeps_the_rest() => Fresh.Game(static game =>
    {
        TestBoard.Start();
        LocalUser user = LocalUser.Current;
        var levels = new List<int>();
        MessageCenter.AddListener(MessageName.ON_LEVEL_CHANGE, () => levels.Add(user.MergeLevel));
        int need = MergeLevelManager.Instance!.GetLevelExp(1) + MergeLevelManager.Instance.GetLevelExp(2) + MergeLevelManager.Instance.GetLevelExp(3);
        user.AddMergeExp(need + 1, "x", refresh: true);
        Assert.Equal([2, 3, 4], levels);
        Assert.Equal((1, need + 1), (user.MergeExp, user.GetCurrentLevelTotalExp()));
        Assert.Equal(4, DB.GetInt("MergeLevel"));
    });
}
