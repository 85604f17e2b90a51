/*
 * Passes the board's events on to the orders bar at the top and to the bar at the bottom. Each
 * call looks its bar up through Current and does nothing if there is none, so nothing is kept for
 * a bar that appears later. Only a few methods do more: they touch the block first, check the
 * state of the bag, or choose where a note is drawn.
 */
namespace Pebblewick;

/// <summary>What the board tells its two bars. Either may be missing, as on the way to a map.</summary>
partial class MergeViewNormal
{
    public override void OnTaskAdd(MergeTask.TaskItem task) => UIMergeTop.Current?.OnTaskAdd(task, 0);
    public override void OnTaskRemoveRefreshTask() => UIMergeTop.Current?.OnTaskRemoveRefreshTask();
    public override void RefreshNewTaskItem() => UIMergeTop.Current?.RefreshNewTaskItem();
    public override void TrySortItem() => UIMergeTop.Current?.TrySortItem();
    public override void PlayTrigger(int groupId, int level) => UIMergeTop.Current?.PlayTrigger(groupId, level);
    /// <summary>
    /// The comparison turns the null of a missing bar into false: no order was served.
    /// </summary>
    public override bool FinishTaskByClick(int mergeId) => UIMergeTop.Current?.FinishTaskByClick(mergeId) == true;
    public override void RefreshCar() => UIMergeTop.Current?.RefreshCar();
    public override void HideCar() => UIMergeTop.Current?.HideCar();
    public override void RefreshSelected(Position cell) => UIMergeBottom.Current?.SetSelectPos(cell, hideFrame: false);

    public override void PlayCollect(int needIndex, MergeTask.TaskItem task, Position cell, bool fromBag, bool isLast) =>
        UIMergeTop.Current?.PlayCollect(needIndex, task, cell, fromBag, isLast);

    public override void OnTaskRemove(MergeTask.TaskItem task)
    {
        UIMergeTop.Current?.OnTaskRemove(task);
        UIMergeBottom.Current?.OnTaskRemove(task);
    }

    public override void PlayChangeContainerBagItem(int x, int y)
    {
        // The running motion is stopped before the change is played, so that the two don't overlap
        // on one block.
        m_blocks[x, y]?.StopAgile();
        m_blocks[x, y]?.PlayChangeContainerBagItem();
        // Runs even if the cell has no block, so the bottom bar shows the present state.
        RefreshSelected(new(x, y));
    }

    public override void OnPushToBag(bool success)
    {
        // The note needs a failed push, a bag that is open, its window not active, and a button to
        // show the note at.
        if (!success && ItemBagManager.Instance!.IsItemBagOpen() && !Windows.IsActive<UIItemBag>() && UIMergeBottom.Current?.GetBagTransform() is { } button)
            BlockTip.Show(BlockTip.BoardIsFull, button);
    }

    /// <summary>A note over the first row would slip behind the orders, so it rises before them.</summary>
    protected override void ShowNote(string icon, Position cell, Transform ground)
    {
        // The orders belong to another camera. The cell's place goes from the game camera's world
        // to the screen and from there into the UI camera's world, or the note would land
        // elsewhere.
        if (cell.y == 0 && UIMergeTop.Current is { } orders)
            BlockTip.Show(icon, GlobalVars.cameraUI!.ScreenToWorld(GlobalVars.cameraGame!.WorldToScreen(ground.Position)), orders.transform, order: 0);
        else
            base.ShowNote(icon, cell, ground);
    }

    public override void ShowTranslatorTip(Position cell, int materialId) => UIMergeBottom.Current?.ShowTranslatorTip(GetBlock(cell), materialId);
    public override void OnAreaFull() => UIMergeBottom.Current?.OnAreaFull();
    public override void RefreshRewardItems() => UIMergeTop.Current?.RefreshGiftBtn(hideImg: false);
    public override void OnItemCountChange() => UIMergeTop.Current?.TrySortItem();
}
