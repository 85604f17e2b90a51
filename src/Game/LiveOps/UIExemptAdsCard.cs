/*
 * Supplies UIOffer with the card's rewards and purchase id, and adds a line that names the
 * duration without ads. The same line heads the description passed to the purchase.
 */
namespace Pebblewick;

/// <summary>Ends the ads that come by themselves, and brings some rewards.</summary>
public sealed class UIExemptAdsCard : UIOffer
{
    static ExemptAdsConfig Config => ExemptAdsConfig.Instance;

    static string WithoutAds => string.Format(LocalizationManager.GetLocalizationStr("UI_RemoveAds_Tip"), Config.duration);

    [Child("TextTips")] Label m_textTips = null!;

    protected override IReadOnlyList<MergeReward> Rewards => Config.rewards.mergeRewards;
    protected override int PurchaseId => Config.purchaseCode;

    protected override void OnPreShow()
    {
        base.OnPreShow();
        m_textTips.Text = WithoutAds;
    }

    /// <summary>
    /// The ads card and the rewards are granted only in the callback, and the fly effect is turned
    /// off before the rewards are given.
    /// </summary>
    protected override void Buy() => GamePurchase.Buy(PurchaseId, $"{WithoutAds}\n{GamePurchase.Describe(Rewards)}", () =>
    {
        ExemptAdsManager.Supplement();
        GameRewardManager.Instance!.NeedPlayFlyEffect(false);
        GamePurchase.Give(Rewards, "Payment:AdsCard");
    });
}
