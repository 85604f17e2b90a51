namespace Pebblewick;

/// <summary>
/// An order that was served: its items fly to it, its card leaves while its rewards rise, the pig counts, and the board shows what one could do
/// next. Who serves fast has the items of several on their way, and then one order after another shows what it brings.
/// </summary>
partial class UIMergeTop
{
    const float FlightPace = .5f;

    /// <summary>Served orders that have more to show.</summary>
    int m_delivering;

    /// <summary>Those of them that have all their items. The first one plays.</summary>
    readonly Queue<(MergeTask.TaskItem Task, UITaskItem? Card)> m_delivered = [];

    readonly HangWatch m_deliveryWatch = new();

    static FlowManager Flow => GameApp.Instance!.GlobalFlowManager;

    /// <summary>Flies an item from its cell, or from the bag, to the order.</summary>
    /// <param name="isLast">The order has all that it needs when this one lands.</param>
    public virtual void PlayCollect(int needIndex, MergeTask.TaskItem task, Position cell, bool fromBag, bool isLast)
    {
        string icon = MergeDataManager.Instance!.GetItemIcon(task.collects[needIndex].mergeId);
        Vector3 to = GetCollectPosition(task, needIndex);
        Vector3 from = fromBag ? UIMergeBottom.Current?.GetBagPosition() ?? to : MergeLogic.Instance!.GetGridPos(cell.x, cell.y);
        AgileManager.BaseMode flight = FlyWithTail("CollectElement", icon).MoveFromTo(from, to).SetTimeScale(FlightPace);
        if (!isLast)
        {
            flight.Play();
            return;
        }
        UITaskItem? card = GetTaskItem(task);
        if (card != null)
            card.AwaitsThings = true;
        AwaitDelivery();
        flight.OnAllComplete(() =>
        {
            if (transform.Alive())
                Deliver(task, card);
        }).Play();
    }

    /// <summary>A flight of an item that leaves a light behind it.</summary>
    internal static AgileManager.Mode1Agile FlyWithTail(string preset, string icon)
    {
        AgileManager.Mode1Agile flight = AgileManager.Mode1(preset);
        if (GameApp.Instance!.CurentState!.Pool.CreateTemplate("Effect_CollectFly", null, SceneObjectPool.CacheLevel.NoRelease) is not { } item)
            return flight.Image(icon);
        item.Find<Image>()!.SetSprite(icon);
        return flight.Object(item);
    }

    /// <summary>Lets an order go that was completed with nothing.</summary>
    void DeliverNothing(UITaskItem card)
    {
        AwaitDelivery();
        Deliver(card.taskItem, card);
    }

    /// <summary>The order has all that it needs.</summary>
    void Deliver(MergeTask.TaskItem task, UITaskItem? card)
    {
        OnCollectFlyEnd(task);
        m_delivered.Enqueue((task, card));
        if (m_delivered.Count == 1)
            PlayDelivery();
    }

    void PlayDelivery()
    {
        (MergeTask.TaskItem task, UITaskItem? card) = m_delivered.Peek();
        if (card != null)
            card.PlayTaskReward(TellPig);
        else if (IsOnCar(task))
            Windows.Get<UIResPanel>().FlyHome(task.rewards[0], carBoard.Object.Transform, EndDelivery);
        else
            EndDelivery();
        OnTaskRemoveRefreshTask();
    }

    /// <summary>
    /// The pig shows what has come into it. A full one tells it, and the game goes on when the player has looked at it. It waits for another
    /// order if he has a window open.
    /// </summary>
    void TellPig()
    {
        if (!transform.Alive())
            return;
        UIPiggyBankItem? pig = FindCard<UIPiggyBankItem>(PiggyEntry);
        if (!Activite || Windows.CurrentPop != null || PiggyBankManager.Instance?.NeedPopFullWindow() != true)
        {
            pig?.RefreshWithAnim();
            EndDelivery();
        }
        else if (pig != null)
            pig.PlayEffect(ShowFullPig);
        else
            ShowFullPig();
    }

    void ShowFullPig()
    {
        if (Activite && Windows.CurrentPop == null && GameBundleManager.HasLoaded("ui/ui_piggybank"))
            Windows.Pop<UIPiggyBankFull>();
        Timer.AddDelayFunc(static () => !Windows.IsActive<UIPiggyBankFull>() && !Windows.IsActive<UIPiggyBank>(), EndDelivery);
    }

    bool HasDelivered()
    {
        if (m_delivering > 0 && m_deliveryWatch.IsOver("A served order"))
            EndDelivery();
        return m_delivering == 0;
    }

    void EndDelivery()
    {
        m_delivering = Math.Max(0, m_delivering - 1);   // it may come late, when nobody waits for it any more
        m_deliveryWatch.Restart();
        if (!transform.Alive())
            return;
        RefreshActiveButtons();
        if (m_delivered.TryDequeue(out _) && m_delivered.Count > 0)
            PlayDelivery();
    }

    /// <summary>Holds the game until all orders that were served have shown what they bring.</summary>
    void AwaitDelivery()
    {
        if (m_delivering++ == 0)
            m_deliveryWatch.Restart();
        Flow.Begin("CollectFly", FlowManager.ContextPriority.High);
        Flow.Charge("FlyCollectItem").Then(() => Timer.AddDelayFunc(() => HasDelivered() || transform.Destroyed, () =>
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
