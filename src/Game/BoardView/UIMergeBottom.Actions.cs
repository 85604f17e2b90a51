/*
 * Decides which buttons the bar shows for the selected item, and does what they say. ShowButtons
 * picks a BtnType from the kind of item, the price, the ads on offer and whether the item can be
 * removed; SetButton stores it in m_curType and shows or hides every button by it. Most click
 * handlers hand the work to MergeLogic and then call Redraw, which selects the same cell again.
 * m_curType also serves as memory: OffersAd compares with it to report an offer once, and
 * OnClickWatchAd learns from it what the ad is for.
 */
namespace Pebblewick;

/// <summary>What can be done with the selected item.</summary>
partial class UIMergeBottom
{
    /// <summary>
    /// One value stands for a whole set of buttons, so a new combination needs its own value and a
    /// place in the conditions of SetButton. The numbers have gaps, after 8 and after 13.
    /// </summary>
    public enum BtnType
    {
        Empty, SkipCd, WatchAd, OpenNow, Unlock, Cell, Sell, Remove, Undo, CellAndWatchAD = 10, SellAndSkipCd, SkipCdAndWatchAd, OpenNowAndWatchAd,
        Tutorial = 15, SellAndTutorial,
    }

    // Places of the ad service.
    const string OpenGiftAd = "OpenGift", SkipCdAd = "SkipCD", OpenBubbleAd = "OpenBubble";

    /// <summary>The width of what the bar says, beside buttons and without them.</summary>
    internal const float NarrowText = 276, WideText = 440;

    /// <summary>What the bar offers now.</summary>
    BtnType m_curType;

    [Child("ButtonRemove")] ActionButton buttonRemove = null!;
    [Child("ButtonSell")] ActionButton buttonSell = null!;
    [Child("ButtonCell")] ActionButton buttonCell = null!;
    [Child("ButtonBreakBubble")] ActionButton buttonBreakBubble = null!;
    [Child("ButtonUnlock")] ActionButton buttonUnlock = null!;
    [Child("ButtonOpenNow")] ActionButton buttonOpenNow = null!;
    [Child("ButtonSkipCd")] ActionButton buttonSkipCd = null!;
    [Child("ButtonUndo")] ActionButton buttonUndo = null!;
    [Child("ButtonWatchAD")] ActionButton buttonWatchAd = null!;
    [Child("ButtonInfoBig")] ActionButton buttonInfoBig = null!;

    /// <summary>Whether the selected item could be sold when the buttons were shown.</summary>
    bool m_canSell;

    /// <summary>
    /// Reads m_price and curNormalBoardType, so both must already belong to this item.
    /// </summary>
    void ShowButtons(MergeItem item)
    {
        string price = m_price == 0 ? LocalizationManager.GetLocalizationStr("UI_Btn_Free") : $"{m_price}";
        int worth = Catalogue.GetSellPrice(item.groupId, item.mergeLevel);
        bool canSell = m_canSell = MergeLogic.Instance!.CanRemove(item);
        switch (curNormalBoardType)
        {
            case NormalBoardType.Gift:
                SetButton(BtnType.Unlock, LockTimeText(LockTime(item)));
                break;
            case NormalBoardType.UnlockGift:
                // OffersAd is asked with the same type that SetButton stores next. With another
                // one, each redraw would report the offer again.
                SetButton(OffersAd(OpenGiftAd, BtnType.OpenNowAndWatchAd) ? BtnType.OpenNowAndWatchAd : BtnType.OpenNow, price);
                break;
            case NormalBoardType.Bubble:
                // The bubble is checked first, so that an ad which can't open it is never reported
                // as offered.
                SetButton(CanAdOpen(item.rewardFromId) && OffersAd(OpenBubbleAd, BtnType.CellAndWatchAD) ? BtnType.CellAndWatchAD : BtnType.Cell, price);
                break;
            case NormalBoardType.RewardWaits:
                SetButton(BtnType.Empty);
                break;
            // While an ad is offered, it takes the place of the sell button. Without one,
            // ContainerCD falls to the next case.
            case NormalBoardType.ContainerCD when OffersAd(SkipCdAd, BtnType.SkipCdAndWatchAd):
                SetButton(BtnType.SkipCdAndWatchAd, price);
                break;
            case NormalBoardType.AutoContainerCD or NormalBoardType.ContainerCD:
                SetButton(canSell ? BtnType.SellAndSkipCd : BtnType.SkipCd, price, $"{worth}");
                break;
            case NormalBoardType.SpecialItem or NormalBoardType.CollectItem:
                SetButton(canSell ? BtnType.SellAndTutorial : BtnType.Tutorial, "", $"+{worth}");
                break;
            default:
                // What can be removed but has no worth gets the plain remove button. A worth of 5
                // reads +5, but 5 for ContainerNormal.
                SetButton(!canSell ? BtnType.Empty : worth > 0 ? BtnType.Sell : BtnType.Remove, "", curNormalBoardType == NormalBoardType.ContainerNormal ? $"{worth}" : $"+{worth}");
                break;
        }
    }

    /// <summary>Whether an ad is offered. Only what costs something can be had for one. The ad service learns of each offer once.</summary>
    bool OffersAd(string place, BtnType type)
    {
        if (m_price < 1 || GameApp.Ads is not { } ads || !ads.IsActive(place))
            return false;
        // m_curType still holds what the bar showed before, since SetButton runs only after this.
        // If it is the same type, the offer has been reported.
        if (m_curType != type)
            ads.TrackLogicPoint(place);
        return true;
    }

    /// <summary>Whether an ad can open a bubble: never one with too high an item, always one with energy or a refill, and others up to a price.</summary>
    bool CanAdOpen(int bubbled) => MergeDataManager.GetMergeLevel(bubbled) <= BubbleSettingData.Instance.config.canWatchBubbleLevel
        && (MergeDataManager.GetMergeGroupId(bubbled) is Items.Groups.Energy or Items.Groups.Refill || m_price <= MergeLogic.Instance!.GetCanWatchBubbleAdsCost());

    /// <summary>
    /// A gift without a config has a lock time of zero.
    /// </summary>
    static TimeSpan LockTime(MergeItem gift) => TimeSpan.FromSeconds(Catalogue.GetGiftConfig(gift.groupId, gift.mergeLevel)?.lockTime ?? 0);

    /// <summary>Hours, minutes and seconds, each left out when it is 0.</summary>
    public static string LockTimeText(TimeSpan time) => (time.Hours > 0 ? TimeUnits.Hours(time.Hours) : "") + BlockView.Text(time);

    void SetButton(BtnType type, string price = "", string worth = "")
    {
        m_curType = type;
        // Only Empty leaves the bar without buttons, so only then the text gets the full width.
        midText.Rect.Width = type == BtnType.Empty ? WideText : NarrowText;
        buttonRemove.Show(type == BtnType.Remove);
        buttonSell.Show(type is BtnType.Sell or BtnType.SellAndSkipCd or BtnType.SellAndTutorial, worth);
        buttonCell.Show(type is BtnType.Cell or BtnType.CellAndWatchAD, price);
        buttonBreakBubble.Show(type is BtnType.Cell or BtnType.CellAndWatchAD);
        // For Unlock the price is no price, but the lock time that ShowButtons made into text.
        buttonUnlock.Show(type == BtnType.Unlock, price);
        buttonOpenNow.Show(type is BtnType.OpenNow or BtnType.OpenNowAndWatchAd, price);
        buttonSkipCd.Show(type is BtnType.SkipCd or BtnType.SellAndSkipCd or BtnType.SkipCdAndWatchAd, price);
        buttonUndo.Show(type == BtnType.Undo);
        // The text is made even when the button stays hidden, and after a removal there is no
        // item, hence the 0. CellAndWatchAD doesn't show this button; OnClickWatchAd answers
        // BubbleAdsBtn as well.
        buttonWatchAd.Show(type is BtnType.SkipCdAndWatchAd or BtnType.OpenNowAndWatchAd, AdText(m_item == null ? 0 : Deadline(m_item)));
        buttonInfoBig.Show(type is BtnType.Tutorial or BtnType.SellAndTutorial);
    }

    /// <summary>What the button for an ad says: it ends what has to wait, or makes it so much shorter.</summary>
    internal static string AdText(long end)
    {
        int reduced = MergeAppSettingData.Instance.AdsReduceCD;
        // Both times are in ticks, so the minutes are converted. If an ad saves 30 minutes, an end
        // 45 minutes away gives the text with the 30, while one exactly 30 or less away gives
        // OpenNow.
        return end - GameApp.WaitTime.Ticks > reduced * TimeSpan.TicksPerMinute
            ? string.Format(Text("Skip30"), reduced)
            : Text("OpenNow");
    }

    /// <summary>
    /// For use after a deed that leaves the cell selected; the frame around it stays.
    /// </summary>
    void Redraw() => SetSelectPos(m_selectPos, hideFrame: false);

    [Click("ButtonRemove"), Click("ButtonSell")]
    void RemoveSelectItem()
    {
        // The local keeps the item after m_item is emptied, because the offer to undo still needs
        // its name and icon.
        if (m_item is not { } sold)
            return;
        MergeLogic.Instance!.RemoveSelectItem();
        m_item = null;
        m_timeShow = false;
        m_timeTrans.SetActive(false);
        SetMidText(NameOf(sold.Id), "", Text("Undo"), Catalogue.GetItemIcon(sold.Id));
        SetButton(BtnType.Undo);
        ShowBlockTipBoard(m_curType);
    }

    [Click("ButtonUndo")]
    static void GetRemovedItemBack() => MergeLogic.Instance!.GetRemovedItemBack();

    /// <summary>Begins to open the selected gift. Only one opens at a time, and the board tells when it is another one.</summary>
    [Click("ButtonUnlock"), Click("TreasureUnlockBtn")]
    void UnlockGift()
    {
        // If the gift doesn't begin to open, the selection is given up and its frame hidden.
        if (MergeLogic.Instance!.StartUnlockGift())
            Redraw();
        else
            SetSelectPos(Position.UnAvailablePos, hideFrame: true);
    }

    [Click("ButtonOpenNow"), Click("TreasureFreeBtn"), Click("TreasureDiamondBtn")]
    void OpenGiftNow()
    {
        MergeLogic.Instance!.OpenGiftNow(m_price);
        Redraw();
    }

    [Click("ButtonSkipCd"), Click("ContainerFreeBtn"), Click("ContainerDiamondBtn")]
    void SkipCd()
    {
        MergeLogic.Instance!.SkipCd(m_price);
        Redraw();
    }

    [Click("ButtonCell"), Click("BubbleFreeBtn"), Click("BubbleDiamondBtn"), Click("BubbleDiamondBtnSmall")]
    void OnClickCell()
    {
        if (m_item is not { } bubble)
            return;
        // The id of what is inside is handed over before the purchase, while the bubble is at
        // hand; BuyBubble gets only the price. OnClickWatchAd keeps the same order.
        MergeLogic.Instance!.KeepBubbleData(bubble.rewardFromId);
        MergeLogic.Instance.BuyBubble(m_price);
        Redraw();
    }

    [Click("ButtonBreakBubble")]
    void OnClickBreakBubble()
    {
        MergeLogic.Instance!.BreakBubble(m_selectPos);
        Redraw();
    }

    [Click("ButtonWatchAD"), Click("BubbleAdsBtn")]
    void OnClickWatchAd()
    {
        (string place, BtnType after, Action reward) = m_curType switch
        {
            BtnType.OpenNowAndWatchAd => (OpenGiftAd, BtnType.OpenNow, static () => MergeLogic.Instance!.ReduceGiftTime(MergeAppSettingData.Instance.AdsReduceCD)),
            BtnType.SkipCdAndWatchAd => (SkipCdAd, BtnType.SkipCd, static () => MergeLogic.Instance!.ReduceCd(MergeAppSettingData.Instance.AdsReduceCD)),
            BtnType.CellAndWatchAD => (OpenBubbleAd, BtnType.Cell, (Action)(static () => MergeLogic.Instance!.BuyBubble(0))),
            _ => default,
        };
        // The default case leaves the place null: what the bar offers has no ad, and the tap does
        // nothing.
        if (place == null)
            return;
        // Taken from the selection at the tap, not from whatever is selected when the ad is over.
        if (m_curType == BtnType.CellAndWatchAD && m_item is { } bubble)
            MergeLogic.Instance!.KeepBubbleData(bubble.rewardFromId);
        // The callback uses the place, type and reward chosen at the tap. It sets m_curType before
        // Redraw so that OffersAd finds a difference: after SkipCdAndWatchAd it is SkipCd, and a
        // further offer is reported again.
        AdsAdapter.Watch(place, () =>
        {
            reward();
            m_curType = after;   // the next ad is a new offer
            Redraw();
        });
    }

    [Click("FrontImageBg"), Click("ButtonInfo")]
    void OpenItemInfo()
    {
        // An item with a basket of its own opens that basket, and no info window.
        if (m_item is { containerBagGroupId: var group } && MergeLogic.Instance?.userMergeData.GetContainerBag(group) is { } basket)
        {
            UIContainerBag.PopWindow(basket);
            return;
        }
        // The order counts: a bubble is an item too, but is asked for first, so that the info
        // tells of what is inside it. Without an item it is the one that unlocks the cell, or else
        // m_itemId.
        int shown = m_item switch
        {
            { rewardFromId: > 0 } bubble => bubble.rewardFromId,
            { } item => item.Id,
            null when curNormalBoardType == NormalBoardType.BagUnlock => UnlockingItem,
            null => m_itemId,
        };
        // A negative id, such as the -1 of UnlockingItem, means that there is no item to tell of.
        if (shown >= 0)
            UIMergeItemInfo.Open(MergeDataManager.GetMergeGroupId(shown), MergeDataManager.GetMergeLevel(shown));
    }

    /// <summary>The item that opens the selected cell; -1 when it is opened in another way.</summary>
    int UnlockingItem => Catalogue.GetBagLockItem(m_selectPos.x, m_selectPos.y) is { unlockType: MergeBagConfig.UnlockType.ByItem } terms ? terms.mergeId : -1;

    /// <summary>Tells how to use the item.</summary>
    [Click("ButtonInfoBig")]
    void OnClickInfoBig()
    {
        if (m_item is not { } item)
            return;
        // An item without a special config gives null here, and ends at the tutorial like the
        // other kinds without a window of their own.
        switch (Catalogue.GetSpecialConfig(item.groupId, item.mergeLevel)?.item)
        {
            case MergeData.SpecialGameItem.MagicHat: Windows.Pop<UIMagicHatInfo>(); break;
            case MergeData.SpecialGameItem.UniversalCard: Windows.Pop<UIUniversalCardTip>(); break;
            default: UITutorial.Open(UITutorial.TutorialType.Item, item); break;
        }
    }
}
