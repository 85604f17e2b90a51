namespace Pebblewick;

/// <summary>Explains an item: its whole chain with what the player has found of it, what it gives, and what it comes from.</summary>
public sealed partial class UIMergeItemInfo : UIWindow
{
    /// <summary>The room below the resource bar. What would be higher is drawn smaller.</summary>
    const float MostHeight = 1980;

    /// <summary>What the player hasn't had yet.</summary>
    internal static readonly Color ColorGrey = new(.7f, .7f, .7f, .65f);

    /// <summary>The items from which the player went on to others.</summary>
    readonly Stack<int> stackItems = [];

    [Child("Panel")] RectTransform m_panel = null!;
    [Child("Title")] Label m_title = null!;
    [Child("ButtonBack")] SceneObject buttonBack = null!;
    [Child("ImageEmpty")] SceneObject emptyImg = null!;
    [Child("BtnView")] SceneObject btnView = null!;
    [Child("BtnTips")] SceneObject btnTips = null!;
    [Child("BtnFlashSale")] SceneObject btnFlashSale = null!;
    [Child("ButtonMaterials")] SceneObject buttonInfo = null!;
    [Child("ImageFrame")] Transform imageFrame = null!;
    [Child("Item{1..16}")] UIMergeItem[] mergeItems = null!;
    int currentGroup = -1, currentLevel = -1;

    /// <summary>The player came from the board, which can show a tip and take what is bought.</summary>
    bool popFromGame;

    bool m_forceShow, m_nextFrameRebuild;

    static MergeDataManager Catalogue => MergeDataManager.Instance!;
    static MergeLogic Board => MergeLogic.Instance!;

    public static void Open(int groupId, int mergeLevel, bool popFromGame = true) =>
        Windows.Pop<UIMergeItemInfo>(window => window.SetItem(groupId, mergeLevel, forceShow: true, popFromGame));

    protected override void OnPreShow()
    {
        if (ComesBack)
            Refresh();   // the shop above it may have sold something
    }

    protected override void OnUpdate()
    {
        if (!m_nextFrameRebuild)
            return;
        m_nextFrameRebuild = false;
        transform.ForceRebuildLayout();
        m_panel.LocalScale = new(Math.Min(1, MostHeight / m_panel.Height));
        FitScreen();
        if (currentLevel >= 0 && currentLevel < mergeItems.Length)
            imageFrame.LocalPosition = mergeItems[currentLevel].Object.Transform.LocalPosition;
    }

    /// <param name="forceShow">Shows the picture of the item even if the player has never met it.</param>
    public void SetItem(int groupId, int mergeLevel, bool forceShow, bool popFromGame)
    {
        (currentGroup, currentLevel, m_forceShow, this.popFromGame) = (groupId, mergeLevel, forceShow, popFromGame);
        Refresh();
    }

    void Refresh()
    {
        m_nextFrameRebuild = true;
        m_title.Text = LocalizationManager.GetLocalizationStr(Catalogue.GetItemNickName(currentGroup));
        buttonBack.SetActive(stackItems.Count > 0);
        emptyImg.SetActive(stackItems.Count == 0);
        for (int i = 0; i < mergeItems.Length; i++)
            mergeItems[i].Refresh(i);
        RefreshLists();
        int mergeId = MergeDataManager.GetMergeId(currentGroup, currentLevel);
        btnTips.SetActive(popFromGame && Board.IsPlaying && Board.GetTipPosition(mergeId).Count > 0);   // also a little board and the map open it
        btnFlashSale.SetActive(popFromGame && FlashSalesManager.Instance is { } sale && (sale.GetFlashItemById(mergeId) != null || sale.HasGroupItem(mergeId)));
        btnView.SetActive(btnTips.ActiveSelf || btnFlashSale.ActiveSelf);
        buttonInfo.SetActive(MaterialItemManager.Instance is { } materials && (materials.IsMaterialGroup(currentGroup) || materials.GetMaterialBox(currentGroup, currentLevel) != null));
    }

    /// <summary>Goes on to another item, from which a way leads back.</summary>
    public void PopItemInfo(int groupId, int mergeLevel)
    {
        if (Catalogue.IsAvailableItem(currentGroup, currentLevel))
            stackItems.Push(MergeDataManager.GetMergeId(currentGroup, currentLevel));
        SetItem(groupId, mergeLevel, forceShow: false, popFromGame);
    }

    [Click("ButtonBack")]
    void OnClickBack()
    {
        if (!stackItems.TryPop(out int mergeId))
            return;
        MergeDataManager.ParseMergeId(mergeId, out int groupId, out int mergeLevel);
        SetItem(groupId, mergeLevel, forceShow: false, popFromGame);
    }

    [Click("ButtonClose")]
    void OnClickClose()
    {
        stackItems.Clear();
        Windows.ClosePop();
    }

    protected override void OnBackKey()
    {
        if (stackItems.Count > 0)
            OnClickBack();
        else
            OnClickClose();
    }

    [Click("ButtonMaterials")]
    static void OnClickInfo() => Windows.PopSub<UIMaterialHelp>();

    /// <summary>Leads to what is on sale of this chain.</summary>
    [Click("BtnFlashSale")]
    static void OnClickFlashSale()
    {
        UIShop.Open(popSub: true);
        Windows.Get<UIShop>().SetTop();
    }

    /// <summary>Lets the board show where the item comes from. The way back to the items before stays for the next time.</summary>
    [Click("BtnTips")]
    void OnClickTips()
    {
        Windows.ClosePop();
        List<Position> cells = Board.GetTipPosition(MergeDataManager.GetMergeId(currentGroup, currentLevel));
        foreach (Position cell in cells)
        {
            Board.PlayContainerHelp(cell, loop: false);
            GameAudioManager.PlaySound("sound_tasktip");
        }
        if (cells.Count == 0 || !GameApp.StartPerDayLogic("LogedClickCollectItem"))
            return;
        AnalyticsManager.LogEvent<AnalyticsGA>("ClickTip");
        AnalyticsManager.LogEvent<AnalyticsFirebase>("ClickTip");
    }
}
