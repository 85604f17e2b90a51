/*
 * Draws one chain of the book: Refresh finds its group in the window's m_currentGroups, which must
 * be the list that the scroll was filled from, and hands each level to its MergeItem.
 */
namespace Pebblewick;

partial class UIItemBook
{
    /// <summary>A chain. Its row is as high as its items need.</summary>
    sealed class ManualItem : UIPart<UIItemBook>, IListCell
    {
        [Child("TextTitle")] Label m_title = null!;
        [Child("TextFound")] Label m_found = null!;
        [Child("Item{1..16}")] MergeItem[] mergeItems = null!;

        public void Refresh(int index)
        {
            int group = Window.m_currentGroups[index], maxLevel = Catalogue.GetGroupMaxLevel(group), found = 0;
            m_title.Text = LocalizationManager.GetLocalizationStr(Catalogue.GetItemNickName(group));
            for (int level = 0; level < mergeItems.Length; level++)
            {
                mergeItems[level].SetActive(level <= maxLevel);
                if (level > maxLevel)
                    continue;
                mergeItems[level].Show(group, level, maxLevel);
                // States beyond Obtained count as well, so claiming a present doesn't lower the
                // number.
                found += Board.GetUserMergedInfo(group, level) >= MergeLogic.Obtained ? 1 : 0;
            }
            // Levels begin at 0: with a maxLevel of 7 and 3 found it reads 3/8.
            m_found.Text = $"{found}/{maxLevel + 1}";
        }
    }
}
