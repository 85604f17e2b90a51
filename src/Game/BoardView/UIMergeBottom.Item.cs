/*
 * Fills the bar with name, level, text, picture, remaining time and price for the selected cell,
 * or for an item that an order asks for. SetSelectPos is the way in for a cell: it reads the item
 * and hands over to ShowItem, ShowLock or the empty state. ShowItem first sorts the item into a
 * NormalBoardType, and Describe, Deadline and GetPrice then work from that stored type. While a
 * deadline is running, OnUpdate calls RefreshTime once per RefreshSeconds, which starts again at
 * SetSelectPos when the item or its type has changed. SetSelectItem fills the same labels without
 * a cell.
 */
namespace Pebblewick;

/// <summary>What the bar says about the selected item, or about one that an order asks for.</summary>
partial class UIMergeBottom
{
    /// <summary>
    /// TypeOf chooses among these for an item. None and BagUnlock are set directly, for a cell
    /// without one.
    /// </summary>
    public enum NormalBoardType
    {
        None, BagUnlock, Gift, UnlockGift, Bubble, SpecialItem, CollectItem, Normal, AutoContainerCD, ContainerCD, ContainerNormal,

        /// <summary>A factory that still works.</summary>
        FactoryWorks,

        /// <summary>Something that can't be had before its time.</summary>
        RewardWaits,
    }

    const float RefreshSeconds = 1;

    /// <summary>
    /// The selected cell. RefreshTime reads the board here again to see whether m_item still lies
    /// in it.
    /// </summary>
    Position m_selectPos = Position.UnAvailablePos;
    /// <summary>
    /// The item found at the last SetSelectPos; null for an empty cell, no cell or no board. It is
    /// kept so that a later look at the cell can notice a change.
    /// </summary>
    MergeItem? m_item;

    /// <summary>What an order asks for, shown in place of a cell; -1 for none.</summary>
    int m_itemId = -1;

    /// <summary>
    /// The type of what was last shown for a cell. Deadline, Describe and GetPrice read it instead
    /// of asking TypeOf, so it has to be set before they are called.
    /// </summary>
    NormalBoardType curNormalBoardType;

    /// <summary>The price in diamonds, as the buttons show it; -1 before they show one.</summary>
    int m_price = -1;

    /// <summary>
    /// True while the item has a deadline. OnUpdate then runs RefreshTime; otherwise it only checks
    /// whether the item can be removed.
    /// </summary>
    bool m_timeShow;
    /// <summary>
    /// The value of Time.Real from which OnUpdate refreshes again.
    /// </summary>
    double m_nextRefresh;

    [Child("TextItemName")] Label m_textName = null!;
    [Child("TextItemInfoLevel")] Label textLevel = null!;
    [Child("TextItemInfo")] Label midText = null!;
    [Child("TimeTransform")] SceneObject m_timeTrans = null!;
    [Child("TwoRowTextTime")] Label timeText = null!;
    [Child("FrontImageBg")] SceneObject frontItemBtn = null!;
    [Child("FrontImage")] Image imageFrontItem = null!;
    [Child("ImageBubbleItem")] Image imageBubbleItem = null!;
    [Child("ButtonInfo")] SceneObject buttonInfo = null!;
    [Child("TextEmpty")] SceneObject m_textEmpty = null!;

    static MergeDataManager Catalogue => MergeDataManager.Instance!;

    /// <summary>
    /// Selects a cell and redraws the whole bar; also used on the same cell to start afresh. An
    /// unavailable position empties the bar.
    /// </summary>
    public virtual void SetSelectPos(Position cell, bool hideFrame)
    {
        // The button type is reset only for another cell, so drawing the same cell again starts
        // from the type it had.
        if (cell != m_selectPos)
            (m_selectPos, m_curType) = (cell, BtnType.Empty);
        m_item = cell.IsAvailable() ? MergeLogic.Instance?.GetMergeItem(cell) : null;
        // No price that GetPrice gives as 0 equals -1, so RefreshTime draws the buttons even for
        // something free.
        m_price = -1;
        m_timeShow = false;
        m_timeTrans.SetActive(false);
        if (m_item is { } item)
            ShowItem(item);
        else if (cell.IsAvailable() && Catalogue.GetBagLockIcon(cell.x, cell.y) is { Length: > 0 } icon)
            ShowLock(Catalogue.GetBagLockItem(cell.x, cell.y), icon);
        else
        {
            curNormalBoardType = NormalBoardType.None;
            SetMidText("", "", "", "");
            SetButton(BtnType.Empty);
        }
        // Closed when the caller asks for it, when there is no board, or while Draged is true.
        m_isTipClosed = hideFrame || MergeLogic.Instance is not { Draged: false };
        // ShowItem may already have drawn the tip board through RefreshTime, but by the old
        // m_isTipClosed. This call applies the new one.
        ShowBlockTipBoard(m_curType);
        // The tasks are refreshed only if an item of an order was on show until now.
        if (m_itemId < 0)
            return;
        m_itemId = -1;
        UIMergeTop.Current?.RefreshAllUsingTaskItem();
    }

    /// <summary>
    /// Order matters: the type comes first, since the text and the deadline depend on it. With a
    /// deadline the buttons are left to RefreshTime, which needs the price for them.
    /// </summary>
    void ShowItem(MergeItem item)
    {
        curNormalBoardType = TypeOf(item);
        bool isBubble = curNormalBoardType == NormalBoardType.Bubble;
        // A bubble shows the item it holds and a basket its producer, so name, level and picture
        // belong to that id and not to item.Id.
        int shown = isBubble ? item.rewardFromId : item.GetMergeItemType() == UserMergeData.MergeItemType.ContainerBag ? InBasket(item) : item.Id;
        SetMidText(NameOf(shown), isBubble ? "" : GetFrontStr(shown), Describe(item), Catalogue.GetItemIcon(shown), isBubble);
        m_timeShow = Deadline(item) > 0;
        m_timeTrans.SetActive(m_timeShow);
        if (m_timeShow)
            RefreshTime();
        else
            ShowButtons(item);
    }

    /// <summary>What opens the empty cell: an item by its name, all else by its price.</summary>
    void ShowLock(MergeBagConfig.LockItem terms, string icon)
    {
        bool isItem = terms.unlockType == MergeBagConfig.UnlockType.ByItem;
        curNormalBoardType = NormalBoardType.BagUnlock;
        SetMidText(isItem ? NameOf(terms.mergeId) : terms.price > 0 ? $"x{terms.price}" : "", isItem ? GetFrontStr(terms.mergeId) : "", "", icon);
        // Must follow SetMidText, which turns the info button on for any icon. A price has no item
        // to inform about.
        buttonInfo.SetActive(isItem);
        SetButton(BtnType.Empty);
    }

    /// <summary>The producer that a basket shows, or one that would fit into it.</summary>
    static int InBasket(MergeItem basket)
    {
        (MergeLogic board, int group) = (MergeLogic.Instance!, basket.containerBagGroupId);
        // An empty basket falls back to its group at the level that GetMaxInfoLevel gives.
        return board.userMergeData.GetContainerBag(group)?.GetItem()?.Id ?? MergeDataManager.GetMergeId(group, board.GetMaxInfoLevel(group));
    }

    /// <summary>Shows an item that an order asks for.</summary>
    public virtual void SetSelectItem(int mergeId)
    {
        if (!Catalogue.IsAvailableItem(mergeId))
            return;
        // The selection is cleared before the id is stored, because SetSelectPos of the bar sets
        // m_itemId back to -1.
        MergeLogic.Instance!.SetSelectPos(Position.UnAvailablePos, hideFrame: true);
        m_itemId = mergeId;
        SetMidText(NameOf(mergeId), GetFrontStr(mergeId), Text(IsHighest(mergeId) ? "ItemTipMax" : "ItemTip"), Catalogue.GetItemIcon(mergeId));
    }

    /// <summary>An order is gone, and what it asked for with it.</summary>
    public void OnTaskRemove(MergeTask.TaskItem task)
    {
        if (!task.collects.Exists(need => need.mergeId == m_itemId))
            return;
        m_itemId = -1;
        Redraw();
    }

    /// <summary>What recharges in a cell: in a basket, the producer that it shows.</summary>
    static MergeItem? Recharging(MergeItem item) => MergeLogic.Instance!.Shown(item) is { containerCdPart.Count: > 0 } producer && MergeLogic.IsEmpty(producer) ? producer : null;

    /// <summary>
    /// The first arm that fits wins, so the order is part of the rule. A producer with products
    /// left and a running containerCdPart is ContainerNormal; only without products does it reach
    /// ContainerCD. A locked gift stays Gift whatever its giftCd.
    /// </summary>
    static NormalBoardType TypeOf(MergeItem item) => item switch
    {
        _ when item.GetMergeItemType() == UserMergeData.MergeItemType.ContainerBag => Recharging(item) != null ? NormalBoardType.ContainerCD : NormalBoardType.Normal,
        { giftLock: true } => NormalBoardType.Gift,
        { giftCd: > 0 } => NormalBoardType.UnlockGift,
        { rewardCd: > 0 } => item.rewardFromId > 0 ? NormalBoardType.Bubble : NormalBoardType.RewardWaits,
        { containerCd: > 0 } => NormalBoardType.AutoContainerCD,
        { factoryDelay: > 0 } => NormalBoardType.FactoryWorks,
        { products.Count: > 0 } or { refillProducts.Count: > 0 } => NormalBoardType.ContainerNormal,
        { autoContainerCd: > 0, autoProducts.Count: 0 } => NormalBoardType.AutoContainerCD,
        { containerCdPart.Count: > 0 } => NormalBoardType.ContainerCD,
        _ when Catalogue.GetSpecialConfig(item.groupId, item.mergeLevel) != null => NormalBoardType.SpecialItem,
        _ when Catalogue.GetCollectConfig(item.groupId, item.mergeLevel) != null => NormalBoardType.CollectItem,
        _ => NormalBoardType.Normal,
    };

    /// <summary>When what an item waits for ends; 0 for nothing.</summary>
    long Deadline(MergeItem item) => curNormalBoardType switch
    {
        NormalBoardType.UnlockGift => item.giftCd,
        NormalBoardType.Bubble or NormalBoardType.RewardWaits => item.rewardCd,
        NormalBoardType.AutoContainerCD => item.containerCd > 0 ? item.containerCd : item.autoContainerCd,
        NormalBoardType.ContainerCD => Recharging(item)?.containerCdPart[0] ?? 0,
        NormalBoardType.FactoryWorks => item.factoryDelay,
        _ => 0,
    };

    string Describe(MergeItem item)
    {
        // A basket is described as such, before its own level could count as the highest.
        if (item.GetMergeItemType() == UserMergeData.MergeItemType.ContainerBag)
            return Text(curNormalBoardType == NormalBoardType.ContainerCD ? "ContainerCD" : "Basket");
        // Picks the text for the highest level by its key: "Container" becomes "ContainerMax".
        string max = IsHighest(item.Id) ? "Max" : "";
        return curNormalBoardType switch
        {
            NormalBoardType.Gift => Text("RewardBox_CloseMax"),
            NormalBoardType.UnlockGift => Text("RewardBox_Waitting"),
            NormalBoardType.Bubble => Text("Bubble"),
            NormalBoardType.AutoContainerCD or NormalBoardType.ContainerCD => Text("ContainerCD" + max),
            NormalBoardType.FactoryWorks => Text("FactoryWorks"),
            NormalBoardType.RewardWaits => "",
            NormalBoardType.ContainerNormal => Text("Container" + max),
            NormalBoardType.SpecialItem => DescribeSpecial(Catalogue.GetSpecialConfig(item.groupId, item.mergeLevel)!.item, item.mergeLevel, max),
            NormalBoardType.CollectItem => DescribeCollect(Catalogue.GetCollectConfig(item.groupId, item.mergeLevel)!, item.groupId, max),
            _ => DescribeWork(item) ?? Text("ItemTip" + max),
        };
    }

    /// <summary>What to do with an item that is neither tapped for others nor merged to become more; null for all others.</summary>
    internal static string? DescribeWork(MergeItem item)
    {
        (int group, int level) = (item.groupId, item.mergeLevel);
        if (Catalogue.GetFactoryConfig(group, level) != null)
            return Text("FactoryReady");
        // Null lets Describe fall back to the common "ItemTip" text.
        return Catalogue.GetGrowConfig(group, level) is { } plant ? string.Format(Text("Grows"), plant.energy) : null;
    }

    /// <summary>
    /// Takes max as "" or "Max", as Describe builds it. The heart's duration is divided by 60 and
    /// rounded up: 60 gives 119 / 60 = 1, and 61 gives 120 / 60 = 2.
    /// </summary>
    internal static string DescribeSpecial(MergeData.SpecialGameItem kind, int level, string max)
    {
        MergeAppSettingData settings = MergeAppSettingData.Instance;
        return kind switch
        {
            MergeData.SpecialGameItem.Refill => string.Format(Text("Additional"), MergeLogic.PowerOf(level, settings.refillItemConfig)),
            MergeData.SpecialGameItem.Scissor => Text("Scissors_Short"),
            MergeData.SpecialGameItem.CopyCam => string.Format(Text("CopyCam" + max), MergeLogic.PowerOf(level, settings.copyCamConfig) + 1),
            MergeData.SpecialGameItem.InfiniteHeart when max == "" => Text("ItemTip"),
            MergeData.SpecialGameItem.InfiniteHeart => string.Format(Text("InfiniteHeart"), (settings.infiniteEnergyDuration + 59) / 60),
            _ => KindText(kind),
        };
    }

    /// <summary>
    /// Only a material at its highest level has a text of its own per group; all else is told by
    /// count and kind.
    /// </summary>
    static string DescribeCollect(MergeData.CollectItem config, int groupId, string max) => config.type == MergeData.CollectType.Material && max != ""
        ? Text($"Material_{groupId}")
        : string.Format(Text("SpItem" + max), config.count, KindText(config.type));

    /// <summary>
    /// Levels count from 0, as does the maximum, so level 8 of a group with maximum 8 is the
    /// highest and is 9 to the player.
    /// </summary>
    static bool IsHighest(int mergeId) => MergeDataManager.GetMergeLevel(mergeId) >= Catalogue.GetGroupMaxLevel(MergeDataManager.GetMergeGroupId(mergeId));

    /// <summary>"Level 3/9", or that there is no higher one.</summary>
    internal static string GetFrontStr(int mergeId) => IsHighest(mergeId)
        ? Text("MaxLevel")
        : string.Format(Text("Level"), $"{MergeDataManager.GetMergeLevel(mergeId) + 1}/{Catalogue.GetGroupMaxLevel(MergeDataManager.GetMergeGroupId(mergeId)) + 1}");

    /// <summary>What the bar says of a kind, such as "Coins".</summary>
    internal static string KindText<T>(T kind) where T : struct, Enum => LocalizationManager.GetLocalizationStr(StringCache.Get("UIMergeItemBar", kind));

    static string Text(string key) => LocalizationManager.GetLocalizationStr("UIMergeItemBar_" + key);

    static string NameOf(int mergeId) => LocalizationManager.GetLocalizationStr(
        Catalogue.GetItemName(MergeDataManager.GetMergeGroupId(mergeId), MergeDataManager.GetMergeLevel(mergeId)));

    /// <param name="icon">Empty: nothing is selected.</param>
    void SetMidText(string name, string level, string content, string icon, bool inBubble = false)
    {
        m_textName.Text = name;
        textLevel.Text = level;
        midText.Text = content;
        bool isShown = icon.Length > 0;
        frontItemBtn.SetActive(isShown);
        buttonInfo.SetActive(isShown);
        m_textEmpty.SetActive(!isShown);
        // The two pictures exclude each other, and the sprite below goes to the one that is
        // active.
        imageFrontItem.Object.SetActive(!inBubble);
        imageBubbleItem.Object.SetActive(inBubble);
        if (isShown)
            (inBubble ? imageBubbleItem : imageFrontItem).SetSprite(icon);
    }

    /// <summary>
    /// Brings time and price up to date. Does nothing without an item.
    /// </summary>
    void RefreshTime()
    {
        if (m_item is not { } item)
            return;
        // The type is worked out anew, since a timer that ends can change it while the same item
        // stays in the cell. The call below can't loop: ShowItem stores the fresh item and type
        // before it comes back here.
        if (MergeLogic.Instance?.GetMergeItem(m_selectPos) != item || TypeOf(item) != curNormalBoardType)
        {
            SetSelectPos(m_selectPos, hideFrame: false);   // what ran has ended
            return;
        }
        // Deadlines are ticks on the clock of GameApp.WaitTime. One that has passed counts as 0,
        // for which TimeText gives an empty text.
        timeText.Text = TimeText(new(Math.Max(0, Deadline(item) - GameApp.WaitTime.Ticks)));
        int price = GetPrice(item);
        // The text changes with each refresh, the buttons only with the price.
        if (price == m_price)
            return;
        // Stored before the drawing, because the tip board reads m_price for its label and to
        // choose between the free and the diamond button.
        m_price = price;
        ShowButtons(item);
        ShowBlockTipBoard(m_curType);
    }

    /// <summary>
    /// The price for ending the wait now; 0 is free. A bubble is priced by the item it holds, a
    /// gift by its giftCd unless it is of the group Gift, and the remaining types by their
    /// deadline.
    /// </summary>
    int GetPrice(MergeItem item)
    {
        MergeLogic board = MergeLogic.Instance!;
        return curNormalBoardType switch
        {
            NormalBoardType.FactoryWorks or NormalBoardType.RewardWaits => 0,
            NormalBoardType.UnlockGift => item.groupId == Items.Groups.Gift ? 0 : board.GetGiftTimePrice(item.giftCd),
            NormalBoardType.Bubble => board.GetBuyBubblePrice(MergeDataManager.GetMergeGroupId(item.rewardFromId), MergeDataManager.GetMergeLevel(item.rewardFromId)),
            _ => board.GetContainerTimePrice(Deadline(item)),
        };
    }

    /// <summary>The time from the first unit that isn't 0: "1h0m5s", "45s".</summary>
    public static string TimeText(TimeSpan left) => left switch
    {
        { Hours: > 0 } => TimeUnits.Hours(left.Hours) + TimeUnits.Minutes(left.Minutes) + TimeUnits.Seconds(left.Seconds),
        { Minutes: > 0 } => TimeUnits.Minutes(left.Minutes) + TimeUnits.Seconds(left.Seconds),
        { Seconds: > 0 } => TimeUnits.Seconds(left.Seconds),
        _ => "",
    };
}
