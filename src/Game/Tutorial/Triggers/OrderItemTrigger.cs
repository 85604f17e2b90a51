namespace Pebblewick;

/// <summary>The first order waits for something, and the board has what leads to it.</summary>
public sealed class OrderItemTrigger : FtueTrigger
{
    public override bool Validate() =>
        Board is { } board && UIMergeTop.Current is { taskItems: [{ taskItem: var order }, ..] } top && !top.IsSorting()
        && MergeTaskManager.Instance!.currentTasks[0] == order && order.collects is [{ mergeId: var wanted }, ..]
        && !board.HasMergeItem(wanted) && board.GetTipPosition(wanted).Count > 0;
}
