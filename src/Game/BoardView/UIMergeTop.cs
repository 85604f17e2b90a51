namespace Pebblewick;

/// <summary>The bar above the board, with the orders and the reward box. It comes and goes with the board.</summary>
public partial class UIMergeTop : UIWindow
{
    const float itemPadding = 10, itemSpacing = 10, SlideSeconds = .2f;

    [Child("Orders")] ScrollView m_scroll = null!;
    [Child("Content")] RectTransform content = null!;

    /// <summary>What all cards are copied from.</summary>
    [Child("TaskItem")] UITaskItem defaultItem = null!;

    [Child("ButtonEnergyBooster")] Image m_buttonEnergyBooster = null!;
    [Child("ButtonSkin")] SceneObject m_buttonSkin = null!;
    [Child("UIMissionItem")] UIMissionItem_Collect m_mission = null!;
    [Child("DailyRewardTip")] DailyRewardTip m_dailyRewardTip = null!;
    LayoutContainerLine m_itemContainer = null!;

    /// <summary>The bar above the board; null when there is none, as on the way to a map.</summary>
    public static UIMergeTop? Current { get; set; }

    public override bool IsHud => true;
    public override string GetTemplateRenderNodePath() => "UI/Normal";

    protected override void OnCreate()
    {
        m_itemContainer = new(content, LayoutContainerLine.Axis.Horizontal, itemPadding, itemSpacing, fitterSize: true);
        CreateColumns();
        Current = this;
        foreach (MergeTask.TaskItem task in MergeTaskManager.Instance?.currentTasks ?? [])
            OnTaskAdd(task, 0);
        // Orders bear signs of both.
        MessageCenter.AddListener(MessageName.ON_LOCALRANKING_CHANGE, TrySortItem);
        MessageCenter.AddListener(MessageName.ON_FLASHSALE_REFRESH, TrySortItem);
        ScreenAdaption.Instance.AddListener(OnScreenChange);
        foreach (string news in s_hintNews)
            MessageCenter.AddListener(news, RefreshActiveButtons);
    }

    [Click("ButtonEnergyBooster")]
    static void OnClickEnergyBooster() => Windows.Pop<UIEnergyBooster>();

    [Click("ButtonSkin")]
    static void OnClickSkin() => Windows.Pop<UIChangeSkin>();

    protected override void OnPreShow()
    {
        RefreshEnergyBooster();
        RefreshGiftBtn(hideImg: false);
        RefreshSkin();
        RefreshActiveButtons();
        RefreshNewItem();
        RefreshMissionItem();
        RefreshCar();
        m_placedUntil = Time.Real + 1;
        MoveScroll(0, withAnim: false);
    }

    protected override void OnPreHide()
    {
        EndShows();
        m_dailyRewardTip.Hide();
    }

    protected override void OnUpdate()
    {
        // What flies to a button finds it as it was, and none comes before the others can make room.
        if (m_landing == 0 && m_deliveries.Count == 0 && m_vanishing == 0)
            UpdateButtons();
        // A card that leaves keeps its place until it is gone.
        if (m_needSortItem && !EventStateManager.HasEvent(EventStateManager.EventType.FinishMergeTask))
        {
            SortItem(withAnim: false);
            m_needSortItem = false;
        }
        UpdateScroll();
        foreach (UITaskItem item in taskItems)
            item.Update();
        carBoard.Update();
        m_footEntries.Update();
    }

    protected override void OnDestroy()
    {
        MessageCenter.RemoveListener(MessageName.ON_LOCALRANKING_CHANGE, TrySortItem);
        MessageCenter.RemoveListener(MessageName.ON_FLASHSALE_REFRESH, TrySortItem);
        ScreenAdaption.Instance.RemoveListener(OnScreenChange);
        foreach (string news in s_hintNews)
            MessageCenter.RemoveListener(news, RefreshActiveButtons);
        if (Current == this)
            Current = null;
        EndShows();
        for (; m_vanishing > 0; m_vanishing--)
            EventStateManager.EndEvent(EventStateManager.EventType.FinishMergeTask);
    }

    /// <summary>Lets those go on who wait for something to be seen here.</summary>
    void EndShows()
    {
        EndScroll();
        m_weekBoards?.Stop();
    }

    /// <summary>Shows the mission that the player has, if any.</summary>
    public void RefreshMissionItem()
    {
        m_mission.Refresh();
        TrySortItem();
    }

    /// <summary>Flies what was collected for the mission from its cell.</summary>
    public virtual void OnCollectMission(Position cell, Action? onComplete, Action? onStart) => m_mission.OnCollectMission(cell, onComplete, onStart);

    /// <summary>The way to the looks of the board.</summary>
    public void RefreshSkin() => m_buttonSkin.SetActive(SkinManager.Instance?.IsMergeSkinActive() == true);

    public Transform GetSkinTrans() => m_buttonSkin.Transform;

    /// <summary>The way to the booster's window, which shows whether it is on.</summary>
    public void RefreshEnergyBooster()
    {
        m_buttonEnergyBooster.Object.SetActive(EnergyBoosterManager.IsActive());
        m_buttonEnergyBooster.SetSprite(EnergyBoosterManager.Instance is { IsBoosterOpen: true } ? "btn_booster_on" : "btn_booster_off");
    }
}
