using static Pebblewick.UIWindowManager;

namespace Pebblewick;

/// <summary>Offers what a balloon carries, for diamonds or, when it is cheap, for an ad; and shows the order that needs it.</summary>
public sealed class UIHotAirBalloon : UIWindow
{
    const string Source = "HotAirBalloon", AdPoint = "GetHotAirBloon";

    /// <summary>What costs more diamonds can't be had for an ad.</summary>
    const int HighestAdPrice = 20;

    const int BoxId = 10, BoxType = 1;

    readonly SceneObject[] m_villagers = new SceneObject[UIMergeTop.UITaskItem.Roles], m_needs = new SceneObject[3];
    readonly UIMergeTop.UIRewardItem[] m_rewards = new UIMergeTop.UIRewardItem[2];

    List<int> itemList = [];
    SceneObject m_adsBtn = null!, m_taskItem = null!;
    Label m_price = null!;

    static State.StateUI Windows => GameApp.Instance!.CurentState!.UI;
    static MergeDataManager Catalogue => MergeDataManager.Instance!;

    int Cost => (int)MathF.Ceiling(itemList.Sum(Catalogue.GetItemSellValue) * HotAirBloonSettingData.Instance.diamondTime);

    public override string GetUIName() => nameof(UIHotAirBalloon);

    public static void Open(List<int> itemList)
    {
        UIHotAirBalloon window = Windows.Get<UIHotAirBalloon>();
        window.itemList = itemList;
        Windows.Pop(window);
    }

    protected override void OnCreate()
    {
        (m_adsBtn, m_taskItem) = (Child("AdsBtn"), Child("TaskItem"));
        m_price = GetChildComponent<Label>("Text", Child("BuyBtn").Transform)!;
        for (int i = 0; i < m_villagers.Length; i++)
            m_villagers[i] = Child($"NPC_{i + 1}_Template");
        for (int i = 0; i < m_needs.Length; i++)
            m_needs[i] = Child($"CollectItem{i + 1}");
        for (int i = 0; i < m_rewards.Length; i++)
            m_rewards[i] = new(Child($"RewardItem{i + 1}"));
        AddClickEvent("ButtonClose", OnBackKey);
        AddClickEvent("UnderBtn", OnBackKey);
        AddClickEvent("BuyBtn", OnClickBuy);
        AddClickEvent("AdsBtn", OnClickAds);
    }

    protected override void OnPreShow()
    {
        ShowItem("Item1", itemList is [int only] ? only : null);
        ShowItem("Item2", itemList.Count > 1 ? itemList[0] : null);
        ShowItem("Item3", itemList.Count > 1 ? itemList[1] : null);
        m_price.Text = $"{Cost}";
        bool hasAd = Cost <= HighestAdPrice && GameApp.Ads?.GetResult(AdPoint) == ShowResult.Success;
        m_adsBtn.SetActive(hasAd);
        if (hasAd)
            GameApp.Ads!.TrackLogicPoint(AdPoint);
        ShowOrder(UIMergeTop.Current?.GetBallTaskItem());
    }

    /// <summary>Null hides the place.</summary>
    void ShowItem(string place, int? mergeId)
    {
        SceneObject item = Child(place);
        item.SetActive(mergeId != null);
        if (mergeId is not { } shown)
            return;
        item.Find("ItemImg")!.Get<Image>()!.SetSprite(Catalogue.GetItemIcon(shown));
        item.Find("levelText")!.Get<Label>()!.Text =
            string.Format(LocalizationManager.GetLocalizationStr("UIMergeItemBar_Level"), MergeDataManager.GetMergeLevel(shown) + 1);
    }

    void ShowOrder(MergeTask.TaskItem? order)
    {
        m_taskItem.SetActive(order != null);
        if (order == null)
            return;
        int role = UIMergeTop.Current!.GetBallTaskRole();
        for (int i = 0; i < m_villagers.Length; i++)
            m_villagers[i].SetActive(i == role);
        for (int i = 0; i < m_needs.Length; i++)
        {
            m_needs[i].SetActive(i < order.collects.Count);
            if (i < order.collects.Count)
                m_needs[i].Find("ImageIcon")!.Get<Image>()!.SetSprite(Catalogue.GetItemIcon(order.collects[i].mergeId));
        }
        for (int i = 0; i < m_rewards.Length; i++)
            m_rewards[i].Show(order.rewards.ElementAtOrDefault(i) is { type: not MergeReward.RewardType.RacePoint } reward ? reward : null);
    }

    protected override void OnBackKey() => Windows.ClosePop();

    protected override void OnHideOver() => UIMergeTop.Current?.TrySortItem();

    void OnClickBuy()
    {
        if (LocalUser.Current.UseDiamond(Cost, Source))
        {
            OnWatched();
            return;
        }
        ShopPopManager.OfferDiamonds();
        PiggyBankManager.ResetPopFull();
    }

    void OnClickAds() => AdsAdapter.Watch(AdPoint, OnWatched);

    /// <summary>Gives the items. They are shown when the order that needs them is in sight.</summary>
    void OnWatched()
    {
        LockEvent();   // they are paid only once
        foreach (int mergeId in itemList)
            new MergeReward { type = MergeReward.RewardType.MergeItem, mergeId = mergeId, count = 1 }.Accept(Source);
        HotAirBalloonManager.Instance!.BalloonVanish();
        Currency.Count("TotalHotAirBalloon", 1);
        if (UIMergeTop.Current is { } orders)
            orders.MoveScroll(0, onComplete: Reveal);
        else
            Reveal();
    }

    static void Reveal() => GameRewardManager.Instance!.BoxId(BoxId).BoxType(BoxType).OnAllComplete(static () => UIMergeTop.Current?.TrySortItem()).Show(WindowMode.Pop);
}
