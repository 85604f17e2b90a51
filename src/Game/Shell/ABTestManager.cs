using System.Diagnostics.CodeAnalysis;

namespace Pebblewick;

/// <summary>Puts the player into a group of each test, for as long as the game is installed.</summary>
public static partial class ABTestManager
{
    /// <summary>Both work alike, and are stored and reported apart.</summary>
    public enum TestType { User, Func }

    static readonly Groups
        s_users = new("NewUserTestDic", ShuShuSDK.SetUser_ab_user),
        s_functions = new("NewFuncTestDic", ShuShuSDK.SetUser_ab_func);

    /// <summary>Once a run, when the tables and the save are there.</summary>
    public static void Init()
    {
        s_users.Keep(IsOn);
        s_functions.Keep(IsOn);
        foreach (ABTestItem test in ABTestSettingData.Instance.ABTests.Where(static test => test.IsUsingInAndroid))
        {
            test.Init();
            TryCreateABTestGroup(test);
        }
    }

    static bool IsOn(string testName) => ABTestSettingData.Instance.ABTests.Exists(test => test.TestName == testName && test.IsUsingInAndroid);

    /// <summary>The player's group, drawn when there is none yet. It is 0 for who takes no part, too.</summary>
    public static int TryCreateABTestGroup(ABTestItem? test)
    {
        if (!TakesPart(test) || GroupsOf(test) is not { } groups)
            return 0;
        if (test.androidSetting.IsAllUseOneGroup)
            groups.Set(test.TestName, test.androidSetting.AllUseGroup);
        else if (!groups.Has(test.TestName))
            groups.Set(test.TestName, Dice.Range(0, test.GroupCount));
        return groups.Get(test.TestName);
    }

    static bool TakesPart([NotNullWhen(true)] ABTestItem? test) =>
        test is { IsUsingInAndroid: true } && GameApp.InstallVersionNum >= test.androidSetting.FirstVersion && test.IsABTestUser();

    static Groups? GroupsOf(ABTestItem? test) => test?.TestType switch
    {
        TestType.User => s_users,
        TestType.Func => s_functions,
        _ => null,
    };

    // By the class of the test.

    public static T? GetConfig<T>() where T : ABTestItem => ABTestSettingData.Instance.ABTests.OfType<T>().FirstOrDefault();
    public static bool IsABTesting<T>() where T : ABTestItem => TakesPart(GetConfig<T>());
    public static int GetABTestGroup<T>() where T : ABTestItem => TryCreateABTestGroup(GetConfig<T>());

    // By its name, for developers. These draw nothing.

    public static ABTestItem? GetConfig(string testName) => ABTestSettingData.Instance.ABTests.Find(test => test.TestName == testName);
    public static int GetABTestGroup(string testName) => GroupsOf(GetConfig(testName))?.Get(testName) ?? 0;
    public static List<string> GetUserTestList() => s_users.Names;
    public static List<string> GetFuncTestList() => s_functions.Names;

    /// <summary>Puts the player into another group. Into a test of users nobody comes this way.</summary>
    /// <returns>False when that can't be, or a player of a test of users is in it already.</returns>
    public static bool SetABTestGroup(string testName, int group)
    {
        if (GetConfig(testName) is not { } test || GroupsOf(test) is not { } groups)
            return false;
        if (test.androidSetting.IsAllUseOneGroup)
        {
            GameDebug.LogError("ABTestManager", "ABTest已应用，不能再改变分组");
            return false;
        }
        if (group < 0 || group >= test.GroupCount || test.TestType == TestType.User && (!groups.Has(testName) || groups.Get(testName) == group))
            return false;
        groups.Set(testName, group);
        return true;
    }
}
