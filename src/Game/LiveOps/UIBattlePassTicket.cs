/*
 * Shows the first paid rewards as named cells and everything from the later levels as sums on the
 * stub. Both groups of cells are copied from templates once, in OnCreate. The named cells, the
 * price and the level text are filled again in OnPreShow, while the sums keep what they got at
 * creation. The remaining time and the buy button are brought up to date in OnUpdate, and the
 * purchase itself goes to BattlePassManager.
 */
using static Pebblewick.MergeReward;

namespace Pebblewick;

/// <summary>Offers the first ticket alone: above what it brings at once, on its stub what comes with it up to the last level.</summary>
public sealed class UIBattlePassTicket : UIWindow
{
    /// <summary>The part of the crossed-out price that it costs.</summary>
    const float Discount = .15f;

    [Child("RewardItem")] SceneObject m_rewardItem = null!;
    [Child("RewardObj")] SceneObject m_rewardObj = null!;
    [Child("TextMore")] Label m_more = null!;
    [Child("ButtonBuy")] PurchaseButton btnBuy = null!;
    [Child("TextFake")] Label m_fakeCost = null!;
    [Child("TimeText")] Label m_TextTime = null!;

    /// <summary>One for each thing that comes at once.</summary>
    List<RewardItem> m_rewardItems = [];

    static BattlePassSettingData Config => BattlePassSettingData.Instance;

    protected override void OnCreate()
    {
        // The number of cells is fixed here, and OnPreShow uses it to index the same list, so that
        // list must not get shorter afterwards.
        m_rewardItems = Config.paidRewards[0].mergeRewards.ConvertAll(_ => MakePart<RewardItem>(m_rewardItem.Copy()));
        // The first entry is skipped because its rewards already stand above. The rest is grouped
        // by type and mergeId: 5 and 10 diamonds on two levels become one cell with 15, while two
        // items with different ids keep a cell each. Types other than the three in the filter are
        // left out.
        foreach (MergeReward sum in SumUp(Config.paidRewards.Skip(1).SelectMany(static rewards => rewards.mergeRewards)))
            m_rewardObj.Copy().Get<UIRewardItemModule>()!.Refresh(sum);
    }

    /// <summary>Diamonds first, then energy, then each item.</summary>
    static IEnumerable<MergeReward> SumUp(IEnumerable<MergeReward> rewards) => rewards
        .Where(static reward => reward.type is RewardType.Diamond or RewardType.Heart or RewardType.MergeItem)
        .GroupBy(static reward => (reward.type, reward.mergeId), static reward => reward.count)
        .OrderBy(static group => group.Key.type switch { RewardType.Diamond => 0, RewardType.Heart => 1, _ => 2 })
        .Select(static group => new MergeReward { type = group.Key.type, mergeId = group.Key.mergeId, count = group.Sum() });

    protected override void OnPreShow()
    {
        for (int i = 0; i < m_rewardItems.Count; i++)
            m_rewardItems[i].Show(Config.paidRewards[0].mergeRewards[i]);   // in the language of now
        m_more.Text = string.Format(LocalizationManager.GetLocalizationStr("UIBattlePassTicket_More"), BattlePassSettingData.Levels);
        btnBuy.Refresh(Config.vipBuyCode);
        // The crossed-out price is derived from the store's price, so it stays hidden while there
        // is none.
        m_fakeCost.SetActive(GamePurchase.HasPrice(Config.vipBuyCode));
        m_fakeCost.Text = GamePurchase.GetStoreBeforeDiscountString(Config.vipBuyCode, Discount);
    }

    protected override void OnUpdate()
    {
        btnBuy.Update();
        m_TextTime.Text = BattlePassManager.Instance!.GetDeltaTime();
    }

    [Click("ButtonBuy")]
    static void OnClickBuy() => BattlePassManager.Instance!.BuyTicket();

    [Click("UnderBtn"), Click("ButtonClose")]
    protected override void OnBackKey() => Windows.ClosePop();

    /// <summary>Something that comes at once, with its name.</summary>
    sealed class RewardItem : UIPart
    {
        [Child(".")] readonly UIRewardItemModule m_cell = null!;
        [Child("TextName")] readonly Label m_name = null!;

        public void Show(MergeReward reward)
        {
            m_cell.Refresh(reward);
            m_name.Text = LocalizationManager.GetLocalizationStr(NameOf(reward));
        }

        static string NameOf(MergeReward reward)
        {
            // The name is a function of the reward, so one type can have different names. A type
            // without one is logged and gives an empty key, so nothing is thrown here.
            if (RewardKinds.Of(reward.type).Name is { } name)
                return name(reward);
            GameDebug.LogError(nameof(UIBattlePassTicket), "需要补充奖励类型的名称");
            return "";
        }
    }
}
