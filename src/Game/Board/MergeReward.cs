namespace Pebblewick;

/// <summary>Something that the player gets.</summary>
public sealed class MergeReward
{
    /// <summary>Tables hold the numbers.</summary>
    public enum RewardType : byte
    {
        Star, Diamond, Heart, Exp, MergeItem, CardPackage, BP, RacePoint, MissionScore, Material, LittleGameHeart, LittleGameItem, Puzzle,
        PetPuzzle, Skin, TileCoin, Gold, Silver, Copper,
    }

    public RewardType type = RewardType.Exp;
    public int count = 1;

    /// <summary>The item of the board or of a little game.</summary>
    public int mergeId;

    public int cardPackageId;

    /// <summary>The name of its picture. Items and packages of cards have none yet.</summary>
    public string GetRewardIcon() => type switch
    {
        RewardType.Star => "c_build_1",
        RewardType.Diamond => "s_showdiamond",
        RewardType.Heart => "s_showenergy",
        RewardType.Exp => "s_showexp",
        RewardType.RacePoint => "c_racepoint",
        RewardType.LittleGameHeart => "c_heart_1_fudao",
        RewardType.Puzzle => "c_puzzle",
        RewardType.PetPuzzle => "c_pet_puzzle_1",
        RewardType.Skin => "c_skin_1",
        RewardType.TileCoin => "c_tile_coin",
        _ => "",
    };

    public string GetCountStr() => "x" + count;
}
