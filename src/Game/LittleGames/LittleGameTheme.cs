namespace Pebblewick;

/// <summary>
/// How a little game looks. Its bundle holds the pictures and templates; all names in it follow from the two that stand here, so a new
/// theme needs no code.
/// </summary>
public sealed class LittleGameTheme
{
    /// <summary>The bundle without "ui/".</summary>
    public string bundle = "";

    /// <summary>The end of the names of its pictures: "snow" for "grid_lock_1_snow".</summary>
    public string art = "";

    /// <summary>
    /// What the names of its windows begin with, and end with where two games share a bundle: "UIFarm" and "_Apple" for "UIFarm_Menu_Apple".
    /// </summary>
    public string window = "", variant = "";

    /// <summary>The first of the theme's gift boxes. Levels count on from it.</summary>
    public int rewardBoxId;

    public string GetBundleName() => "ui/" + bundle;

    /// <summary>The frame of a board without holes.</summary>
    public string GetBoard() => "board_" + art;

    /// <summary>What one cell adds to the frame of a board with holes: the line around it, the frame, and the ground between the cells.</summary>
    /// <param name="layer">From 1 on, the lowest first.</param>
    public string GetEdge(int layer) => $"edge_{art}_{layer}";

    /// <summary>The land behind the board, from above to below, and all in one for wide windows. There two games of a bundle have one each.</summary>
    public (string Top, string Middle, string Foot, string Wide) GetLand() =>
        ($"land_{art}_top", $"land_{art}_middle", $"land_{art}_foot", $"land_{art}_wide{variant.ToLowerInvariant()}");

    /// <summary>The picture over its windows.</summary>
    public string GetBanner() => "banner_" + art;

    /// <summary>The picture behind something that one can catch.</summary>
    /// <param name="rarity">0 for what nobody has caught yet.</param>
    public string GetRarityBg(int rarity) => $"bg_{art}_{rarity}";

    /// <summary>Something that one collects, for where it is seen large.</summary>
    public static string GetLargeIcon(int itemId) => MergeDataManager.Instance!.GetItemIcon(itemId) + "_large";

    /// <summary>What is heard while something comes up that was caught.</summary>
    public string GetCatchSound() => "sound_catch_" + art;

    // The windows. Only the menu and the help differ between two games of a bundle.

    public string GetMenuWindow() => $"{window}_Menu{variant}";
    public string GetHelpWindow() => $"{window}_Help{variant}";
    public string GetGenerateWindow() => window + "_Generate";
    public string GetStartWindow() => window + "_Start";
    public string GetFinishWindow() => window + "_Finish";
    public string GetSettlementWindow() => window + "_Settlement";

    /// <param name="darkGrid">The two take turns, as on a chessboard.</param>
    public string GetGridBgIcon(bool darkGrid) => $"{art}_bg_{(darkGrid ? 1 : 2)}";

    /// <param name="lockLevel">1 for what one sees and can't take yet, 2 for what is hidden; all others wait for a level.</param>
    public string GetLockIcon(int lockLevel) => $"grid_lock_{(lockLevel is 1 or 2 ? lockLevel : 3)}_{art}";

    /// <summary>What is seen when a box goes, and what is heard. A web just tears.</summary>
    public string GetUnlockGridEffect(int lockLevel) => lockLevel > 1 ? "Effect_Subisland_Boxleave" : "";
    public string GetUnlockGridSound(int lockLevel) => lockLevel > 1 ? "sound_clodbreak" : "";

    public string GetHeartIcon() => "c_heart_1_fudao";
    public int GetRewardBoxId() => rewardBoxId;
    public string GetLittleGameIcon() => "icon_" + art;
}
