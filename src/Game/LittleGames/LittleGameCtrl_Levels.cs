using static Pebblewick.LittleGameConfig_Levels;

namespace Pebblewick;

/// <summary>
/// A little game in which one climbs levels, each with its rewards. It has a gift of its own on offer, and a bubble in which items wait beside
/// the board.
/// </summary>
public abstract class LittleGameCtrl_Levels(LittleGameConfig_Levels config) : LittleGameCtrl(config)
{
    /// <summary>What something that counted has changed, as it stood right then.</summary>
    /// <param name="BoxId">The box of the level that it completed; 0 for none.</param>
    public readonly record struct Gain(float Progress, string Text, int BoxId);

    public new LittleGameConfig_Levels Config => config;
    protected abstract override LittleGameArchive_Levels Archive { get; }
    protected abstract override LittleGameLevelsMenu Menu { get; }

    List<LevelConfig> Levels => config.levelConfigs;

    /// <summary>The level that the player is in; null when all are complete.</summary>
    LevelConfig? Current => Archive.level < Levels.Count ? Levels[Archive.level] : null;

    /// <summary>Hearts, and something that helps on the board.</summary>
    public LittleGameOffer Gift => field ??= new(this, GiftSource, config.giftCode, config.buyRewards, config.freeRewards,
        free => ref free ? ref Archive.freeGift : ref Archive.buyGift);

    /// <summary>The gift in reports.</summary>
    protected abstract string GiftSource { get; }

    public override void ShowLittleGameMenu()
    {
        base.ShowLittleGameMenu();
        Windows.Get<UIMergeItemBarLittleGame>().HideMenu();
    }

    /// <summary>What the gift helps with, for those who ask.</summary>
    public abstract IReadOnlyList<int> GetGiftHints();

    /// <summary>What waits in the bubble; -1 for nothing.</summary>
    public virtual int GetBubbleItem() => AreaArchive.rewardItems is [.., var last] ? last : -1;

    /// <summary>Lets out what waits in the bubble.</summary>
    /// <returns>False when there is no room for it.</returns>
    public virtual bool OpenBubble() => LittleMergeLogic.Instance!.AddBubbleToArea();

    public string GetLevelStr() => $"{Math.Min(Archive.level + 1, Levels.Count)}";

    /// <summary>How much is done of the level that the player is in.</summary>
    public float GetLevelProgress() => Current is { } level ? Archive.exp / (float)level.exp : 1;

    public string GetLevelProgressStr() => $"{(Current == null ? Levels[^1].exp : Archive.exp)} /{(Current ?? Levels[^1]).exp}";

    /// <summary>What the level took that was completed last.</summary>
    public int GetLastLevelExp() => Levels[Math.Max(0, Archive.level - 1)].exp;

    /// <summary>How much is done of all levels.</summary>
    public float GetRewardProgress() => Math.Min(1, (GetLevelProgress() + Archive.level) / Levels.Count);

    /// <summary>Empty when all levels are complete.</summary>
    public IReadOnlyList<MergeReward> GetLevelRewards() => Current?.rewards ?? [];

    public int GetRewardBoxId() => GetRewardBoxId(Math.Min(Archive.level, Levels.Count - 1));

    int GetRewardBoxId(int level) => Theme.GetRewardBoxId() + Levels[level].boxId;

    /// <summary>Counts towards the levels, and pays those that are complete.</summary>
    /// <returns>Null when there are no more.</returns>
    protected Gain? AddExp(int exp)
    {
        if (Current == null)
            return null;
        int before = Archive.level;
        Archive.exp += exp;
        while (Current is { } level && Archive.exp >= level.exp)
        {
            level.rewards.ForEach(static reward => reward.Accept("LittleGameLevel"));
            Archive.exp -= level.exp;
            Archive.level++;
            ShuShuSDK.Track_LittleGame_Progress(Name, Archive.level * .1f);
        }
        return new(GetLevelProgress(), GetLevelProgressStr(), Archive.level > before ? GetRewardBoxId(Archive.level - 1) : 0);
    }

    public override bool PopGift(bool popSub)
    {
        if (base.PopGift(popSub))
            return true;
        if (Gift.CanTake)
            Windows.Pop<UILittleGameGift>(popSub);
        return Gift.CanTake;
    }

    public override void OnAddReward(string icon, Vector3 from, Action? onComplete)
    {
        if (Windows.CanOpen)
            Menu.FlyIntoBubble(icon, from, onComplete);
        else
            onComplete?.Invoke();
    }

    public override void OnAddRewardToMergeArea(string itemIcon, Vector3 to, Action onComplete) => Menu.FlyOutOfBubble(itemIcon, to, onComplete);
}
