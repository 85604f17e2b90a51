namespace Pebblewick;

/// <summary>While a special item is dragged, the cells show on which of them it works.</summary>
partial class MergeBoard
{
    const string BoosterSound = "sound_pickscissors";

    readonly List<Position> m_halfAlphaCells = [], m_boosterEffectCells = [];

    protected bool PlayingBoosterEffect { get; private set; }

    /// <summary>Begins when the dragged item is a special one.</summary>
    protected void OnDragBoosterStart(MergeItem dragged)
    {
        if (PlayingBoosterEffect || Catalogue.GetSpecialConfig(dragged.groupId, dragged.mergeLevel) is not { item: var kind })
            return;
        PlayingBoosterEffect = true;
        switch (kind)
        {
            case MergeData.SpecialGameItem.CopyCam:
                GameAudioManager.PlaySound(BoosterSound);
                MarkTargets("Effect_CopyCamera", asAnimation: false, static (camera, item) =>
                    item.rewardCd > 0 || item.Id == camera.Id || item.GetMergeItemType() == UserMergeData.MergeItemType.ContainerBag ? null : CanCopy(item, camera.mergeLevel));
                break;
            case MergeData.SpecialGameItem.Scissor:
                GameAudioManager.PlaySound(BoosterSound);
                MarkTargets("Effect_ScissorStart", asAnimation: true, static (_, item) => item.mergeLevel > 0);
                break;
            case MergeData.SpecialGameItem.Refill:
                MarkTargets("Effect_AddStart", asAnimation: false, static (refill, item) => item.Id == refill.Id ? null : CanRefill(item));
                break;
        }
    }

    protected void OnDragBoosterEnd()
    {
        if (!PlayingBoosterEffect)
            return;
        PlayingBoosterEffect = false;
        GameAudioManager.StopSound(BoosterSound, 0);
        foreach (Position cell in m_halfAlphaCells)
            mergeView.SetMergeItemAlpha(cell.x, cell.y, 1);
        foreach (Position cell in m_boosterEffectCells)
            mergeView.HideBlockEffect(cell.x, cell.y);
        m_halfAlphaCells.Clear();
        m_boosterEffectCells.Clear();
    }

    /// <param name="isTarget">For the dragged item and another one; null leaves it as it is.</param>
    void MarkTargets(string effect, bool asAnimation, Func<MergeItem, MergeItem, bool?> isTarget)
    {
        MergeItem booster = GetMergeItem(TouchBeginPos)!;
        foreach (Position cell in BoardGrid.Cells)
        {
            if (cell == TouchBeginPos || GetMergeItem(cell) is not { IsFree: true } item || isTarget(booster, item) is not { } marked)
                continue;
            if (marked)
                mergeView.PlayBlockEffect(cell.x, cell.y, effect, above: true, asAnimation, null);
            else
                mergeView.SetMergeItemAlpha(cell.x, cell.y, .5f);
            (marked ? m_boosterEffectCells : m_halfAlphaCells).Add(cell);
        }
    }

    protected static bool CanCopy(MergeItem item, int cameraLevel) => IsPlain(item) && item.mergeLevel <= PowerOf(cameraLevel, Settings.copyCamConfig);

    /// <summary>Whether an item is neither the producer of a chain, nor a gift, nor anything that does something when it is tapped.</summary>
    protected static bool IsPlain(MergeItem item) =>
        ChainManager.Instance?.userData.userChains.Exists(chain => chain.groupId == item.groupId) != true
        && Catalogue.GetGiftConfig(item.groupId, item.mergeLevel) == null
        && Catalogue.GetCollectConfig(item.groupId, item.mergeLevel) == null
        && Catalogue.GetSpecialConfig(item.groupId, item.mergeLevel) == null;

    /// <summary>Whether an item can be refilled: only producers that recharge, and baskets that show one.</summary>
    public static bool CanRefill(MergeItem item)
    {
        if (item.GetMergeItemType() != UserMergeData.MergeItemType.ContainerBag)
            return Catalogue.GetContainerConfig(item.groupId, item.mergeLevel) is { overType: MergeData.ContainerItem.OverType.CD, times: > 0 };
        return MergeLogic.Instance!.userMergeData.GetContainerBag(item.containerBagGroupId)?.GetItem() is { } shown
            && Catalogue.GetContainerConfig(shown.groupId, shown.mergeLevel) != null;
    }

    /// <summary>What a special item can do, by its level; the highest ones do as much as the last in the table.</summary>
    public static int PowerOf(int level, List<int> table) => table.Count == 0 ? 0 : table[Math.Min(level, table.Count - 1)];
}
