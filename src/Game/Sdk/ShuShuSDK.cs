namespace Pebblewick;

/// <summary>Events for the service that follows single players. It isn't there, so they go nowhere.</summary>
public static class ShuShuSDK
{
    /// <summary>How many cells the player can use.</summary>
    public static void SetUser_cur_space(int cells) { }

    /// <summary>The player's groups in tests.</summary>
    public static void SetUser_ab_user(List<string> groups) { }

    public static void SetUser_ab_func(List<string> groups) { }

    public static void Track_Unlock_space(int cells, string cell) { }
    /// <param name="balance">After the change.</param>
    public static void Track_resource_change(string resource, string source, string action, int amount, int balance) { }

    public static void Track_first_merge() { }
    public static void Track_AddBubble(int itemId, string name) { }
    public static void Track_OpenBubble(int goodID, string goodName, int adsOpen, int diamondOpen, int value) { }
    public static void TrackPressContainer(bool inTutorial) { }
    public static void Track_disuse_tree(int groupId, string state, string type) { }
    public static void Track_get_item_source(string source, int itemId, int value) { }
    public static void Track_task_finish(int taskId, string type, int difficulty) { }
    public static void Track_Unlock_storage_space(int grids) { }

    /// <param name="state">"accept", "abandon" or "complete".</param>
    public static void Track_side_quest(int missionId, string state) { }

    public static void Track_construct_building(int buildingId, int level) { }
    public static void Track_unlock_building(int buildingId) { }

    /// <param name="realStage">The number of its file.</param>
    /// <param name="coins">What the player has left for tiles.</param>
    public static void TrackPetStageFinish(int petId, int level, int exp, int stage, int realStage, int coins, int failedTimes) { }
}
