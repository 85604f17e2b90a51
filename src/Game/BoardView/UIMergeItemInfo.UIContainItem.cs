namespace Pebblewick;

partial class UIMergeItemInfo
{
    /// <summary>Something that comes out of the item.</summary>
    sealed class UIContainItem
    {
        readonly SceneObject item;
        readonly Image imageIcon, imageBg;
        readonly Label m_textPercent;
        readonly FlashSale m_sale;
        int mergeId;

        public UIContainItem(UIMergeItemInfo window, SceneObject item)
        {
            this.item = item;
            (imageIcon, imageBg) = (item.Find("ImageIcon")!.Get<Image>()!, item.Find("ImageBg")!.Get<Image>()!);
            m_textPercent = item.Find("TextPercent")!.Get<Label>()!;
            m_sale = new(window, item);
            window.AddClickEvent(item.Find("ButtonInfo")!.Get<Button>(), () => window.PopItemInfo(MergeDataManager.GetMergeGroupId(mergeId), MergeDataManager.GetMergeLevel(mergeId)));
        }

        /// <param name="share">Of all that comes, from 0 to 1.</param>
        public void Refresh(int mergeId, float share)
        {
            this.mergeId = mergeId;
            item.SetActive(true);
            int state = Board.GetUserMergedInfo(mergeId);
            imageIcon.SetSprite(Catalogue.GetItemIcon(mergeId));
            imageIcon.Color = state > 1 ? Color.White : ColorGrey;
            bool isForSale = m_sale.Refresh(mergeId);
            imageBg.SetSprite(isForSale ? "c_upgrade_bg_pink" : state > 0 ? "c_upgrade_bg" : "c_menupock");
            m_textPercent.Text = $"{share * 100:F0}%";
            m_textPercent.SetActive(!isForSale);
        }

        public void Hide() => item.SetActive(false);
    }
}
