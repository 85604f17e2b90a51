namespace Pebblewick;

partial class UIMergeItemInfo
{
    /// <summary>Something out of which the item comes.</summary>
    sealed class UIFromItem
    {
        readonly SceneObject item, buttonInfo;
        readonly Image imageIcon, imageBg;
        readonly FlashSale m_sale;
        int mergeId;

        public UIFromItem(UIMergeItemInfo window, SceneObject item)
        {
            (this.item, buttonInfo) = (item, item.Find("ButtonInfo")!);
            (imageIcon, imageBg) = (item.Find("ImageIcon")!.Get<Image>()!, item.Find("ImageBg")!.Get<Image>()!);
            m_sale = new(window, item);
            window.AddClickEvent(buttonInfo.Get<Button>(), () => window.PopItemInfo(MergeDataManager.GetMergeGroupId(mergeId), MergeDataManager.GetMergeLevel(mergeId)));
        }

        /// <summary>Of what the player hasn't met only the first is shown.</summary>
        public void Refresh(int mergeId, int position)
        {
            this.mergeId = mergeId;
            item.SetActive(true);
            bool isKnown = Board.GetUserMergedInfo(mergeId) > 0, isShown = isKnown || position == 0;
            buttonInfo.SetActive(isShown);
            imageIcon.SetSprite(isShown ? Catalogue.GetItemIcon(mergeId) : "c_lock_1");
            imageIcon.Color = isShown && !isKnown ? ColorGrey : Color.White;
            imageBg.SetSprite(isKnown ? "c_upgrade_bg" : "c_menupock");
            m_sale.Refresh(mergeId);
        }

        public void Hide() => item.SetActive(false);
    }
}
