using static Pebblewick.LittleGameConfig_MergeChain;

namespace Pebblewick;

/// <summary>One merges along a chain. Each of its items brings its rewards when it first lies on the board.</summary>
public sealed class LittleGameCtrl_MergeChain : LittleGameCtrl
{
    readonly LittleGameConfig_MergeChain m_config;
    readonly LittleGameArchive_MergeChain m_archive;

    public LittleGameCtrl_MergeChain(LittleGameConfig_MergeChain config) : base(config)
    {
        m_config = config;
        m_archive = ArchiveLoader.Load<LittleGameArchive_MergeChain>(ArchiveKey);
    }

    protected override LittleGameArchive Archive => m_archive;
    protected override UIMergeChainMenu Menu => Windows.Get<UIMergeChainMenu>();

    /// <summary>The highest place in the chain that the player has reached; -1 for none.</summary>
    public int CollectIndex => m_config.collectItems.FindLastIndex(IsCollected);

    public bool HasCollectedLast => CollectIndex == m_config.collectItems.Count - 1;

    public List<CollectItem> Chain => m_config.collectItems;

    public bool IsCollected(CollectItem item) => m_archive.collectStates.ContainsKey(item.itemId);

    /// <summary>From the first item, at 0, to the last.</summary>
    public float GetCollectProgress() => Math.Max(0, CollectIndex) / (float)(m_config.collectItems.Count - 1);

    public override IReadOnlyList<Collectable> GetCollectables() =>
        m_config.collectItems.ConvertAll(item => new Collectable(item.itemId, IsCollected(item)));

    /// <summary>All that the chain still has to give.</summary>
    public List<MergeReward> GetCollectRewards() => MergeReward.Merged(m_config.collectItems.Where(item => !IsCollected(item)).SelectMany(static item => item.rewards));

    public override void OnAddItem(Position position, MergeItem mergeItem)
    {
        ShowDialogOf(mergeItem);
        if (m_config.GetCollectItem(mergeItem.Id) is not { } item || IsCollected(item))
            return;
        m_archive.collectStates[item.itemId] = LittleGameArchive_MergeChain.Rewarded;
        item.rewards.ForEach(reward => reward.Accept("LittleGame:" + Name));
        ShuShuSDK.Track_LittleGame_Progress(Name, (CollectIndex + 1f) / m_config.collectItems.Count);
        Perform(onComplete => Menu.PlaySendReward(item, position, onComplete));
    }

    /// <summary>Somebody says something about an item that the player has never had.</summary>
    void ShowDialogOf(MergeItem item)
    {
        if (MergeLogic.Instance?.GetUserMergedInfo(item.Id) < MergeLogic.Obtained && Windows.CanOpen
            && m_config.collectDialogs.Find(dialog => dialog.itemId == item.Id) is { } found)
            Windows.Get<UIDialog>().ShowLines(found.content, PerformanceManager.PerformanceType.UILittleGameDialog);
    }
}
