/*
 * Describes each reward type by a row of data and small functions, so that code handling rewards
 * can ask the row instead of switching over types. Callers get a row from Of and hand the reward
 * itself to Icon, Name, Variant or Credit; nothing about a player is kept here. The managers
 * behind a row are looked up when its function runs, not when the table is built. For rewards of
 * uncertain origin IsKnown has to come before Of, which accepts no type without a row.
 */
using static Pebblewick.MergeReward;

namespace Pebblewick;

/// <summary>All kinds of rewards. A new one is a value of <see cref="RewardType"/> and a row here.</summary>
public static class RewardKinds
{
    /// <summary>
    /// Built once, on first use of the class, and only read afterwards. Where a Credit reaches its
    /// manager with "?.", it does nothing and reports nothing while that manager doesn't exist, so
    /// a caller can't conclude from a quiet return that the reward arrived. Rows with refresh:
    /// false add to the balance without refreshing along with it; the message in LandsAt is what
    /// tells a counter later.
    /// </summary>
    static readonly Dictionary<RewardType, RewardKind> s_kinds = new()
    {
        [RewardType.Star] = new()
        {
            Icon = static _ => "c_build_1",
            Credit = static (reward, source) => LocalUser.Current.AddStar(reward.count, source, refresh: false),
            LandsAt = new("ImageStarIcon", "Effect_Fly_Goldcoin", MessageName.ON_STAR_ADD, "sound_starhit"),
        },
        [RewardType.Diamond] = new()
        {
            Icon = static _ => "s_showdiamond",
            Name = static _ => "UI_Diamond",
            Credit = static (reward, source) => LocalUser.Current.AddDiamond(reward.count, source),
            LandsAt = new("ImageDiamondIcon", "Effect_Fly_Diamond", MessageName.ON_DIAMOND_ADD, "sound_gemhit"),
        },
        [RewardType.Heart] = new()
        {
            Icon = static _ => "s_showenergy",
            Name = static _ => "UI_Energy",
            Credit = static (reward, source) => HeartManager.AddHeart(reward.count, source, refresh: false),
            LandsAt = new("ImageHeartIcon", "Effect_Fly_Lightning", MessageName.ON_HEART_CHANGE, "sound_energyhit"),
        },
        [RewardType.Exp] = new()
        {
            Icon = static _ => "s_showexp",
            Credit = static (reward, source) => LocalUser.Current.AddMergeExp(reward.count, source, refresh: false),
            LandsAt = new("ImageLevelIcon", "Effect_Fly_Experience", MessageName.ON_EXP_CHANGE, "sound_exphit"),
        },
        [RewardType.MergeItem] = new()
        {
            Icon = ItemIcon,
            Name = ItemName,
            Credit = static (reward, source) => MergeLogic.Instance?.AddRewardItem(reward, refresh: false, source),
            Variant = static reward => reward.mergeId,
        },
        [RewardType.CardPackage] = new()
        {
            Icon = static reward => CardSeasonManager.GetCardPackageIcon(reward.cardPackageId),
            Credit = static (reward, source) => CardSeasonManager.Instance?.AddCardPackage(reward, source),
            Variant = static reward => reward.cardPackageId,
        },
        [RewardType.BP] = new()
        {
            Icon = static _ => "",
            Credit = static (_, _) =>
            {
                // Neither count nor source matters here: a reward of 3 does the same as one of 1.
                // The pattern needs both a pass that exists and a player who hasn't paid, so for a
                // paid user this does nothing.
                if (BattlePassManager.Instance is { IsPaidUser: false } pass)
                    pass.Supplement();
            },
            IsShown = false,
        },
        [RewardType.RacePoint] = Counted("c_racepoint"),
        [RewardType.MissionScore] = Counted(""),
        [RewardType.Material] = Counted(""),
        [RewardType.LittleGameHeart] = new()
        {
            Icon = static _ => "c_heart_1_fudao",
            Name = static _ => "UILittleGame_Gift",
            Credit = static (reward, source) => LittleGameManager.Instance?.GameCtrl?.Heart.AddHeart(reward.count, source, refresh: false),
            LandsAt = new("ImageHeartIcon", "Effect_Fly_Heart", MessageName.ON_LITTLE_GAME_HEART_CHANGE, ""),
        },
        [RewardType.LittleGameItem] = new()
        {
            Icon = ItemIcon,
            Name = ItemName,
            Credit = static (reward, source) => LittleGameManager.Instance?.GameCtrl?.AddRewardItem(reward, refresh: false, source),
            Variant = static reward => reward.mergeId,
        },
        [RewardType.Puzzle] = new()
        {
            Icon = static _ => "c_puzzle",
            Credit = static (reward, source) => JigsawPuzzleManager.Instance?.AddBlockCount(reward.count, source),
        },
        [RewardType.PetPuzzle] = new()
        {
            Icon = static _ => "c_pet_puzzle_1",
            Credit = static (reward, _) => JigsawPuzzleManager.Instance?.AddPetPuzzle(reward.petPuzzleId),
            Variant = static reward => reward.petPuzzleId,
        },
        [RewardType.Skin] = new()
        {
            Icon = static _ => "c_skin_1",
            Credit = static (reward, _) => SkinManager.Instance?.AddMergeSkin(reward.skinId),
            Variant = static reward => reward.skinId,
        },
        [RewardType.TileCoin] = new()
        {
            Icon = static _ => "c_tile_coin",
            Credit = static (reward, source) => LocalUser.Current.AddTileCoin(reward.count, source),
        },
        [RewardType.Gold] = Counted("icon-cup-gold"),
        [RewardType.Silver] = Counted("icon-cup-silver"),
        [RewardType.Copper] = Counted("icon-cup-copper"),
    };

    /// <summary>
    /// Throws KeyNotFoundException for a type without a row, so a new RewardType needs its row
    /// before any reward of it is looked up. It checks the type alone; whether a merge item with
    /// that id exists is tested only by IsKnown.
    /// </summary>
    public static RewardKind Of(RewardType type) => s_kinds[type];

    /// <summary>Whether this build can give it. Rewards from outside may be of a newer one.</summary>
    public static bool IsKnown(MergeReward reward) =>
        s_kinds.ContainsKey(reward.type) && (reward.type != RewardType.MergeItem || MergeDataManager.Instance!.IsAvailableItem(reward.mergeId));

    /// <summary>
    /// Gives an empty name rather than null while there is no MergeDataManager, since Icon must
    /// return a string.
    /// </summary>
    static string ItemIcon(MergeReward reward) => MergeDataManager.Instance?.GetItemIcon(reward.mergeId) ?? "";

    /// <summary>
    /// The name is looked up by group and level, both worked out from the one mergeId. Without a
    /// manager "?." skips these two calls as well, and the result is empty.
    /// </summary>
    static string ItemName(MergeReward reward) =>
        MergeDataManager.Instance?.GetItemName(MergeDataManager.GetMergeGroupId(reward.mergeId), MergeDataManager.GetMergeLevel(reward.mergeId)) ?? "";

    /// <summary>
    /// For what is counted where it is earned: Credit, Name, Variant and LandsAt stay null, so
    /// callers must check them before use. The lambda captures icon and therefore can't be static
    /// like those in the table. Of(RewardType.Gold).Icon gives "icon-cup-gold" for whatever reward
    /// it is handed.
    /// </summary>
    static RewardKind Counted(string icon) => new() { Icon = _ => icon, IsShown = false };
}
