namespace Pebblewick;

partial class UIMergeItemInfo
{
    /// <summary>A level of the chain.</summary>
    sealed class UIMergeItem(UIMergeItemInfo window, SceneObject item, int index)
    {
        /// <summary>Arrows lead from each to the next one in its row.</summary>
        const int RowLength = 4;

        public readonly Transform transform = item.Transform;

        readonly SceneObject imageArrow = item.Find("ImageArrow")!, m_best = item.Find("Best")!;
        readonly Image imageIcon = item.Find("ImageIcon")!.Get<Image>()!, imageBg = item.Find("ImageBg")!.Get<Image>()!;
        readonly SceneObject buttonHelp = BindHelp(window, item.Find("ButtonHelp")!, index);
        readonly FlashSale m_sale = new(window, item);

        /// <summary>Some items take others in, and tell which.</summary>
        static SceneObject BindHelp(UIMergeItemInfo window, SceneObject button, int level)
        {
            window.AddClickEvent(button.Get<Button>(), () =>
                UITranslatorHelp.Open(window.currentGroup, level, Catalogue.GetTranslatorConfig(window.currentGroup, level)!));
            return button;
        }

        public void Refresh()
        {
            int groupId = window.currentGroup, maxLevel = Catalogue.GetGroupMaxLevel(groupId);
            item.SetActive(index <= maxLevel);
            if (index > maxLevel)
                return;
            bool isCurrent = index == window.currentLevel;
            int state = Board.GetUserMergedInfo(groupId, index);
            imageIcon.SetSprite(state > 0 || isCurrent ? Catalogue.GetItemIcon(groupId, index) : "c_lock_1");
            imageIcon.Color = state == 1 || state == 0 && isCurrent && !window.m_forceShow ? ColorGrey : Color.White;
            imageArrow.SetActive(index % RowLength != RowLength - 1 && index != maxLevel);
            m_best.SetActive(index == maxLevel);
            buttonHelp.SetActive(Catalogue.GetTranslatorConfig(groupId, index) != null);
            bool isForSale = m_sale.Refresh(MergeDataManager.GetMergeId(groupId, index));
            imageBg.SetSprite(isCurrent ? "c_upgrade_bg_green" : isForSale ? "c_upgrade_bg_pink" : state > 0 ? "c_upgrade_bg" : "c_menupock");
        }
    }
}
