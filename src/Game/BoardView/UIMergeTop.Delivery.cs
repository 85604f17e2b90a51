namespace Pebblewick;

/// <summary>Items fly to their order, and its rewards rise from it.</summary>
partial class UIMergeTop
{
    const float FlightPace = .5f;

    static IDevice Device => Host.Current.Platform.Device;

    static FlowManager Flow => GameApp.Instance!.GlobalFlowManager;

    /// <summary>Flies an item from its cell, or from the bag, to the order.</summary>
    /// <param name="isLast">The order's rewards come now.</param>
    public virtual void PlayCollect(int needIndex, MergeTask.TaskItem task, Position cell, bool fromBag, bool isLast)
    {
        string icon = MergeDataManager.Instance!.GetItemIcon(task.collects[needIndex].mergeId);
        Vector3 to = GetCollectPosition(task, needIndex);
        Vector3 from = fromBag ? UIMergeBottom.Current?.GetBagPosition() ?? to : MergeLogic.Instance!.GetGridPos(cell.x, cell.y);
        AgileManager.BaseMode flight = AgileManager.Mode1("CollectElement").Image(icon).MoveFromTo(from, to).SetTimeScale(FlightPace);
        if (!isLast)
        {
            flight.Play();
            return;
        }
        Flow.Begin("CollectFly", FlowManager.ContextPriority.High);
        Flow.Charge("FlyCollectItem").Then(() => flight.OnAllComplete(() =>
        {
            if (transform.Destroyed)
                return;
            OnCollectFlyEnd(task);
            OnTaskRemoveRefreshTask();
            Flow.GoToNextFlow();
        }).Play());
        PlayTaskReward(task, null);
    }

    /// <summary>Adds the rewards to the sequence that was begun, and closes it.</summary>
    public void PlayTaskReward(MergeTask.TaskItem task, Action? onComplete)
    {
        if (GetTaskItem(task) is { } item)
        {
            Flow.Charge("FlyStar").Then(() => item.PlayTaskReward(() =>
            {
                onComplete?.Invoke();
                Flow.GoToNextFlow();
            }));
        }
        else
            onComplete?.Invoke();
        Flow.End();
    }

    /// <summary>Where the card shows a need; the origin when there is no card.</summary>
    public Vector3 GetCollectPosition(MergeTask.TaskItem task, int needIndex) => GetTaskItem(task)?.GetCollectPos(needIndex) ?? default;

    public void OnCollectFlyEnd(MergeTask.TaskItem task)
    {
        Device.Vibrate(Haptic.Light);
        GetTaskItem(task)?.OnCollectFlyEnd();
    }
}
