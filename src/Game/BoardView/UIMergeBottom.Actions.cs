namespace Pebblewick;

/// <summary>What can be done with the selected item.</summary>
partial class UIMergeBottom
{
    public enum BtnType { Empty = 0, SkipCd = 1, OpenNow = 3, Unlock = 4, Cell = 5, Sell = 6, Remove = 7, Undo = 8, SellAndSkipCd = 11 }

    SceneObject buttonRemove = null!, buttonSell = null!, buttonCell = null!, buttonBreakBubble = null!, buttonUnlock = null!,
        buttonOpenNow = null!, buttonSkipCd = null!, buttonUndo = null!;

    void CreateButtons()
    {
        buttonRemove = Bind("ButtonRemove", RemoveSelectItem);
        buttonSell = Bind("ButtonSell", RemoveSelectItem);
        buttonCell = Bind("ButtonCell", OnClickCell);
        buttonBreakBubble = Bind("ButtonBreakBubble", OnClickBreakBubble);
        buttonUnlock = Bind("ButtonUnlock", UnlockGift);
        buttonOpenNow = Bind("ButtonOpenNow", OpenGiftNow);
        buttonSkipCd = Bind("ButtonSkipCd", SkipCd);
        buttonUndo = Bind("ButtonUndo", GetRemovedItemBack);
    }

    SceneObject Bind(string name, Action action)
    {
        AddClickEvent(name, action);
        return Find(name, transform)!.Object;
    }

    void ShowButtons(MergeItem item)
    {
        string price = m_price == 0 ? LocalizationManager.GetLocalizationStr("UI_Btn_Free") : $"{m_price}";
        int worth = Catalogue.GetSellPrice(item.groupId, item.mergeLevel);
        bool canSell = MergeLogic.Instance!.CanRemove(item);
        switch (curNormalBoardType)
        {
            case NormalBoardType.Gift:
                int seconds = Catalogue.GetGiftConfig(item.groupId, item.mergeLevel)?.lockTime ?? 0;
                SetButton(BtnType.Unlock, LockTimeText(TimeSpan.FromSeconds(seconds)));
                break;
            case NormalBoardType.UnlockGift:
                SetButton(BtnType.OpenNow, price);
                break;
            case NormalBoardType.Bubble:
                SetButton(BtnType.Cell, price);
                break;
            case NormalBoardType.AutoContainerCD or NormalBoardType.ContainerCD:
                SetButton(canSell ? BtnType.SellAndSkipCd : BtnType.SkipCd, price, $"+{worth}");
                break;
            default:
                SetButton(!canSell ? BtnType.Empty : worth > 0 ? BtnType.Sell : BtnType.Remove, "", $"+{worth}");
                break;
        }
    }

    /// <summary>Hours, minutes and seconds, each left out when it is 0.</summary>
    public static string LockTimeText(TimeSpan time) => (time.Hours > 0 ? $"{time.Hours}h" : "") + BlockView.Text(time);

    void SetButton(BtnType type, string price = "", string worth = "")
    {
        Show(buttonRemove, type == BtnType.Remove);
        Show(buttonSell, type is BtnType.Sell or BtnType.SellAndSkipCd, worth);
        Show(buttonCell, type == BtnType.Cell, price);
        Show(buttonBreakBubble, type == BtnType.Cell);
        Show(buttonUnlock, type == BtnType.Unlock, price);
        Show(buttonOpenNow, type == BtnType.OpenNow, price);
        Show(buttonSkipCd, type is BtnType.SkipCd or BtnType.SellAndSkipCd, price);
        Show(buttonUndo, type == BtnType.Undo);
    }

    void Show(SceneObject button, bool isSeen, string text = "")
    {
        button.SetActive(isSeen);
        if (isSeen && text.Length > 0)
            GetChildComponent<Label>("Text", button.Transform)!.Text = text;
    }

    void Redraw() => SetSelectPos(m_selectPos, hideFrame: false);

    void RemoveSelectItem()
    {
        if (m_item is not { } sold)
            return;
        MergeLogic.Instance!.RemoveSelectItem();
        m_item = null;
        m_timeShow = false;
        m_timeTrans.SetActive(false);
        SetMidText(NameOf(sold.Id), "", Text("Undo"), Catalogue.GetItemIcon(sold.Id));
        SetButton(BtnType.Undo);
    }

    static void GetRemovedItemBack() => MergeLogic.Instance!.GetRemovedItemBack();

    /// <summary>Only one gift opens at a time. The board tells when it is another one.</summary>
    void UnlockGift()
    {
        if (MergeLogic.Instance!.StartUnlockGift())
            Redraw();
        else
            SetSelectPos(Position.UnAvailablePos, hideFrame: true);
    }

    void OpenGiftNow()
    {
        MergeLogic.Instance!.OpenGiftNow(m_price);
        Redraw();
    }

    void SkipCd()
    {
        MergeLogic.Instance!.SkipCd(m_price);
        Redraw();
    }

    void OnClickCell()
    {
        if (m_item is not { } bubble)
            return;
        MergeLogic.Instance!.KeepBubbleData(bubble.rewardFromId);
        MergeLogic.Instance.BuyBubble(m_price);
        Redraw();
    }

    void OnClickBreakBubble()
    {
        MergeLogic.Instance!.BreakBubble(m_selectPos);
        Redraw();
    }

    void OpenItemInfo()
    {
        if (m_item is not { } item)
            return;
        int shown = item.rewardCd > 0 ? item.rewardFromId : item.Id;
        UIMergeItemInfo.Open(MergeDataManager.GetMergeGroupId(shown), MergeDataManager.GetMergeLevel(shown));
    }
}
