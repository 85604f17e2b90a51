using static Pebblewick.LittleGameConfig_MergeChain;

namespace Pebblewick;

/// <summary>One merges along a chain. Each of its items brings its rewards when it first lies on the board.</summary>
public sealed class LittleGameCtrl_MergeChain(LittleGameConfig_MergeChain config) : LittleGameCtrl(config)
{
    protected override LittleGameArchive_MergeChain Archive { get; } = LoadArchive<LittleGameArchive_MergeChain>(config);
    protected override UIMergeChainMenu Menu => Windows.Get<UIMergeChainMenu>();

    /// <summary>The highest place in the chain that the player has reached; -1 for none.</summary>
    public int CollectIndex => config.collectItems.FindLastIndex(IsCollected);

    public bool HasCollectedLast => CollectIndex == config.collectItems.Count - 1;

    public List<CollectItem> Chain => config.collectItems;

    public bool IsCollected(CollectItem item) => Archive.collectStates.ContainsKey(item.itemId);

    /// <summary>From the first item, at 0, to the last.</summary>
    public float GetCollectProgress() => Math.Max(0, CollectIndex) / (float)(config.collectItems.Count - 1);

    public override IReadOnlyList<Collectable> GetCollectables() =>
        config.collectItems.ConvertAll(item => new Collectable(item.itemId, IsCollected(item)));

    /// <summary>All that the chain still has to give.</summary>
    public List<MergeReward> GetCollectRewards() => MergeReward.Merged(config.collectItems.Where(item => !IsCollected(item)).SelectMany(static item => item.rewards));

    public override void OnAddItem(Position position, MergeItem mergeItem)
    {
        ShowDialogOf(mergeItem);
        if (config.GetCollectItem(mergeItem.Id) is not { } item || IsCollected(item))
            return;
        Archive.collectStates[item.itemId] = LittleGameArchive_MergeChain.Rewarded;
        item.rewards.ForEach(reward => reward.Accept("LittleGame:" + Name));
        ShuShuSDK.Track_LittleGame_Progress(Name, (CollectIndex + 1f) / config.collectItems.Count);
        Perform(onComplete => Menu.PlaySendReward(item, position, onComplete));
    }

    /// <summary>Somebody says something about an item that the player has never had.</summary>
    void ShowDialogOf(MergeItem item)
    {
        if (MergeLogic.Instance?.GetUserMergedInfo(item.Id) < MergeLogic.Obtained && Windows.CanOpen
            && config.collectDialogs.Find(dialog => dialog.itemId == item.Id) is { } found)
        {
            (string top, _, _, string wide) = Theme.GetLand();
            Windows.Get<UIDialog>().ShowLines(found.content, PerformanceManager.PerformanceType.UILittleGameDialog, backdrop: ScreenAdaption.Instance.IsWide ? wide : top);
        }
    }
}
