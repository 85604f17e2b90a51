namespace Pebblewick;

/// <summary>What can be done with the selected item.</summary>
partial class UIMergeBottom
{
    public enum BtnType
    {
        Empty, SkipCd, WatchAd, OpenNow, Unlock, Cell, Sell, Remove, Undo, CellAndWatchAD = 10, SellAndSkipCd, SkipCdAndWatchAd, OpenNowAndWatchAd,
        Tutorial = 15, SellAndTutorial,
    }

    // Places of the ad service.
    const string OpenGiftAd = "OpenGift", SkipCdAd = "SkipCD", OpenBubbleAd = "OpenBubble";

    /// <summary>An ad never opens a bubble with a higher item, whatever the price, but always one of these groups.</summary>
    const int HighestAdBubble = 7, EnergyGroup = 24, RefillGroup = 32;

    /// <summary>Of what the bar says, beside buttons and without them.</summary>
    const float NarrowText = 270, WideText = 440;

    /// <summary>What the bar offers now.</summary>
    BtnType m_curType;

    SceneObject buttonRemove = null!, buttonSell = null!, buttonCell = null!, buttonBreakBubble = null!, buttonUnlock = null!,
        buttonOpenNow = null!, buttonSkipCd = null!, buttonUndo = null!, buttonWatchAd = null!, buttonInfoBig = null!;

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
        buttonWatchAd = Bind("ButtonWatchAD", OnClickWatchAd);
        buttonInfoBig = Bind("ButtonInfoBig", OnClickInfoBig);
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
                SetButton(BtnType.Unlock, LockTimeText(LockTime(item)));
                break;
            case NormalBoardType.UnlockGift:
                SetButton(OffersAd(OpenGiftAd, BtnType.OpenNowAndWatchAd) ? BtnType.OpenNowAndWatchAd : BtnType.OpenNow, price);
                break;
            case NormalBoardType.Bubble:
                SetButton(CanAdOpen(item.rewardFromId) && OffersAd(OpenBubbleAd, BtnType.CellAndWatchAD) ? BtnType.CellAndWatchAD : BtnType.Cell, price);
                break;
            case NormalBoardType.ContainerCD when OffersAd(SkipCdAd, BtnType.SkipCdAndWatchAd):
                SetButton(BtnType.SkipCdAndWatchAd, price);
                break;
            case NormalBoardType.AutoContainerCD or NormalBoardType.ContainerCD:
                SetButton(canSell ? BtnType.SellAndSkipCd : BtnType.SkipCd, price, $"+{worth}");
                break;
            case NormalBoardType.SpecialItem or NormalBoardType.CollectItem:
                SetButton(canSell ? BtnType.SellAndTutorial : BtnType.Tutorial, "", $"+{worth}");
                break;
            default:
                SetButton(!canSell ? BtnType.Empty : worth > 0 ? BtnType.Sell : BtnType.Remove, "", $"+{worth}");
                break;
        }
    }

    /// <summary>Only what costs something can be had for an ad. The ad service learns of each offer once.</summary>
    bool OffersAd(string place, BtnType type)
    {
        if (m_price < 1 || GameApp.Ads is not { } ads || !ads.IsActive(place))
            return false;
        if (m_curType != type)
            ads.TrackLogicPoint(place);
        return true;
    }

    bool CanAdOpen(int bubbled) => MergeDataManager.GetMergeLevel(bubbled) <= HighestAdBubble
        && (MergeDataManager.GetMergeGroupId(bubbled) is EnergyGroup or RefillGroup || m_price <= MergeLogic.Instance!.GetCanWatchBubbleAdsCost());

    static TimeSpan LockTime(MergeItem gift) => TimeSpan.FromSeconds(Catalogue.GetGiftConfig(gift.groupId, gift.mergeLevel)?.lockTime ?? 0);

    /// <summary>Hours, minutes and seconds, each left out when it is 0.</summary>
    public static string LockTimeText(TimeSpan time) => (time.Hours > 0 ? $"{time.Hours}h" : "") + BlockView.Text(time);

    void SetButton(BtnType type, string price = "", string worth = "")
    {
        m_curType = type;
        midText.Rect.Width = type == BtnType.Empty ? WideText : NarrowText;
        Show(buttonRemove, type == BtnType.Remove);
        Show(buttonSell, type is BtnType.Sell or BtnType.SellAndSkipCd or BtnType.SellAndTutorial, worth);
        Show(buttonCell, type is BtnType.Cell or BtnType.CellAndWatchAD, price);
        Show(buttonBreakBubble, type is BtnType.Cell or BtnType.CellAndWatchAD);
        Show(buttonUnlock, type == BtnType.Unlock, price);
        Show(buttonOpenNow, type is BtnType.OpenNow or BtnType.OpenNowAndWatchAd, price);
        Show(buttonSkipCd, type is BtnType.SkipCd or BtnType.SellAndSkipCd or BtnType.SkipCdAndWatchAd, price);
        Show(buttonUndo, type == BtnType.Undo);
        Show(buttonWatchAd, type is BtnType.SkipCdAndWatchAd or BtnType.OpenNowAndWatchAd, AdText());
        Show(buttonInfoBig, type is BtnType.Tutorial or BtnType.SellAndTutorial);
    }

    /// <summary>An ad ends what has to wait, or makes it so much shorter.</summary>
    string AdText()
    {
        int reduced = MergeAppSettingData.Instance.AdsReduceCD;
        return m_item is { } item && Deadline(item) - GameApp.WaitTime.Ticks > reduced * TimeSpan.TicksPerMinute
            ? string.Format(Text("Skip30"), reduced)
            : Text("OpenNow");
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

    void OnClickWatchAd()
    {
        (string place, BtnType after, Action reward) = m_curType switch
        {
            BtnType.OpenNowAndWatchAd => (OpenGiftAd, BtnType.OpenNow, static () => MergeLogic.Instance!.ReduceGiftTime(MergeAppSettingData.Instance.AdsReduceCD)),
            BtnType.SkipCdAndWatchAd => (SkipCdAd, BtnType.SkipCd, static () => MergeLogic.Instance!.ReduceCd(MergeAppSettingData.Instance.AdsReduceCD)),
            BtnType.CellAndWatchAD => (OpenBubbleAd, BtnType.Cell, (Action)(static () => MergeLogic.Instance!.BuyBubble(0))),
            _ => default,
        };
        if (place == null)
            return;
        if (m_curType == BtnType.CellAndWatchAD && m_item is { } bubble)
            MergeLogic.Instance!.KeepBubbleData(bubble.rewardFromId);
        GameApp.Ads?.ShowAds(place, () =>
        {
            reward();
            m_curType = after;   // the next ad is a new offer
            Redraw();
        });
    }

    void OpenItemInfo()
    {
        int shown = m_item switch
        {
            { rewardCd: > 0 } bubble => bubble.rewardFromId,
            { } item => item.Id,
            null => m_itemId,
        };
        if (shown >= 0)
            UIMergeItemInfo.Open(MergeDataManager.GetMergeGroupId(shown), MergeDataManager.GetMergeLevel(shown));
    }

    /// <summary>Tells how to use the item.</summary>
    void OnClickInfoBig()
    {
        if (m_item is not { } item)
            return;
        State.StateUI windows = GameApp.Instance!.CurentState!.UI;
        switch (Catalogue.GetSpecialConfig(item.groupId, item.mergeLevel)?.item)
        {
            case MergeData.SpecialGameItem.MagicHat: windows.Pop<UIMagicHatInfo>(); break;
            case MergeData.SpecialGameItem.UniversalCard: windows.Pop<UIUniversalCardTip>(); break;
            default: UITutorial.Open(UITutorial.TutorialType.Item, item); break;
        }
    }
}
