using static Pebblewick.LittleGameArchive_CollectItem;
using static Pebblewick.LittleGameConfig_CollectItem;

namespace Pebblewick;

/// <summary>
/// Some producers catch things. The more often one catches a thing, the more stars it has, and each star counts towards the levels. What has all its
/// stars turns into energy.
/// </summary>
public sealed class LittleGameCtrl_CollectItem(LittleGameConfig_CollectItem config) : LittleGameCtrl_Levels(config)
{
    /// <summary>What a catch has brought.</summary>
    /// <param name="Energy">For something that had all its stars; else 0.</param>
    /// <param name="Gain">Null when there was no new star, or no level to which it counts.</param>
    public sealed record CollectData(int ItemId, int Rarity, float Weight, int Energy, Gain? Gain);

    /// <summary>For <see cref="DebugSwitch.littleGameForceTarget"/>.</summary>
    int m_forced;

    protected override LittleGameArchive_CollectItem Archive { get; } = LoadArchive<LittleGameArchive_CollectItem>(config);
    protected override UICollectItemMenu Menu => Windows.Get<UICollectItemMenu>();
    protected override string GiftSource => "CollectItemGift";

    public List<CollectConfig> Things => config.collectConfigs;
    public int MaxStar => config.targetStar.Length;

    /// <summary>The rarest things, with which the gift helps.</summary>
    public override IReadOnlyList<int> GetGiftHints() => [.. Things.TakeLast(2).Select(static thing => thing.itemId)];

    /// <summary>Null for what was never caught.</summary>
    public CollectState? GetCollectState(int itemId) => Archive.collectStates.Find(state => state.itemId == itemId);

    /// <summary>Catches from this star to the next; 0 after the last.</summary>
    public int GetStarCount(int star) => star >= 0 && star < MaxStar ? config.targetStar[star] : 0;

    bool IsCollectAll => Things.TrueForAll(thing => GetCollectState(thing.itemId)?.star >= MaxStar);

    public override IReadOnlyList<Collectable> GetCollectables() => Things.ConvertAll(thing =>
        GetCollectState(thing.itemId) is { } state
            ? new Collectable(thing.itemId, true) { Ground = Theme.GetRarityBg(thing.rarity), Stars = state.star }
            : new(thing.itemId, false) { Ground = Theme.GetRarityBg(0), Stars = 0 });

    public override bool TryCatch(int producerId, int product, Position cell)
    {
        if (!config.containerIds.Contains(producerId))
            return false;
        if (GameApp.DevelopMode && DebugSwitch.Instance.littleGameForceTarget)
            product = Things[m_forced++ % Things.Count].itemId;
        if (config.GetCollectConfig(product) is not { } thing)
            return false;
        CollectData data = CollectItem(thing);
        Perform(onComplete => Menu.PlayCatch(data, onComplete));
        return true;
    }

    public override Vector3? Throw(int producerId) => config.containerIds.Contains(producerId) ? Menu.Throw() : null;

    /// <summary>Celebrates when nothing is missing.</summary>
    public void CheckFinish()
    {
        if (IsCollectAll)
            PopFinishWindow();
    }

    /// <summary>Counts a catch, and gives what it brings.</summary>
    public CollectData CollectItem(CollectConfig thing)
    {
        if (GetCollectState(thing.itemId) is not { } state)
            Archive.collectStates.Add(state = new() { itemId = thing.itemId });
        float weight = Dice.Range(thing.minWeight, thing.maxWeight) + Dice.Range(0, 10) * .1f;
        int energy = 0;
        Gain? gain = null;
        if (state.star >= MaxStar)
        {
            energy = config.rarityEnergy[thing.rarity - 1] + (int)MathF.Ceiling(weight);
            new MergeReward { type = MergeReward.RewardType.Heart, count = energy }.Accept("LittleGameConvert");
        }
        else if (++state.count >= GetStarCount(state.star))
        {
            state.star++;
            state.count = 0;
            gain = AddExp(1);
        }
        return new(thing.itemId, thing.rarity, weight, energy, gain);
    }
}
