namespace Pebblewick;

/// <summary>What the main board and those of little games share.</summary>
public static class GameUtils
{
    /// <summary>The board on which the player is; null on the map.</summary>
    public static MergeBoard? Playing =>
        MergeLogic.Instance is { IsPlaying: true } board ? board : LittleMergeLogic.Instance is { IsPlaying: true } little ? little : null;

    // Where it is in the world, and its cells on it; 0 on the map.

    public static Vector3 AreaOffset() => Playing?.GameAreaOffset ?? default;
    public static float GetXPos(int x) => Playing == null ? 0 : BoardGrid.GetXPos(x);
    public static float GetYPos(int y) => Playing == null ? 0 : BoardGrid.GetYPos(y);
    public static Vector3 GetAreaPos(int x, int y) => new(GetXPos(x), -GetYPos(y), 0);

    /// <summary>A template that is put on the picture of some items; "" for most.</summary>
    public static string GetBlockTemplateString(int groupId, int mergeLevel) =>
        MergeDataManager.GetMergeId(groupId, mergeLevel) == Items.Infinity ? "InfiniteEnergyTemplate" : groupId == Items.Groups.Scissors ? "ScissorsTemplate" : "";

    /// <summary>The motion with which some items answer a tap; "" for most.</summary>
    public static string GetSpecialItemClickAgile(int groupId, int mergeLevel) =>
        MergeDataManager.GetMergeId(groupId, mergeLevel) == Items.Infinity ? "InfiniteEnergy_Click" : groupId == Items.Groups.Scissors ? "Scissors_Click" : "";

    /// <summary>Whether a rewarded item goes on the board at once, and not into the reward box.</summary>
    public static bool IsForceAddMergeItem(int mergeId) => mergeId is Items.MagicHat or Items.Former.MagicHat;

    /// <summary>Whether a group is the main product of one of the first producers.</summary>
    public static bool IsBaseContainerMainItem(int groupId) => groupId is Items.Former.FirstGoods or Items.Groups.Fruit or Items.Groups.Tool or Items.Groups.Flower;

    /// <summary>The way from a cell to another one, however far.</summary>
    public static TDirection GetDirFromPos(Position from, Position to) => (Math.Sign(to.x - from.x), Math.Sign(to.y - from.y)) switch
    {
        (0, 1) => TDirection.EDir_Down,
        (0, -1) => TDirection.EDir_Up,
        (1, 0) => TDirection.EDir_Right,
        (-1, 0) => TDirection.EDir_Left,
        (1, 1) => TDirection.EDir_RightDown,
        (1, -1) => TDirection.EDir_RightUp,
        (-1, 1) => TDirection.EDir_LeftDown,
        _ => TDirection.EDir_LeftUp,
    };

    /// <summary>The sound of a producer, gift or box that is used up; "" for most.</summary>
    public static string GetExplodeSound(int groupId) => MergeDataManager.Instance!.GetMergeGroup(groupId)?.breakSound ?? "";
}
