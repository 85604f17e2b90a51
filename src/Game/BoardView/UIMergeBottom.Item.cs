namespace Pebblewick;

/// <summary>What the bar says about the selected item.</summary>
partial class UIMergeBottom
{
    public enum NormalBoardType
    {
        None, BagUnlock, Gift, UnlockGift, Bubble, SpecialItem, CollectItem, Normal, AutoContainerCD, ContainerCD, ContainerNormal,
    }

    const float RefreshSeconds = 1;

    /// <summary>The gifts of this group open at once, for nothing.</summary>
    const int FreeGiftGroup = 22;

    Position m_selectPos = Position.UnAvailablePos;
    MergeItem? m_item;
    NormalBoardType curNormalBoardType;

    /// <summary>In diamonds, as the buttons show it; -1 before they show one.</summary>
    int m_price = -1;

    bool m_timeShow;
    double m_nextRefresh;

    Label m_textName = null!, textLevel = null!, midText = null!, timeText = null!;
    SceneObject m_timeTrans = null!, frontItemBtn = null!;
    Image imageFrontItem = null!, imageBubbleItem = null!;

    static MergeDataManager Catalogue => MergeDataManager.Instance!;

    void CreateItemBoard()
    {
        m_textName = GetChildComponent<Label>("TextItemName")!;
        textLevel = GetChildComponent<Label>("TextItemInfoLevel")!;
        midText = GetChildComponent<Label>("TextItemInfo")!;
        timeText = GetChildComponent<Label>("TwoRowTextTime")!;
        m_timeTrans = Find("TimeTransform", transform)!.Object;
        frontItemBtn = Find("FrontImageBg", transform)!.Object;
        imageFrontItem = GetChildComponent<Image>("FrontImage")!;
        imageBubbleItem = GetChildComponent<Image>("ImageBubbleItem")!;
        AddClickEvent("FrontImageBg", OpenItemInfo);
        CreateButtons();
    }

    public virtual void SetSelectPos(Position cell, bool hideFrame)
    {
        m_selectPos = cell;
        m_item = cell.IsAvailable() ? MergeLogic.Instance?.GetMergeItem(cell) : null;
        m_price = -1;
        m_timeShow = false;
        m_timeTrans.SetActive(false);
        if (m_item is not { } item)
        {
            curNormalBoardType = NormalBoardType.None;
            SetMidText("", "", Text("Empty"), "");
            SetButton(BtnType.Empty);
            return;
        }
        curNormalBoardType = TypeOf(item);
        bool isBubble = curNormalBoardType == NormalBoardType.Bubble;
        int shown = isBubble ? item.rewardFromId : item.Id;
        SetMidText(NameOf(shown), isBubble ? "" : GetFrontStr(shown), Describe(item), Catalogue.GetItemIcon(shown), isBubble);
        m_timeShow = Deadline(item) > 0;
        m_timeTrans.SetActive(m_timeShow);
        if (m_timeShow)
            RefreshTime();
        else
            ShowButtons(item);
    }

    static NormalBoardType TypeOf(MergeItem item) => item switch
    {
        { giftLock: true } => NormalBoardType.Gift,
        { giftCd: > 0 } => NormalBoardType.UnlockGift,
        { rewardCd: > 0 } => NormalBoardType.Bubble,
        { containerCd: > 0 } => NormalBoardType.AutoContainerCD,
        { products.Count: > 0 } or { refillProducts.Count: > 0 } => NormalBoardType.ContainerNormal,
        { autoContainerCd: > 0, autoProducts.Count: 0 } => NormalBoardType.AutoContainerCD,
        { containerCdPart.Count: > 0 } => NormalBoardType.ContainerCD,
        _ when Catalogue.GetSpecialConfig(item.groupId, item.mergeLevel) != null => NormalBoardType.SpecialItem,
        _ when Catalogue.GetCollectConfig(item.groupId, item.mergeLevel) != null => NormalBoardType.CollectItem,
        _ => NormalBoardType.Normal,
    };

    /// <summary>The end of what runs on it, 0 for nothing.</summary>
    long Deadline(MergeItem item) => curNormalBoardType switch
    {
        NormalBoardType.UnlockGift => item.giftCd,
        NormalBoardType.Bubble => item.rewardCd,
        NormalBoardType.AutoContainerCD => item.containerCd > 0 ? item.containerCd : item.autoContainerCd,
        NormalBoardType.ContainerCD => item.containerCdPart.Count > 0 ? item.containerCdPart[0] : 0,
        _ => 0,
    };

    string Describe(MergeItem item)
    {
        bool isHighest = item.mergeLevel >= Catalogue.GetGroupMaxLevel(item.groupId);
        return curNormalBoardType switch
        {
            NormalBoardType.Gift => Text("RewardBox_CloseMax"),
            NormalBoardType.UnlockGift => Text("RewardBox_Waitting"),
            NormalBoardType.Bubble => Text("Bubble"),
            NormalBoardType.AutoContainerCD or NormalBoardType.ContainerCD => Text("ContainerCD"),
            NormalBoardType.ContainerNormal => Text("Container"),
            NormalBoardType.SpecialItem => DescribeSpecial(Catalogue.GetSpecialConfig(item.groupId, item.mergeLevel)!.item, isHighest),
            NormalBoardType.CollectItem => string.Format(Text("SpItem"), Catalogue.GetCollectConfig(item.groupId, item.mergeLevel)!.count),
            _ => Text(isHighest ? "ItemTipMax" : "ItemTip"),
        };
    }

    static string DescribeSpecial(MergeData.SpecialGameItem kind, bool isHighest) => kind switch
    {
        MergeData.SpecialGameItem.Refill => Text("Additional"),
        MergeData.SpecialGameItem.Scissor => Text("Scissors_Short"),
        MergeData.SpecialGameItem.CopyCam => Text("CopyCam"),
        MergeData.SpecialGameItem.UniversalCard => Text("UniversalCard"),
        MergeData.SpecialGameItem.InfiniteHeart when isHighest =>
            string.Format(Text("InfiniteHeart"), (MergeAppSettingData.Instance.infiniteEnergyDuration + 59) / 60),
        MergeData.SpecialGameItem.InfiniteHeart => Text("ItemTip"),
        _ => "",
    };

    /// <summary>"Level 3/9", or that there is no higher one.</summary>
    static string GetFrontStr(int mergeId)
    {
        (int level, int highest) = (MergeDataManager.GetMergeLevel(mergeId), Catalogue.GetGroupMaxLevel(MergeDataManager.GetMergeGroupId(mergeId)));
        return level >= highest ? Text("MaxLevel") : string.Format(Text("Level"), $"{level + 1}/{highest + 1}");
    }

    static string Text(string key) => LocalizationManager.GetLocalizationStr("UIMergeItemBar_" + key);

    static string NameOf(int mergeId) => LocalizationManager.GetLocalizationStr(
        Catalogue.GetItemName(MergeDataManager.GetMergeGroupId(mergeId), MergeDataManager.GetMergeLevel(mergeId)));

    /// <param name="icon">Empty: no picture.</param>
    void SetMidText(string name, string level, string content, string icon, bool inBubble = false)
    {
        m_textName.Text = name;
        textLevel.Text = level;
        midText.Text = content;
        frontItemBtn.SetActive(icon.Length > 0);
        imageFrontItem.Object.SetActive(!inBubble);
        imageBubbleItem.Object.SetActive(inBubble);
        if (icon.Length > 0)
            (inBubble ? imageBubbleItem : imageFrontItem).SetSprite(icon);
    }

    void RefreshTime()
    {
        if (m_item is not { } item)
            return;
        if (MergeLogic.Instance?.GetMergeItem(m_selectPos) != item || TypeOf(item) != curNormalBoardType)
        {
            SetSelectPos(m_selectPos, hideFrame: false);   // what ran has ended
            return;
        }
        timeText.Text = TimeText(new(Math.Max(0, Deadline(item) - GameApp.ProtectUTCTime.Ticks)));
        int price = GetPrice(item);
        if (price == m_price)
            return;
        m_price = price;
        ShowButtons(item);
    }

    int GetPrice(MergeItem item)
    {
        MergeLogic board = MergeLogic.Instance!;
        return curNormalBoardType switch
        {
            NormalBoardType.UnlockGift => item.groupId == FreeGiftGroup ? 0 : board.GetGiftTimePrice(item.giftCd),
            NormalBoardType.Bubble => board.GetBuyBubblePrice(MergeDataManager.GetMergeGroupId(item.rewardFromId), MergeDataManager.GetMergeLevel(item.rewardFromId)),
            _ => board.GetContainerTimePrice(Deadline(item)),
        };
    }

    /// <summary>From the first unit that isn't 0: "1h0m5s", "45s".</summary>
    public static string TimeText(TimeSpan left) => left switch
    {
        { Hours: > 0 } => $"{left.Hours}h{left.Minutes}m{left.Seconds}s",
        { Minutes: > 0 } => $"{left.Minutes}m{left.Seconds}s",
        { Seconds: > 0 } => $"{left.Seconds}s",
        _ => "",
    };
}
