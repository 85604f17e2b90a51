namespace Pebblewick;

/// <summary>The list of orders. Those that are ready stand in front.</summary>
partial class UIMergeTop
{
    const float ScrollSeconds = .2f;

    readonly List<UITaskItem> m_newItems = [], m_removeItems = [];

    /// <summary>How many cards show each of the villagers.</summary>
    readonly int[] m_roles = new int[UITaskItem.Roles];

    bool m_needSortItem;

    /// <summary>Cards that are on their way out.</summary>
    int m_vanishing;

    /// <summary>A scroll that waits until the list stands still.</summary>
    (RectTransform Child, bool WithAnim)? m_scrollTo;

    Action? m_onScrolled;
    Tween? m_moveTween;

    /// <summary>The cards in the order in which they stand.</summary>
    public List<UITaskItem> taskItems { get; private set; } = [];

    /// <summary>Makes a card, which comes with the next <see cref="RefreshNewTaskItem"/>.</summary>
    public virtual void OnTaskAdd(MergeTask.TaskItem task, int missionId)
    {
        if (IsOnCar(task))
            return;
        var item = MakePart<UITaskItem>(defaultItem.Object.Copy(content));
        item.SetData(task);
        m_newItems.Add(item);
    }

    public virtual void OnTaskRemove(MergeTask.TaskItem task)
    {
        if (m_newItems.FindLast(item => item.taskItem == task) is { } unseen)
        {
            m_newItems.Remove(unseen);
            unseen.Release();
        }
        else if (taskItems.Find(item => item.taskItem == task) is { } shown)
            m_removeItems.Add(shown);
    }

    /// <summary>Lets the cards of removed orders go, except those whose things still fly to them.</summary>
    public virtual void OnTaskRemoveRefreshTask()
    {
        UITaskItem[] leaving = [.. m_removeItems.Where(static item => !item.AwaitsThings)];
        m_removeItems.RemoveAll(leaving.Contains);
        foreach (UITaskItem item in leaving)
        {
            taskItems.Remove(item);
            m_vanishing++;
            EventStateManager.BeginEvent(EventStateManager.EventType.FinishMergeTask);
            item.Vanish(() =>
            {
                if (item.transform.Destroyed)
                    return;
                m_vanishing--;
                EventStateManager.EndEvent(EventStateManager.EventType.FinishMergeTask);
                item.Release();
                RefreshNewTaskItem();
            });
        }
    }

    public virtual void RefreshNewTaskItem()
    {
        RefreshNewItem();
        TrySortItem();
    }

    void RefreshNewItem()
    {
        if (m_newItems.Count > 0)
        {
            UITaskItem[] items = [.. m_newItems];
            m_newItems.Clear();
            taskItems.AddRange(items);
            SortItem(withAnim: true);
            foreach (UITaskItem item in items)
                item.Appear();
        }
        MergeLogic.Instance?.OnItemCountChange();
    }

    public void RefreshAllUsingTaskItem()
    {
        taskItems.ForEach(static item => item.RefreshView());
        car.CheckFinished();
    }

    /// <summary>Sorts the cards with its next update.</summary>
    public virtual void TrySortItem() => m_needSortItem = true;

    public bool IsSorting() => m_itemContainer.IsPlaying;

    /// <param name="withAnim">Lets the cards slide, as they do to make room for new ones.</param>
    void SortItem(bool withAnim)
    {
        RefreshAllUsingTaskItem();
        taskItems = [.. taskItems.OrderByDescending(static item => item.finishedPercent)];
        foreach (UITaskItem item in taskItems)
            item.transform.SetAsLast();
        m_mission.Object.Transform.SetAsLast();
        PlaceButtons();
        PlaceFirst(makesRoom: withAnim);
        m_itemContainer.Refresh(withAnim ? SlideSeconds : 0);
    }

    /// <summary>
    /// In a wide window the row stands over the middle of the board. It moves left when orders come, and not back while one looks. Buttons that
    /// come and go before the orders leave them where they are. So does an order that comes while a served one still stands there: who serves
    /// quickly would miss the next.
    /// </summary>
    /// <param name="makesRoom">Orders have come, and the others slide.</param>
    void PlaceFirst(bool makesRoom)
    {
        float buttons = 0, length = itemPadding * 2;
        for (int i = 0; i < content.Count; i++)
        {
            float room = content[i].Object.ActiveSelf ? itemSpacing + content[i].Object.Rect.Width : 0;
            length += room;
            buttons += m_columns.Contains(content[i].Object.Rect) ? room : 0;
        }
        float free = Math.Max(0, m_scroll.Object.Rect.Width - length), middle = free / 2, still = m_ordersFrom - buttons;
        bool serves = m_vanishing > 0 || taskItems.Exists(static card => card.AwaitsThings);
        float lead = Time.Real < m_centredUntil ? middle : makesRoom && !serves ? Math.Min(still, middle) : still;
        m_itemContainer.Lead = ScreenAdaption.Instance.IsWide ? Math.Clamp(lead, 0, free) : 0;
        m_ordersFrom = m_itemContainer.Lead + buttons;
    }

    /// <summary>For a moment the row takes the middle anew, whatever still comes into it.</summary>
    void Centre() => m_centredUntil = Time.Real + 1;

    void OnScreenChange()
    {
        Centre();
        TrySortItem();
    }

    double m_centredUntil;

    /// <summary>Where the orders begin, behind the buttons.</summary>
    float m_ordersFrom;

    /// <summary>Scrolls to a child of the list as soon as it stands still.</summary>
    /// <param name="onComplete">Also told when another scroll takes its place, or the bar goes.</param>
    public virtual void MoveScroll(int index, bool withAnim = true, Action? onComplete = null) =>
        MoveScroll(content[index >= 0 && index < content.Count ? index : 0].Object.Rect, withAnim, onComplete);

    public void MoveScroll(RectTransform child, bool withAnim, Action? onComplete)
    {
        m_moveTween?.Kill();
        EndScroll();
        (m_scrollTo, m_onScrolled) = ((child, withAnim), onComplete);
        if (!Activite)
            EndScroll();
    }

    void UpdateScroll()
    {
        if (m_scrollTo is not var (child, withAnim) || m_needSortItem || IsSorting())
            return;
        m_scrollTo = null;
        float hidden = content.Width - m_scroll.Object.Rect.Width;
        if (child.Destroyed || hidden <= 0)
        {
            EndScroll();
            return;
        }
        float target = Math.Clamp((child.AnchoredPosition.X - child.Width / 2 - itemPadding - itemSpacing) / hidden, 0, 1);
        float seconds = withAnim ? Math.Abs(m_scroll.Position.X - target) * ScrollSeconds : 0;
        m_moveTween = Tween.To(m_scroll, static view => view.Position.X, static (view, x) => view.Position = new(x, 0), target, seconds).OnComplete(EndScroll).Play();
    }

    void EndScroll()
    {
        Action? done = m_onScrolled;
        m_onScrolled = null;
        done?.Invoke();
    }

    /// <summary>The order that the balloon serves, if there is a card of it.</summary>
    public MergeTask.TaskItem? GetBallTaskItem() => BallCard?.taskItem;

    /// <summary>The villager who gives it; -1 for somebody on the map.</summary>
    public int GetBallTaskRole() => BallCard?.m_npcIndex ?? 0;

    /// <summary>The picture of somebody on the map.</summary>
    public string? GetBallTaskGiver() => BallCard?.Giver;

    /// <summary>The next order may have the same number as the one that the balloon serves.</summary>
    UITaskItem? BallCard => taskItems.Find(static card => card.taskItem == HotAirBalloonManager.Instance?.TaskItem);

    /// <summary>The card of an order. One that leaves may have the same number.</summary>
    public UITaskItem? GetTaskItem(MergeTask.TaskItem task) => taskItems.Find(item => item.taskItem == task);

    /// <summary>Where the card of an order is on the screen; the origin when it has none.</summary>
    public Vector2 GetTaskScreenPoint(MergeTask.TaskItem task)
    {
        Vector3 point = GetTaskItem(task) is { } card ? GlobalVars.cameraUI!.WorldToScreen(card.transform.Position) : default;
        return new(point.X, point.Y);
    }

    /// <summary>Shows which orders an item helps.</summary>
    public void PlayTrigger(int groupId, int level) => taskItems.ForEach(item => item.PlayTrigger(groupId, level));

    /// <summary>Completes the first order that is ready and needs this item, as a tap on its button does.</summary>
    public virtual bool FinishTaskByClick(int mergeId)
    {
        if (taskItems.Find(item => item.m_finished && item.taskItem.collects.Exists(need => need.mergeId == mergeId)) is not { } ready)
            return false;
        ready.OnClickCollect();
        return true;
    }

    /// <summary>Takes a villager whom no other card shows, if there is one left.</summary>
    int GetRole(int preferred)
    {
        int free = m_roles[preferred] == 0 ? preferred : Array.IndexOf(m_roles, 0);
        int role = free >= 0 ? free : preferred;
        m_roles[role]++;
        return role;
    }

    void ReleaseRole(int role) => m_roles[role]--;
}
