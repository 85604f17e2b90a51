namespace Pebblewick;

/// <summary>
/// An order that was served: its items fly to it, its card leaves while its rewards rise, the pig counts, and the board shows what one could do
/// next. Who serves fast has the items of several on their way, and then one order after another shows what it brings.
/// </summary>
partial class UIMergeTop
{
    const float FlightPace = .5f;

    sealed record Delivery(MergeTask.TaskItem Task, UITaskItem? Card)
    {
        /// <summary>It has all its items, and shows what it brings when its turn comes.</summary>
        public bool HasItems { get; set; }
    }

    /// <summary>Served orders that have more to show.</summary>
    readonly List<Delivery> m_deliveries = [];

    /// <summary>The one of them that shows what it brings.</summary>
    Delivery? m_shownDelivery;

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
        Delivery delivery = AwaitDelivery(task, card);
        flight.OnAllComplete(() =>
        {
            if (transform.Alive())
                Deliver(delivery);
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
    void DeliverNothing(UITaskItem card) => Deliver(AwaitDelivery(card.taskItem, card));

    /// <summary>The order has all that it needs.</summary>
    void Deliver(Delivery delivery)
    {
        if (delivery.HasItems)
            return;   // they come late, when nobody waited for them any more
        delivery.HasItems = true;
        OnCollectFlyEnd(delivery.Task);
        ShowNextDelivery();
    }

    void ShowNextDelivery()
    {
        if (m_shownDelivery != null || m_deliveries.Find(static delivery => delivery.HasItems) is not { } next)
            return;
        m_shownDelivery = next;
        void End() => EndDelivery(next);
        if (next.Card != null)
            next.Card.PlayTaskReward(() => TellPig(End));
        else if (IsOnCar(next.Task))
            Windows.Get<UIResPanel>().FlyHome(next.Task.rewards[0], carBoard.Object.Transform, End);
        else
            End();
        OnTaskRemoveRefreshTask();
    }

    /// <summary>
    /// The pig shows what has come into it. A full one tells it, and the game goes on when the player has looked at it. It waits for another
    /// order if he has a window open.
    /// </summary>
    void TellPig(Action onComplete)
    {
        if (!transform.Alive())
            return;
        UIPiggyBankItem? pig = FindCard<UIPiggyBankItem>(PiggyEntry);
        if (!Activite || Windows.CurrentPop != null || PiggyBankManager.Instance?.NeedPopFullWindow() != true)
        {
            pig?.RefreshWithAnim();
            onComplete();
        }
        else if (pig != null)
            pig.PlayEffect(() => ShowFullPig(onComplete));
        else
            ShowFullPig(onComplete);
    }

    void ShowFullPig(Action onComplete)
    {
        if (Activite && Windows.CurrentPop == null && GameBundleManager.HasLoaded("ui/ui_piggybank"))
            Windows.Pop<UIPiggyBankFull>();
        Timer.AddDelayFunc(static () => !Windows.IsActive<UIPiggyBankFull>() && !Windows.IsActive<UIPiggyBank>(), onComplete);
    }

    /// <summary>Whether all have shown what they bring. One that hangs gives way to the next.</summary>
    bool HasDelivered()
    {
        if (m_deliveries.Count == 0 || !m_deliveryWatch.IsOver("A served order"))
            return m_deliveries.Count == 0;
        m_deliveryWatch.Restart();
        if (m_shownDelivery != null)
            EndDelivery(m_shownDelivery);
        else
            Deliver(m_deliveries[0]);
        return m_deliveries.Count == 0;
    }

    void EndDelivery(Delivery delivery)
    {
        if (!m_deliveries.Remove(delivery))
            return;   // it hung, and another one has its turn
        m_shownDelivery = null;
        m_deliveryWatch.Restart();
        if (!transform.Alive())
            return;
        RefreshActiveButtons();
        ShowNextDelivery();
    }

    /// <summary>Holds the game until all orders that were served have shown what they bring.</summary>
    Delivery AwaitDelivery(MergeTask.TaskItem task, UITaskItem? card)
    {
        if (m_deliveries.Count == 0)
            m_deliveryWatch.Restart();
        Delivery delivery = new(task, card);
        m_deliveries.Add(delivery);
        Flow.Begin("CollectFly", FlowManager.ContextPriority.High);
        Flow.Charge("FlyCollectItem").Then(() => Timer.AddDelayFunc(() => HasDelivered() || transform.Destroyed, () =>
        {
            if (transform.Alive())
                Flow.GoToNextFlow();
        }));
        Flow.End();
        return delivery;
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
