/*
 * Shows one package of the shop as a row and sells it. UIShop makes the rows once, sets
 * packageItem on each, and calls Refresh only for those it shows, leaving out packages that fail
 * their LimitCheck. Buy starts the purchase, and the callback it passes counts the purchase and
 * hands out the contents.
 */
using static Pebblewick.MergeReward;
using static Pebblewick.ShopSettingData;

namespace Pebblewick;

partial class UIShop
{
    /// <summary>A treasure with a name, and what is in it.</summary>
    sealed class PackageRow : UIPart<UIShop>
    {
        [Child("Niche")] Image m_niche = null!;
        [Child("PackageIcon")] Image icon = null!;
        [Child("Tag")] Image tag = null!;
        [Child("TitleBg")] Image nameFlag = null!;
        [Child("Title")] Label name = null!;
        [Child("DiamondIcon")] SceneObject diamondTrans = null!;
        [Child("DiamondCount")] Label diamondCount = null!;
        [Child("EnergyIcon")] SceneObject energyTrans = null!;
        [Child("EnergyCount")] Label energyCount = null!;
        [Child("Item{1..5}")] UIRewardItemModule[] packageIcons = null!;
        [Child("BuyBtn")] PurchaseButton btn = null!;

        /// <summary>
        /// Must be set before Refresh or Buy, which both read it without a check.
        /// </summary>
        public PackageItem packageItem { get; set; } = null!;

        public void Refresh()
        {
            string colour = packageItem.titleColor.ToString();
            nameFlag.SetSprite("s_tag_" + colour);
            m_niche.SetSprite("package-niche-" + colour);
            // The enum counts from 0 and the pictures from 1, so value 0 gives s_box_lv1.
            icon.SetSprite($"s_box_lv{(int)packageItem.packageIcon + 1}");
            tag.SetActive(packageItem.tagType != PackageTagType.None);
            if (packageItem.tagType != PackageTagType.None)
                tag.SetSprite($"s_sign{(int)packageItem.tagType}");
            name.Text = packageItem.GetItemName();
            btn.Refresh(packageItem.purchaseCode);
            List<MergeReward> contents = packageItem.contents.mergeRewards;
            // Diamonds and hearts have places of their own with an amount; only merge items go to
            // the item icons.
            ShowAmount(contents, RewardType.Diamond, diamondTrans, diamondCount);
            ShowAmount(contents, RewardType.Heart, energyTrans, energyCount);
            UIRewardItemModule.ShowRewards(packageIcons, contents.FindAll(static reward => reward.type == RewardType.MergeItem));
        }

        static void ShowAmount(List<MergeReward> contents, RewardType type, SceneObject block, Label count)
        {
            // Finds the first reward of the type, so amounts of a type that is listed twice are
            // not added up. Without one the block is hidden and the text becomes empty.
            MergeReward? reward = contents.Find(reward => reward.type == type);
            block.SetActive(reward != null);
            count.Text = $"{reward?.count}";
        }

        [Click("BuyBtn")]
        void Buy()
        {
            // Held in a local so that the callback counts and gives the package that was tapped,
            // whatever the row holds by then.
            PackageItem package = packageItem;
            GamePurchase.Buy(package.purchaseCode, GamePurchase.Describe(package.contents.mergeRewards), () =>
            {
                package.CountBuy();
                GameRewardManager.Instance!.NeedPlayFlyEffect(false);
                // Gives the same list that was described for the purchase; the source names the
                // package by its localization key.
                GamePurchase.Give(package.contents.mergeRewards, "Payment:Shop_Package" + package.localizationKey);
            });
        }
    }
}
