namespace Pebblewick;

/// <summary>What the main board and those of little games share.</summary>
public static class GameUtils
{
    const int InfiniteEnergy = 5003, ScissorsGroup = 31;

    static readonly Dictionary<int, string> s_explodeSounds = new()
    {
        [13] = "sound_textilebreak",
        [18] = "sound_seedbreak",
        [19] = "sound_treebreak",
        [21] = "sound_chestbreak",
        [22] = "sound_levelrewardbreak",
        [23] = "sound_levelrewardbreak",
        [25] = "sound_energypackbreak",
        [33] = "sound_chestbreak",
        [34] = "sound_chestbreak",
        [35] = "sound_chestbreak",
        [36] = "sound_chestbreak",
        [37] = "sound_dailychestbreak",
        [41] = "sound_wastepaperbreak",
        [44] = "sound_crystalbreak",
        [47] = "sound_materialsbreak",
        [56] = "sound_pinatabreak",
        [68] = "sound_crystalbreak",
        [69] = "sound_pinatabreak",
    };

    /// <summary>A template that is put on the picture of some items; "" for most.</summary>
    public static string GetBlockTemplateString(int groupId, int mergeLevel) =>
        MergeDataManager.GetMergeId(groupId, mergeLevel) == InfiniteEnergy ? "InfiniteEnergyTemplate" : groupId == ScissorsGroup ? "ScissorsTemplate" : "";

    /// <summary>The motion with which some items answer a tap; "" for most.</summary>
    public static string GetSpecialItemClickAgile(int groupId, int mergeLevel) =>
        MergeDataManager.GetMergeId(groupId, mergeLevel) == InfiniteEnergy ? "InfiniteEnergy_Click" : groupId == ScissorsGroup ? "Scissors_Click" : "";

    /// <summary>Whether a rewarded item goes on the board at once, and not into the reward box.</summary>
    public static bool IsForceAddMergeItem(int mergeId) => mergeId is 5300 or 5900;

    /// <summary>The main product of one of the first producers.</summary>
    public static bool IsBaseContainerMainItem(int groupId) => groupId is 1 or 4 or 7 or 10;

    /// <summary>The sound of a producer, gift or box that is used up; "" for most.</summary>
    public static string GetExplodeSound(int groupId) => s_explodeSounds.GetValueOrDefault(groupId, "");
}
