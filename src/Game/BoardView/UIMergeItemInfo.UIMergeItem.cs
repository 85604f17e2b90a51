/*
 * Draws one level of the current item's chain. The window's Refresh passes each cell its place in
 * the array, which is the level, and the cell reads group and current level from the window, so
 * those must be set before. The kept level also tells the help button what to explain.
 */
namespace Pebblewick;

partial class UIMergeItemInfo
{
    /// <summary>A level of the chain.</summary>
    sealed class UIMergeItem : UIPart<UIMergeItemInfo>
    {
        /// <summary>Arrows lead from each to the next one in its row.</summary>
        const int RowLength = 4;

        [Child(".")] FlashSale m_sale = null!;
        [Child("ImageIcon")] Image imageIcon = null!;
        [Child("ImageBg")] Image imageBg = null!;
        [Child("ImageArrow")] SceneObject imageArrow = null!;
        [Child("Best")] SceneObject m_best = null!;
        [Child("ButtonHelp")] SceneObject buttonHelp = null!;
        int index;

        /// <summary>Tells what the item takes in, for one that does.</summary>
        [Click("ButtonHelp")]
        void OnClickHelp() => UITranslatorHelp.Open(Window.currentGroup, index, Catalogue.GetTranslatorConfig(Window.currentGroup, index)!);

        public void Refresh(int level)
        {
            index = level;
            int groupId = Window.currentGroup, maxLevel = Catalogue.GetGroupMaxLevel(groupId);
            SetActive(index <= maxLevel);
            if (index > maxLevel)
                return;
            bool isCurrent = index == Window.currentLevel;
            int state = Board.GetUserMergedInfo(groupId, index);
            imageIcon.SetSprite(state > 0 || isCurrent ? Catalogue.GetItemIcon(groupId, index) : "c_lock_1");
            // State 1 is grey. So is the current item at state 0, unless the window was opened
            // with forceShow; other levels at state 0 show the lock in full colour.
            imageIcon.Color = state == 1 || state == 0 && isCurrent && !Window.m_forceShow ? ColorGrey : Color.White;
            // Levels count from 0, so 3, 7 and 11 end a row and have no arrow, and neither has the
            // highest level.
            imageArrow.SetActive(index % RowLength != RowLength - 1 && index != maxLevel);
            m_best.SetActive(index == maxLevel);
            // OnClickHelp relies on this, as it takes the config to be there.
            buttonHelp.SetActive(Catalogue.GetTranslatorConfig(groupId, index) != null);
            bool isForSale = m_sale.Refresh(MergeDataManager.GetMergeId(groupId, index));
            imageBg.SetSprite(isCurrent ? "c_upgrade_bg_green" : isForSale ? "c_upgrade_bg_pink" : state > 0 ? "c_upgrade_bg" : "c_menupock");
        }
    }
}
