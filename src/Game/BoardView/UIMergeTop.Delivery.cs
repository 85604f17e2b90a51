namespace Pebblewick;

/// <summary>Items fly to their order, and its rewards rise from it.</summary>
partial class UIMergeTop
{
    const float FlightPace = .4f;

    /// <summary>Orders whose items or rewards still fly.</summary>
    int m_delivering;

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
        UITaskItem? card = GetTaskItem(task);
        m_delivering++;
        if (card != null)
            card.ExpectThings();
        else if (IsOnCar(task))
            Windows.Get<UIResPanel>().Expect(task.rewards[0]);
        flight.OnAllComplete(() =>
        {
            if (transform.Alive())
                Reward(task, card);
        }).Play();
        AwaitDeliveries();
    }

    /// <summary>Lets the rewards of an order rise that was completed with nothing.</summary>
    void DeliverNothing(UITaskItem card)
    {
        m_delivering++;
        Reward(card.taskItem, card);
        AwaitDeliveries();
    }

    /// <summary>The order has all that it needs: its rewards rise, and it goes.</summary>
    void Reward(MergeTask.TaskItem task, UITaskItem? card)
    {
        OnCollectFlyEnd(task);
        if (card != null)
            card.PlayTaskReward(() => m_delivering--);
        else if (IsOnCar(task))
            Windows.Get<UIResPanel>().FlyHome(task.rewards[0], carBoard.Object.Transform, () => m_delivering--);
        else
            m_delivering--;
        OnTaskRemoveRefreshTask();
    }

    /// <summary>Holds the game until all deliveries have arrived. Who serves fast has several on their way, and none waits for another.</summary>
    void AwaitDeliveries()
    {
        Flow.Begin("CollectFly", FlowManager.ContextPriority.High);
        Flow.Charge("FlyCollectItem").Then(() => Timer.AddDelayFunc(() => m_delivering == 0 || transform.Destroyed, () =>
        {
            if (transform.Alive())
                Flow.GoToNextFlow();
        }));
        Flow.End();
    }

    /// <summary>Where the card shows a need; the origin when there is no card.</summary>
    public Vector3 GetCollectPosition(MergeTask.TaskItem task, int needIndex) =>
        IsOnCar(task) ? car.GetCollectPos(needIndex) : GetTaskItem(task)?.GetCollectPos(needIndex) ?? default;

    public void OnCollectFlyEnd(MergeTask.TaskItem task)
    {
        Vibration.Play(Haptic.Light);
        if (IsOnCar(task))
            car.OnCollectFlyEnd();
        else
            GetTaskItem(task)?.OnCollectFlyEnd();
    }
}
