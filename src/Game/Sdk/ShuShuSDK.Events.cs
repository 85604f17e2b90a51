/*
 * Turns moments of play into named events, each with its values as pairs of key and value, and
 * hands them to Track. Many methods are a single call that only fixes the event name and the keys,
 * so a change to such a string changes what is reported. The others first do work that should not
 * happen for nothing: they ask IsListening before they use up a count in the save or gather a
 * dictionary. Two running counts are kept here: CountFirst saves how often a first-time event was
 * told, and TellAd raises the player's number of watched videos, which Track_LevelUp reports
 * later.
 */
using System.Globalization;

namespace Pebblewick;

/// <summary>All events, with the names under which they are told.</summary>
partial class ShuShuSDK
{
    /// <summary>
    /// How many merges Track_first_merge tells, with times running from 1 to 4.
    /// </summary>
    const int CountedMerges = 4;

    /// <summary>
    /// An ad of a type other than Insert or Video leaves no event and no count.
    /// </summary>
    static void TellAd(AdType type, string place, double revenue, string network)
    {
        if (type == AdType.Insert)
            Track("ads_insert", ("ads_type", place), ("revenue", revenue));
        if (type != AdType.Video)
            return;
        // Raised for videos only, whatever becomes of the event below; Track_LevelUp sends the sum
        // as total_ads_count.
        LocalUser.Current.TotalAdsCount++;
        Track("ads_reward", ("ads_type", place), ("revenue", revenue));
    }

    /// <summary>
    /// Private, unlike its counterpart for the end, so only this class can tell the start.
    /// </summary>
    static void Track_app_start() => Track("ta_app_start");
    public static void Track_app_end() => Track("ta_app_end");
    public static void Track_logout() => Track("logout", ("#duration", GlobalVars.PlayTime));

    /// <summary>
    /// Apart from the level, these are running totals read at the moment of the call, so whatever
    /// the level-up itself changes must be booked before or after it on purpose. The diamonds from
    /// ads go out as text, while the other diamond totals go out as numbers.
    /// </summary>
    public static void Track_LevelUp(int level) => Track("level_up",
        ("level", level),
        ("total_get_energy", HeartManager.TotalGetEnergy),
        ("total_spend_enery", HeartManager.TotalSpendEnergy),
        ("total_get_free_diamond", DB.GetInt("TotalGetFreeDiamond")),
        ("total_get_ads_diamond", DB.GetInt("TotalGetAdsDiamond").ToString(CultureInfo.InvariantCulture)),
        ("total_spend_diamond", DB.GetInt("TotalSpendDiamond")),
        ("total_buy_energy", HeartManager.TotalBuyEnergy),
        ("total_get_ads_energy", HeartManager.TotalGetAdsEnergy),
        ("total_ads_count", LocalUser.Current.TotalAdsCount));

    /// <param name="type">"Normal" or "End".</param>
    public static void Track_bp_progress(string type, int progress) => Track("bp_progress", ("bp_progress_type", type), ("progress_num", progress));

    public static void Track_Unlock_storage_space(int grids) => Track("Unlock_storage_space", ("storage_space_num", grids));
    public static void Track_Unlock_space(int cells, string cell) => Track("Unlock_space", ("space_num_after", cells), ("space_id", cell));
    public static void Track_task_finish(int taskId, string type, int difficulty) => Track("task_finish", ("task_id", taskId), ("task_type", type), ("task_difficulty", difficulty));

    public static void Track_first_enter_map() => TrackFirst("first_enter_map");
    public static void Track_first_click_enter() => TrackFirst("first_click_enter");

    /// <summary>
    /// IsListening must be asked first: CountFirst writes to the save, so in the other order a
    /// moment that nobody hears would use up the only chance to tell the event.
    /// </summary>
    static void TrackFirst(string eventName)
    {
        if (IsListening && CountFirst(eventName, 1) > 0)
            Track(eventName);
    }

    public static void Track_first_merge()
    {
        // The pattern lets only a count above 0 through and names it times, so the 0 for a fifth
        // merge ends here.
        if (IsListening && CountFirst("first_merge", CountedMerges) is > 0 and int times)
            Track("first_merge", ("times", times));
    }

    /// <summary>Counts something of which only the first times are told. 0 when it happened so often before.</summary>
    static int CountFirst(string eventName, int most)
    {
        // The event name is part of the key, as in Track_first_merge, so a renamed event starts
        // counting anew.
        string key = "Track_" + eventName;
        int times = DB.GetInt(key) + 1;
        // With most at 4 and 3 saved, times is 4, which is saved and returned. The next call gets
        // 5 and leaves before the save, so the saved number stops at 4 instead of growing with
        // every merge.
        if (times > most)
            return 0;
        DB.SetInt(key, times);
        return times;
    }

    public static void Track_disuse_tree(int groupId, string state, string type) => Track("disuse_tree", ("groupId", groupId), ("state", state), ("type", type));

    /// <param name="state">"accept", "abandon" or "complete".</param>
    public static void Track_side_quest(int missionId, string state) => Track("side_quest", ("task_id", missionId), ("state", state));

    public static void Track_unlock_building(int buildingId) => Track("unlock_building", ("building_id", buildingId));

    /// <summary>A building has risen. The materials that the player still has are told with it.</summary>
    public static void Track_construct_building(int buildingId, int level)
    {
        // Without a material manager the whole event is dropped, not just the materials.
        if (!IsListening || MaterialItemManager.Instance is not { } materials)
            return;
        Dictionary<string, object?> values = new() { ["building_id"] = buildingId, ["building_level"] = level };
        // Each material gets a key of its own: 5 pieces of material 7 become material_7 = 5. The
        // set of keys thus differs from call to call, which is why a dictionary is filled here
        // instead of a fixed list of pairs.
        foreach ((int material, int count) in materials.GetMaterialBag())
            values[string.Create(CultureInfo.InvariantCulture, $"material_{material}")] = count;
        Track("construct_building", values);
    }

    public static void Track_SignDay(int day) => Track("sign_day", ("day", day));
    public static void Track_SignWeek(int week) => Track("sign_week", ("week", week));
    public static void Track_get_item_source(string source, int itemId, int value) => Track("get_item_source", ("source", source), ("itemId", itemId), ("value", value));
    public static void Track_CardPackage(int packageId) => Track("card_open_package", ("packageId", packageId));
    public static void Track_CardGroupFinish(int groupId) => Track("card_group_finish", ("groupId", groupId));
    public static void Track_CardSeasonFinish() => Track("card_season_finish");
    public static void Track_CardBox(int boxId) => Track("card_buy_box", ("boxId", boxId));
    public static void Track_TaskDailyReward(int index) => Track("TaskDailyReward", ("index", index));
    public static void Track_AddBubble(int itemId, string name) => Track("AddBubble", ("GoodID", itemId), ("GoodName", name));

    public static void Track_OpenBubble(int goodID, string goodName, int adsOpen, int diamondOpen, int value) =>
        Track("OpenBubble", ("GoodID", goodID), ("GoodName", goodName), ("AdsOpen", adsOpen), ("DiamondOpen", diamondOpen), ("Value", value));

    public static void Track_LittleGame_Start(string name) => Track("LittleGameStart", ("Name", name));
    public static void Track_LittleGame_Settlement(string name) => Track("LittleGameSettlement", ("Name", name));

    /// <param name="progress">From 0 to 1.</param>
    public static void Track_LittleGame_Progress(string name, float progress) =>
        Track("LittleGameProgress", ("Name", name), ("Progress", progress.ToString("0.0", CultureInfo.InvariantCulture)));

    public static void Track_LittleGame_UnlockGift(int itemId) => Track("LittleGameUnlockGift", ("itemId", itemId));
    public static void Track_LittleGame_CollectItem(int itemId) => Track("LittleGameCollectItem", ("itemId", itemId));

    /// <param name="progress">In percent.</param>
    public static void Track_Puzzle_Progress(int id, int progress) => Track("PuzzleProgress", ("id", id), ("progress", progress));

    /// <summary>
    /// The caller chooses the keys; the dictionary is passed on as it is.
    /// </summary>
    public static void TrackPetStageFinish(Dictionary<string, object?> stage)
    {
        if (IsListening)
            Track("PetStageFinish", stage);
    }

    public static void Track_hd_progress(string skinId, int progress) => Track("hd_progress", ("progress_id", skinId), ("progress_complete", progress));
    public static void Track_RateUs(string progress) => Track("rate_us", ("progress", progress));
    public static void TrackPressContainer(bool inTutorial) => Track("press_container", ("withFtue", inTutorial));

    /// <summary>
    /// The chain's id goes out as text, whereas Track_Unlock_container sends its id as a number.
    /// </summary>
    public static void Track_Unlock_chain(int groupId) => Track("Unlock_chain", ("chain_id", groupId.ToString(CultureInfo.InvariantCulture)));
    public static void Track_Unlock_container(int groupId, int level) => Track("Unlock_container", ("container_id", groupId), ("container_level", level));
    public static void Track_Unlock_book(int itemId) => Track("Unlock_book", ("item_id", itemId));
}
