/*
 * Shows the one or two items of a balloon with their price in diamonds, and beside them the order
 * that UIMergeTop names for it. Open hands over the item list, from which OnPreShow fills the
 * window. Paying and watching an ad both end in OnWatched, which gives the items, sends the
 * balloon away and reveals the rewards once the order list has scrolled to its start. The orders
 * are sorted again after the reveal and also when the window has hidden.
 */
using static Pebblewick.UIWindowManager;

namespace Pebblewick;

/// <summary>Offers what a balloon carries, for diamonds or, when it is cheap, for an ad; and shows the order that needs it.</summary>
public sealed class UIHotAirBalloon : UIWindow
{
    const string Source = "HotAirBalloon", AdPoint = "GetHotAirBloon";

    const int BoxId = 10, BoxType = 1;

    /// <summary>How large three things are that an order needs.</summary>
    const float ManyScale = .7f;

    [Child("Item{1..3}")] Item[] m_items = null!;
    [Child("BuyBtn/Text")] Label m_price = null!;
    [Child("AdsBtn")] SceneObject m_adsBtn = null!;

    /// <summary>The order that needs it.</summary>
    [Child("TaskItem")] SceneObject m_taskItem = null!;
    [Child("NPC_{1..6}_Template")] SceneObject[] m_villagers = null!;
    [Child("Npc")] SceneObject m_npc = null!;
    [Child("Npc/Body")] Image m_npcPicture = null!;
    [Child("TaskItem/Bg")] Image m_card = null!;
    [Child("CollectItem{1..3}")] Image[] m_needs = null!;
    [Child("CollectItem{1..3}/ImageIcon")] Image[] m_needIcons = null!;
    [Child("RewardItem{1..2}")] UIMergeTop.UIRewardItem[] m_rewards = null!;

    List<int> itemList = [];

    static MergeDataManager Catalogue => MergeDataManager.Instance!;

    /// <summary>
    /// Rounded up once, after the sum: prices of 10 and 5.5 with a diamondTime of 1.5 make 23.25,
    /// so it costs 24. The label, the ad limit and the payment all use this value.
    /// </summary>
    int Cost => (int)MathF.Ceiling(itemList.Sum(PriceOf) * HotAirBloonSettingData.Instance.diamondTime);

    /// <summary>
    /// The window keeps the caller's list itself, not a copy, so a later change to the list would
    /// change both the price and what is given.
    /// </summary>
    public static void Open(List<int> itemList) => Windows.Pop<UIHotAirBalloon>(window => window.itemList = itemList);

    static float PriceOf(int mergeId) =>
        Catalogue.GetItemSellValue(mergeId) * ChainManager.GetPriceFactor(ChainManager.GetContainerId(MergeDataManager.GetMergeGroupId(mergeId)));

    protected override void OnPreShow()
    {
        // A single item has a place of its own, and two items use the other two places, so either
        // the first place or the last two are filled.
        m_items[0].Show(itemList is [int only] ? only : null);
        m_items[1].Show(itemList.Count > 1 ? itemList[0] : null);
        m_items[2].Show(itemList.Count > 1 ? itemList[1] : null);
        m_price.Text = $"{Cost}";
        // The ad is offered only up to the highest ad price and only when one is ready.
        bool hasAd = Cost <= HotAirBloonSettingData.Instance.highestAdPrice && GameApp.Ads?.GetResult(AdPoint) == ShowResult.Success;
        m_adsBtn.SetActive(hasAd);
        if (hasAd)
            GameApp.Ads!.TrackLogicPoint(AdPoint);
        ShowOrder(UIMergeTop.Current?.GetBallTaskItem());
    }

    sealed class Item : UIPart
    {
        [Child("ItemImg")] Image m_icon = null!;
        [Child("levelText")] Label m_level = null!;

        /// <summary>Null hides the place.</summary>
        public void Show(int? mergeId)
        {
            SetActive(mergeId != null);
            if (mergeId is not { } shown)
                return;
            m_icon.SetSprite(Catalogue.GetItemIcon(shown));
            // Levels count from 0 in the data and from 1 for the player.
            m_level.Text = string.Format(LocalizationManager.GetLocalizationStr("UIMergeItemBar_Level"), MergeDataManager.GetMergeLevel(shown) + 1);
        }
    }

    void ShowOrder(MergeTask.TaskItem? order)
    {
        m_taskItem.SetActive(order != null);
        if (order == null)
            return;
        // The role is an index into the villagers. A negative one matches none of them and brings
        // up the general figure instead, whose picture comes from the giver.
        int role = UIMergeTop.Current!.GetBallTaskRole();
        for (int i = 0; i < m_villagers.Length; i++)
            m_villagers[i].SetActive(i == role);
        m_npc.SetActive(role < 0);
        if (UIMergeTop.Current.GetBallTaskGiver() is { } giver)
            m_npcPicture.SetSprite(giver);
        m_card.SetSprite(UIMergeTop.UITaskItem.KindOf(order.type).Card);
        for (int i = 0; i < m_needs.Length; i++)
        {
            m_needs[i].SetActive(i < order.collects.Count);
            // Only a full row is made smaller: three needs are shown at 0.7, one or two at full
            // size.
            m_needs[i].Transform.LocalScale = new(order.collects.Count == m_needs.Length ? ManyScale : 1);
            m_needs[i].SetSprite(UIMergeTop.UICollectItem.CellOf(order.type));
            if (i < order.collects.Count)
                m_needIcons[i].SetSprite(Catalogue.GetItemIcon(order.collects[i].mergeId));
        }
        // A missing reward and race points are both passed on as null. The others keep their
        // index, so a second reward stays in the second place even when the first is left out.
        for (int i = 0; i < m_rewards.Length; i++)
            m_rewards[i].Show(order.rewards.ElementAtOrDefault(i) is { type: not MergeReward.RewardType.RacePoint } reward ? reward : null);
    }

    [Click("ButtonClose"), Click("UnderBtn")]
    protected override void OnBackKey() => Windows.ClosePop();

    protected override void OnHideOver() => UIMergeTop.Current?.TrySortItem();

    [Click("BuyBtn")]
    void OnClickBuy()
    {
        // UseDiamond both tests and pays. When it returns false nothing is given, and the player
        // is offered diamonds instead.
        if (LocalUser.Current.UseDiamond(Cost, Source))
        {
            OnWatched();
            return;
        }
        ShopPopManager.OfferDiamonds();
        PiggyBankManager.ResetPopFull();
    }

    [Click("AdsBtn")]
    void OnClickAds() => AdsAdapter.Watch(AdPoint, OnWatched);

    /// <summary>Gives the items. They are shown when the order that needs them is in sight.</summary>
    void OnWatched()
    {
        LockEvent();   // they are paid only once
        foreach (int mergeId in itemList)
            new MergeReward { type = MergeReward.RewardType.MergeItem, mergeId = mergeId, count = 1 }.Accept(Source);
        HotAirBalloonManager.Instance!.BalloonVanish();
        Currency.Count("TotalHotAirBalloon", 1);
        // Without the order list there is nothing to scroll, so the reveal must be started
        // directly, or the rewards would not be shown.
        if (UIMergeTop.Current is { } orders)
            orders.MoveScroll(0, onComplete: Reveal);
        else
            Reveal();
    }

    static void Reveal() => GameRewardManager.Instance!.BoxId(BoxId).BoxType(BoxType).OnAllComplete(static () => UIMergeTop.Current?.TrySortItem()).Show(WindowMode.Pop);
}
