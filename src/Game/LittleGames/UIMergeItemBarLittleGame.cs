/*
 * Keeps a bar in step with one selected cell and turns what can be done with the item there into
 * buttons. SetSelectPos is the centre: it reads the item from the board, has GetOffers build the
 * list of offers, and draws the bar, the tip beside the cell, the time and the texts from them.
 * OnUpdate runs it again each second, or as soon as something else lies on the cell. Clicks such
 * as unlocking, buying or watching an ad go through Take, which finds the offer by the name of its
 * button, runs it and draws anew. Offers can hold the cell and the price of the moment they were
 * built, so they are rebuilt with each drawing.
 */
namespace Pebblewick;

/// <summary>The bar below the board of a little game: the selected item, and what can be done with it.</summary>
public sealed class UIMergeItemBarLittleGame : UIWindow
{
    /// <summary>Places of the ad service. Producers have one for each game.</summary>
    const string OpenGiftAd = "LittleGameOpenGift", OpenBubbleAd = "LittleGameOpenBubble", SkipCdAd = "SkipCD";

    const double RefreshSeconds = 1;

    /// <summary>An offer: the button, what it costs or brings, and what it does.</summary>
    sealed record Offer(string Button, string Text, Action Take)
    {
        /// <summary>The offer beside the cell: the group and the button there. Null for what is offered in the bar only.</summary>
        public (string Group, string Button)? Tip { get; init; }

        /// <summary>Whether the bar has room for it. What it has none for is offered beside the cell only.</summary>
        public bool InBar { get; init; } = true;
    }

    [Child("TextItemName")] readonly Label m_textName = null!;
    [Child("TextItemInfoLevel")] readonly Label m_textLevel = null!;
    [Child("TextItemInfo")] readonly Label m_textInfo = null!;
    [Child("TextEmpty")] readonly Label m_textEmpty = null!;
    [Child("ImageBg")] readonly SceneObject m_imageBg = null!;
    [Child("FrontImageBg")] readonly SceneObject m_frontImageBg = null!;
    [Child("FrontImage")] readonly Image m_frontImage = null!;
    [Child("ButtonInfo")] readonly SceneObject m_buttonInfo = null!;
    [Child("TimeTransform")] readonly SceneObject m_time = null!;
    [Child("TwoRowTextTime")] readonly Label m_textTime = null!;
    [Child("ButtonGroup")] readonly SceneObject m_buttons = null!;
    [Child("BlockTipBoard")] readonly BlockTipBoard m_tipBoard = null!;

    Position m_selectPos = Position.UnAvailablePos;
    MergeItem? m_item;
    /// <summary>
    /// The order counts, as ShowTip takes the first offer that has a tip. Offers are found by the
    /// name of their button, so a name must not occur twice.
    /// </summary>
    List<Offer> m_offers = [];
    double m_nextRefresh;
    /// <summary>
    /// The ad place last reported for this selection, or empty. Without it the redraw each second
    /// would report the same offer again.
    /// </summary>
    string m_offeredAd = "";

    static MergeDataManager Catalogue => MergeDataManager.Instance!;
    /// <summary>
    /// Null without a board. SetSelectPos then finds no item and shows the empty bar.
    /// </summary>
    static LittleMergeLogic? Board => LittleMergeLogic.Instance;

    public override bool IsHud => true;
    public override string GetTemplateRenderNodePath() => "UI/Normal";

    protected override void OnPreShow()
    {
        ShowGround(true);
        // Each opening starts without a selection, whatever was chosen when the bar was last
        // shown.
        SetSelectPos(Position.UnAvailablePos, hideFrame: true);
    }

    /// <summary>Leaves out its panel, so that it stands on the land.</summary>
    public void HideMenu() => ShowGround(false);

    void ShowGround(bool on)
    {
        m_imageBg.SetActive(on);
        m_textName.Style = GameBundleManager.GetAsset<TextStyle>(on ? "text_ink" : "text_white");
        foreach (Label text in (ReadOnlySpan<Label>)[m_textLevel, m_textInfo, m_textEmpty])
            text.Style = GameBundleManager.GetAsset<TextStyle>(on ? "text_soft" : "text_white");
    }

    protected override void OnUpdate()
    {
        // With no item nothing is redrawn here, which also lets the undo button stay after a
        // removal. Otherwise it skips only while the second isn't over and the same item still
        // lies on the cell.
        if (m_item == null || Time.Real < m_nextRefresh && Board?.GetMergeItem(m_selectPos) == m_item)
            return;
        SetSelectPos(m_selectPos, hideFrame: false);
    }

    public void SetSelectPos(Position cell, bool hideFrame)
    {
        m_nextRefresh = Time.Real + RefreshSeconds;
        // Another cell makes its ad a new offer, to be reported again. A redraw of the same cell
        // keeps the mark.
        if (cell != m_selectPos)
            (m_selectPos, m_offeredAd) = (cell, "");
        m_item = Board?.GetMergeItem(cell);
        foreach (SceneObject part in (ReadOnlySpan<SceneObject>)[m_buttonInfo, m_textInfo.Object])
            part.SetActive(m_item != null);
        // The pattern fails for null, too, so these parts are hidden for an empty cell as well as
        // for a bubble.
        foreach (SceneObject part in (ReadOnlySpan<SceneObject>)[m_frontImageBg, m_textName.Object, m_textLevel.Object])
            part.SetActive(m_item is { rewardCd: <= 0 });   // what a bubble holds is told for a tap on the "i"
        m_textEmpty.Object.SetActive(m_item == null);
        // Must come before ShowOffers, ShowTip and the width of the text below, which all read the
        // list.
        m_offers = m_item == null ? [] : GetOffers(m_item);
        ShowOffers();
        ShowTip(hideFrame);
        // The end is in ticks of GameApp.WaitTime; 0 means that nothing is waited for, and hides
        // the time.
        long end = m_item == null ? 0 : Deadline(m_item);
        m_time.SetActive(end > 0);
        if (m_item is not { } item)
            return;
        (int group, int level) = (item.groupId, item.mergeLevel);
        m_frontImage.SetSprite(Catalogue.GetItemIcon(item.Id));
        m_textName.Text = LocalizationManager.GetLocalizationStr(Catalogue.GetItemName(group, level));
        m_textLevel.Text = UIMergeBottom.GetFrontStr(item.Id);
        // Offers take room in the bar, so the text is narrow as soon as there is one.
        m_textInfo.Rect.Width = m_offers.Count > 0 ? UIMergeBottom.NarrowText : UIMergeBottom.WideText;
        m_textInfo.Text = Describe(item, level >= Catalogue.GetGroupMaxLevel(group) ? "Max" : "");
        // A wait that ended since the last redraw would give a negative span, so it is held at
        // zero.
        m_textTime.Text = UIMergeBottom.TimeText(new(Math.Max(0, end - GameApp.WaitTime.Ticks)));
    }

    /// <summary>When what an item waits for ends; 0 for nothing.</summary>
    static long Deadline(MergeItem item) => item switch
    {
        { giftCd: > 0 } => item.giftCd,
        { rewardCd: > 0 } => item.rewardCd,
        { autoContainerCd: > 0, autoContainerTimes: <= 0 } => item.autoContainerCd,
        { containerCdPart: [var next, ..], products.Count: 0, refillProducts.Count: 0 } => next,
        _ => 0,
    };

    /// <summary>
    /// The first case that fits wins, so the order matters. At the highest level of the group max
    /// is "Max" and picks another text, such as UIMergeItemBar_ContainerMax; below it is empty. A
    /// running gift and a bubble have one text for all levels.
    /// </summary>
    static string Describe(MergeItem item, string max)
    {
        (int group, int level) = (item.groupId, item.mergeLevel);
        if (item.giftLock)
            return Text("RewardBox_Close" + max);
        if (item.giftCd > 0)
            return Text("RewardBox_Waitting");
        if (item.rewardCd > 0)
            return Text("Bubble");
        // Gifts and bubbles that wait have returned above, so a deadline here is that of a
        // container.
        if (Deadline(item) > 0)
            return Text("ContainerCD" + max);
        if (UIMergeBottom.DescribeWork(item) is { } work)
            return work;
        if (item.products.Count + item.refillProducts.Count > 0)
            return Text("Container" + max);
        if (Catalogue.GetSpecialConfig(group, level) is { } special)
            return UIMergeBottom.DescribeSpecial(special.item, level, max);
        return Catalogue.GetCollectConfig(group, level) is { } held
            ? string.Format(Text("SpItem" + max), held.count, UIMergeBottom.KindText(held.type))
            : Text("ItemTip" + max);
    }

    static string Text(string key) => LocalizationManager.GetLocalizationStr("UIMergeItemBar_" + key);

    /// <summary>What can be done with it now. Only what costs something can also be had for an ad, but no ad helps producers that work by themselves.</summary>
    List<Offer> GetOffers(MergeItem item)
    {
        // Not null here: this is called only for an item that was just read from the board.
        LittleMergeLogic board = Board!;
        // Copied for the actions below, which may run when another cell is selected, such as after
        // an ad.
        Position cell = m_selectPos;
        int minutes = MergeAppSettingData.Instance.AdsReduceCD;
        if (item.giftLock)
        {
            // Without a gift row the lock time counts as 0 seconds.
            string time = UIMergeBottom.LockTimeText(TimeSpan.FromSeconds(Catalogue.GetGiftConfig(item.groupId, item.mergeLevel)?.lockTime ?? 0));
            return [new("ButtonUnlock", time, () => board.StartUnlockGift()) { Tip = ("LockedTreasureItem", "TreasureUnlockBtn") }];
        }
        if (item.rewardCd > 0)
        {
            int content = item.rewardFromId, price = Catalogue.GetBuyBubblePrice(MergeDataManager.GetMergeGroupId(content), MergeDataManager.GetMergeLevel(content));
            // An ad is offered up to and including the set price: with a limit of 10, a bubble for
            // 10 can be had for an ad, one for 11 can't. After the ad the content is bought for 0.
            List<Offer> ad = price <= BubbleSettingData.Instance.config.canWatchBubbleCost ? Ad(OpenBubbleAd, price, 0, null, () => board.BuyBubble(cell, content, 0)) : [];
            return
            [
                new("ButtonCell", Price(price), () => board.BuyBubble(cell, content, price)) { Tip = ("BubbleItem", ad.Count > 0 ? BlockTipBoard.TwoButtons : "BubbleDiamondBtn") },
                new("ButtonBreakBubble", "", () => board.BreakBubble(cell)),
                .. ad.Select(static offer => offer with { InBar = false }),
            ];
        }
        if (Deadline(item) is > 0 and var end)
        {
            int cost = LittleMergeLogic.GetSkipPrice(item, end);
            // The ad comes first in both lists, so its tip wins over that of paying. At a cost of
            // 0 Ad gives nothing, and the free button gets the tip. A container that costs
            // something and has no ad gets no tip.
            return item.giftCd > 0
                ?
                [
                    .. Ad(OpenGiftAd, cost, end, ("TreasureItem", "TreasureAdsBtn"), () => board.ReduceGiftTime(minutes)),
                    new("ButtonOpenNow", Price(cost), () => board.OpenGiftNow(cost)) { Tip = ("TreasureItem", cost > 0 ? "TreasureDiamondBtn" : "TreasureFreeBtn") },
                ]
                :
                [
                    .. item.containerCdPart.Count == 0 ? [] : Ad(board.GameCtrl.Name + SkipCdAd, cost, end, ("ContainerItem", "ContainerAdsBtn"), () => board.ReduceCd(minutes)),
                    new("ButtonSkipCd", Price(cost), () => board.SkipCd(cost)) { Tip = cost > 0 ? null : ("ContainerItem", "ContainerFreeBtn") },
                ];
        }
        // Reached only by items that are neither locked nor waiting, so those can't be sold from
        // the bar.
        if (board.CanRemove(item))
        {
            int worth = Catalogue.GetSellPrice(item.groupId, item.mergeLevel);
            // What is worth 0 is thrown away by another button, without a price.
            return [worth > 0 ? new("ButtonSell", $"+{worth}", RemoveSelectItem) : new("ButtonRemove", "", RemoveSelectItem)];
        }
        if (Catalogue.GetSpecialConfig(item.groupId, item.mergeLevel) != null)
            return [new("ButtonInfoBig", "", Explain)];
        if (Catalogue.GetCollectConfig(item.groupId, item.mergeLevel) == null)
            return [];
        bool isHighest = item.mergeLevel >= Catalogue.GetGroupMaxLevel(item.groupId);
        // The tip doesn't lead to Explain: its button has a handler of its own, Collect. Below the
        // highest level there is no tip.
        return [new("ButtonInfoBig", "", Explain) { Tip = isHighest ? ("ResourceItem", "ResourceAdsBtn") : null }];

        void Explain() => UITutorial.Open(UITutorial.TutorialType.Item, item);
    }

    /// <summary>
    /// 0 or less reads as the word for free, not as a number.
    /// </summary>
    static string Price(int cost) => cost > 0 ? $"{cost}" : LocalizationManager.GetLocalizationStr("UI_Btn_Free");

    /// <summary>The offer to watch an ad instead of paying; none when there is no ad. The ad service learns of each offer once.</summary>
    /// <param name="end">Of the wait that it makes shorter; 0 when it ends it.</param>
    List<Offer> Ad(string place, int price, long end, (string, string)? tip, Action reward)
    {
        // What is free needs no ad. A missing ad service gives null, which counts as no ad here.
        if (price < 1 || GameApp.Ads?.IsActive(place) != true)
            return [];
        // Assigns and reports in one step, so the next redraw finds the place equal and stays
        // silent.
        if (m_offeredAd != place)
            GameApp.Ads!.TrackLogicPoint(m_offeredAd = place);
        return [new("ButtonWatchAD", UIMergeBottom.AdText(end), () => AdsAdapter.Watch(place, () =>
        {
            m_offeredAd = "";   // the next ad is a new offer
            reward();
            // Take redraws when Watch returns, which may be before the ad is over, so the reward
            // needs a redraw of its own. It draws the cell that is selected by then.
            SetSelectPos(m_selectPos, hideFrame: false);
        })) { Tip = tip }];
    }

    /// <summary>The first offer that can stand beside the cell stands there, too, until something is dragged.</summary>
    void ShowTip(bool isClosed)
    {
        // Nothing is shown during a drag, nor when the caller asks to hide the frame or no offer
        // has a tip. An old tip is then hidden.
        if (!isClosed && Board is { Draged: false } board && m_offers.Find(static offer => offer.Tip != null) is { Tip: var (group, button) } offer)
            m_tipBoard.Show(board, m_selectPos, group, button, offer.Text);
        else
            m_tipBoard.Hide();
    }

    void ShowOffers()
    {
        for (int i = 0; i < m_buttons.Transform.Count; i++)
        {
            SceneObject button = m_buttons.Transform[i].Object;
            // Goes over the buttons of the bar and asks for an offer of the same name, so each
            // button without one is switched off.
            Offer? offer = m_offers.Find(offer => offer.InBar && offer.Button == button.Name);
            button.SetActive(offer != null);
            // An offer without text leaves the label as it is, and a button may have no label.
            if (offer is { Text.Length: > 0 } && GetChildComponent<Label>("Text", button.Transform) is { } label)
                label.Text = offer.Text;
        }
    }

    /// <summary>
    /// Unlike ShowOffers it doesn't ask for InBar, so offers beside the cell work, too. If the
    /// offer is gone by the time of the tap, nothing runs and the bar is only redrawn.
    /// </summary>
    void Take(string button)
    {
        m_offers.Find(offer => offer.Button == button)?.Take();
        SetSelectPos(m_selectPos, hideFrame: false);
    }

    /// <summary>
    /// The button beside the cell has another name than the offer, so the handlers translate each
    /// tap to the name in the list.
    /// </summary>
    [Click("ButtonUnlock"), Click("TreasureUnlockBtn")]
    void Unlock() => Take("ButtonUnlock");

    [Click("ButtonOpenNow"), Click("TreasureFreeBtn"), Click("TreasureDiamondBtn")]
    void OpenNow() => Take("ButtonOpenNow");

    [Click("ButtonSkipCd"), Click("ContainerFreeBtn")]
    void SkipCd() => Take("ButtonSkipCd");

    [Click("ButtonCell"), Click("BubbleDiamondBtn"), Click("BubbleDiamondBtnSmall")]
    void BuyBubble() => Take("ButtonCell");

    [Click("ButtonBreakBubble")]
    void BreakBubble() => Take("ButtonBreakBubble");

    /// <summary>
    /// One handler is enough for these buttons, as GetOffers puts at most one ad in the list.
    /// </summary>
    [Click("ButtonWatchAD"), Click("BubbleAdsBtn"), Click("TreasureAdsBtn"), Click("ContainerAdsBtn")]
    void WatchAd() => Take("ButtonWatchAD");

    /// <summary>Sells the item, or throws it away. What is worth much goes only after a second thought.</summary>
    [Click("ButtonRemove"), Click("ButtonSell")]
    void RemoveSelectItem()
    {
        if (m_item is not { } item)
            return;
        // Only above the limit is the player asked: an item worth exactly the limit goes at once.
        if (Catalogue.GetItemSellValue(item.Id) > MergeAppSettingData.Instance.secondConfirmValue)
            Windows.Get<UISecondConfirmation>().PopConfirm(Catalogue.GetItemIcon(item.Id), RemoveItem);
        else
            RemoveItem();
    }

    void RemoveItem()
    {
        Board!.RemoveSelectItem();
        // Has to come before the undo offer is set, because it rebuilds the list and would wipe it
        // out.
        SetSelectPos(m_selectPos, hideFrame: false);
        // Serves to show the button; the tap itself goes straight to GetRemovedItemBack. It lasts
        // until the next SetSelectPos.
        m_offers = [new("ButtonUndo", "", GetRemovedItemBack)];
        ShowOffers();
    }

    [Click("ButtonUndo")]
    static void GetRemovedItemBack() => Board?.GetRemovedItemBack();

    [Click("ButtonInfoBig")]
    void Explain() => Take("ButtonInfoBig");

    [Click("ResourceAdsBtn")]
    void Collect()
    {
        // Not through Take, since the offer with this tip would open the explanation instead of
        // collecting.
        Board?.CollectItem(m_selectPos);
        SetSelectPos(m_selectPos, hideFrame: false);
    }

    [Click("FrontImageBg"), Click("ButtonInfo")]
    void OpenItemInfo()
    {
        if (m_item is not { } item)
            return;
        // For a bubble the page of its content is opened, not that of the bubble.
        int shown = item.rewardCd > 0 ? item.rewardFromId : item.Id;
        UIMergeItemInfo.Open(MergeDataManager.GetMergeGroupId(shown), MergeDataManager.GetMergeLevel(shown));
    }
}
