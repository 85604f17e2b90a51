/*
 * A/B tests are published as settings, and Init then gives the player a group in each test that is
 * in use. User tests keep their group in the save under NewUserTestDic, so it survives a new Init;
 * Func tests are listed apart and not written there. A test can also be decided, which puts
 * everybody into one group and forbids changes. The last test follows the group into the energy
 * table, where it selects the level and with it the interval.
 */
using Pebblewick.TestHost;
using static Pebblewick.ABTestManager;

namespace Pebblewick.Tests.Shell;

public class ABTestManagerTests
{
    static void Publish(params List<ABTestItem> tests) => TestBoard.Publish(new ABTestSettingData { ABTests = tests });

    /// <summary>
    /// Marked as used on Android, as a test without that mark is dropped by Init.
    /// </summary>
    static T Test<T>(string name, TestType type = TestType.User) where T : ABTestItem, new() => new() { TestName = name, TestType = type, IsUsingInAndroid = true };

    [Fact]
    public void A_player_stays_in_a_group_until_the_test_is_decided_or_over() => Fresh.Game(static game =>
    {
        ABTestItem colour = Test<ABTestItem>("Colour"), price = Test<ABTestItem>("Price", TestType.Func);
        // With 1000 groups a new draw would hardly ever hit the same one, so equal groups show
        // that the first was kept.
        colour.GroupCount = 1000;
        Publish(colour, price);
        Init();
        int group = GetABTestGroup("Colour");
        Init();
        // Shrinking the test to one group must not move a player who is already in it, even if his
        // number now lies outside.
        colour.GroupCount = 1;
        Init();
        Assert.Equal(group, GetABTestGroup("Colour"));
        Assert.Equal(["Colour", "Price"], GetUserTestList().Concat(GetFuncTestList()));
        Assert.Equal($$"""{"keys":["Colour"],"values":[{{group}}]}""", DB.GetString("NewUserTestDic"));

        // Once decided, the given group wins over the stored one and is not held against
        // GroupCount: 1234 counts although there is 1 group.
        colour.androidSetting = new() { IsAllUseOneGroup = true, AllUseGroup = 1234 };
        Init();
        Assert.Equal(1234, GetABTestGroup("Colour"));
        Assert.False(SetABTestGroup("Colour", 0));
        Assert.Contains("ABTest已应用，不能再改变分组", Assert.Single(game.ErrorLines));

        // A test no longer in use leaves the list, and its stored group goes with it.
        colour.IsUsingInAndroid = false;
        Init();
        Assert.Empty(GetUserTestList());
        Assert.Equal("""{"keys":[],"values":[]}""", DB.GetString("NewUserTestDic"));
    });

    [Fact]
    public void Developers_can_put_a_player_into_a_group_that_exists() => Fresh.Game(static game =>
    {
        Publish(Test<ABTestItem>("User"), Test<ABTestItem>("Func", TestType.Func));
        // Before Init the player has no group in a user test that could be changed, while a Func
        // test can be set already.
        Assert.False(SetABTestGroup("User", 1));
        Assert.True(SetABTestGroup("Func", 1));
        Init();
        // The groups are 0 and 1, so this is the one the player is not in. Setting the group he
        // already has returns false, as nothing changes.
        int other = 1 - GetABTestGroup("User");
        Assert.False(SetABTestGroup("User", 1 - other));
        Assert.True(SetABTestGroup("User", other));
        Assert.Equal((other, 1), (GetABTestGroup("User"), GetABTestGroup("Func")));
        // Just below and just above the two groups that exist.
        foreach (int missing in (int[])[-1, 2])
            Assert.False(SetABTestGroup("Func", missing) || SetABTestGroup("User", missing));
        Assert.False(SetABTestGroup("Nobody", 0));
    });

    [Fact]
    public void The_group_decides_how_fast_energy_comes_back() => Fresh.Game(static game =>
    {
        TestBoard.Publish(new HeartConfig());
        ABTest_EnergyLevel test = Test<ABTest_EnergyLevel>("Energy");
        (test.levelA, test.levelB) = (7, 8);
        Publish(Test<ABTestItem>("Other"), test);
        static EnergyABTestConfig Table() => new() { energyLevels = [new() { id = 7, energyInterval = 70 }, new() { id = 8, energyInterval = 80 }] };

        // Group 0 takes levelA, here 7 with 70; groups 1 and 2 take levelB, here 8 with 80.
        foreach ((int group, int interval) in (ReadOnlySpan<(int, int)>)[(0, 70), (1, 80), (2, 80)])
        {
            test.androidSetting = new() { IsAllUseOneGroup = true, AllUseGroup = group };
            Assert.Equal(interval, Table().GetEnergyInterval());
        }
        test.androidSetting.FirstVersion = 1;   // this player came before
        // A player who is not part of the test gets the ordinary 90 and no item, without an error.
        Assert.Equal((90, null), (Table().GetEnergyInterval(), Table().GetEnergyItem()));
        Assert.Empty(game.ErrorLines);
        (test.androidSetting.FirstVersion, test.levelB) = (0, 9);
        // The loop has left group 2, so levelB counts, and the table has no row 9. The interval
        // falls back to 90 and one error names the missing level.
        Assert.Equal(90, Table().GetEnergyInterval());
        Assert.EndsWith("找不到对应的能量档位配置:9", Assert.Single(game.ErrorLines));
    });
}
