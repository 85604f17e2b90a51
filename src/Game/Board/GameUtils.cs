namespace Pebblewick;

/// <summary>What the main board and those of little games share.</summary>
public static class GameUtils
{
    /// <summary>A template that is put on the picture of some items; "" for most.</summary>
    public static string GetBlockTemplateString(int groupId, int mergeLevel) =>
        MergeDataManager.GetMergeId(groupId, mergeLevel) == Items.Infinity ? "InfiniteEnergyTemplate" : groupId == Items.Groups.Scissors ? "ScissorsTemplate" : "";

    /// <summary>The motion with which some items answer a tap; "" for most.</summary>
    public static string GetSpecialItemClickAgile(int groupId, int mergeLevel) =>
        MergeDataManager.GetMergeId(groupId, mergeLevel) == Items.Infinity ? "InfiniteEnergy_Click" : groupId == Items.Groups.Scissors ? "Scissors_Click" : "";

    /// <summary>Whether a rewarded item goes on the board at once, and not into the reward box.</summary>
    public static bool IsForceAddMergeItem(int mergeId) => mergeId is Items.MagicHat or Items.Former.MagicHat;

    /// <summary>The main product of one of the first producers.</summary>
    public static bool IsBaseContainerMainItem(int groupId) => groupId is Items.Former.FirstGoods or Items.Groups.Fruit or Items.Groups.Tool or Items.Groups.Flower;

    /// <summary>The sound of a producer, gift or box that is used up; "" for most.</summary>
    public static string GetExplodeSound(int groupId) => MergeDataManager.Instance!.GetMergeGroup(groupId)?.breakSound ?? "";
}
