/*
 * Gathers what is told of the player, as named properties. UserSet puts each into one shared
 * dictionary, where a later value replaces an earlier one of the same name, and UserSetCommit
 * sends them together at the next Update. OnLogin fills in the whole picture at the end of Init,
 * and the public setters renew single values.
 */
namespace Pebblewick;

/// <summary>What is told of the player, besides events.</summary>
partial class ShuShuSDK
{
    /// <summary>Counts over the player's life: how they are told, and their keys in the save.</summary>
    static readonly (string Property, string Key)[] s_totals =
    [
        ("total_cost_diamond", "TotalCostDiamond"), ("total_get_diamond", "TotalGetDiamond"),
        ("total_cost_coins", "TotalCostCoins"), ("total_get_coins", "TotalGetCoins"),
        ("total_cost_stars", "TotalCostStars"), ("total_get_stars", "TotalGetStars"),
        ("total_complete_tasks", "TotalFinishTask"), ("total_race_count", "TotalRaceJoin"), ("total_complete_race", "TotalRaceReward"),
        ("bug_flash_sale_times", "TotalFlashSales"), ("get_air_ballen_times", "TotalHotAirBalloon"), ("open_bubble_times", "TotalOpenBubbles"),
    ];

    /// <summary>
    /// Init calls this last, when LocalUser is loaded and IsListening is already decided; before
    /// that, Track would drop both events. The events go out at once, while the properties wait for
    /// the next Update.
    /// </summary>
    static void OnLogin()
    {
        LocalUser player = LocalUser.Current;
        UserSet("device_id", GameApp.GetDeviceId());
        UserSet("client_version", GameApp.Version);
        SetUser_player_name(player.NickName);
        UserSet("register_time", Text(GameApp.RegisterTime));
        UserSet("last_login", Text(Time.LocalNow));
        UserSet("series_login", GameApp.ContinuousLoginCount);
        UserSet("total_login", GameApp.TotalLoginCount);
        if (GameApp.installState == GameApp.InstallState.Install)
            Track("register");
        Track("login", ("last_login_time", Text(Time.LocalNow)), ("is_first", GameApp.installState == GameApp.InstallState.Install));
        // Without a known install version the property is left out. For 20415 it reads "2.4.15".
        if (GameApp.InstallVersionNum > 0)
            UserSet("register_version", ConvertToVersionString(GameApp.InstallVersionNum));
        SetUser_curr_level(player.MergeLevel);
        UserSet("power", HeartManager.LastCount);
        UserSet("coins", player.Star);
        UserSet("diamond", player.Diamond);
        UserSet("mapId", player.LastViewMapId);
        // Counted on the map that was just told as mapId, so both must use the same id.
        UserSet("total_buildings", BuildingManager.Of(player.LastViewMapId).GetBuildingCount());
        // A further count needs only a row in s_totals, with the key under which the save keeps
        // it.
        foreach ((string property, string key) in s_totals)
            UserSet(property, DB.GetInt(key));
    }

    public static void SetUser_player_name(string name) => UserSet("player_name", name);
    public static void SetUser_curr_level(int level) => UserSet("curr_level", level);

    /// <summary>How many cells the player can use.</summary>
    public static void SetUser_cur_space(int cells) => UserSet("cur_space", cells);

    /// <summary>
    /// Renews the count that OnLogin reads from the save under the same property name.
    /// </summary>
    public static void SetUser_bug_flash_sale_times(int count) => UserSet("bug_flash_sale_times", count);

    /// <summary>The player's groups in tests.</summary>
    public static void SetUser_ab_user(List<string> groups) => UserSet("ab_user", groups);

    /// <summary>
    /// The list itself is kept until the commit, not a copy, so changing it within the frame
    /// changes what is sent.
    /// </summary>
    public static void SetUser_ab_func(List<string> groups) => UserSet("ab_func", groups);
}
