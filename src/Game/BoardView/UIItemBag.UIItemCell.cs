/*
 * Shows one place of the bag, with its item if it has one, or the offer to buy another place.
 * Refresh binds the cell to a grid by index, and the click handlers work on that grid. A tap on
 * the icon moves the item to the board, and one on the unlock button pays for a new place and
 * refreshes the whole window.
 */
namespace Pebblewick;

partial class UIItemBag
{
    /// <summary>A place of the bag; the last one is for sale.</summary>
    sealed class UIItemCell : UIPart<UIItemBag>, IListCell
    {
        [Child] Image m_imageIcon = null!;
        [Child] SceneObject m_panelUnlock = null!, m_panelLocked = null!, m_buttonTip = null!;
        [Child] Label m_textPrice = null!;

        /// <summary>Null for the one that is for sale.</summary>
        ItemBagArchive.BagGrid? m_grid;

        /// <summary>Its column and row.</summary>
        Position m_place;

        public void Refresh(int index)
        {
            m_grid = Bag.GetBagGrid(index);
            // The index runs along the rows: with four cells to a row, index 9 is column 1, row 2.
            // The tutorial compares this place with the one it waits for.
            m_place = new(index % Window.m_items.View.Lines, index / Window.m_items.View.Lines);
            Object.Name = $"ItemCell_{index}";
            m_panelUnlock.SetActive(m_grid != null);
            m_panelLocked.SetActive(m_grid == null);
            m_textPrice.Text = Bag.GetGridPriceStr();
            RefreshItem(m_grid?.item);
        }

        void RefreshItem(UserMergeData.MergeItem? item)
        {
            m_imageIcon.Object.SetActive(item != null);
            m_buttonTip.SetActive(item != null);
            if (item != null)
                m_imageIcon.SetSprite(Catalogue.GetItemIcon(item.Id));
        }

        [Click("m_imageIcon")]
        void OnClickIcon()
        {
            if (m_grid is not { item: not null } grid)
                return;
            // While the tutorial waits for a certain place, taps on others do nothing. The right
            // one is reported before the item moves.
            if (FtueManager.GetCurrentBehaviour() is WaitingSelectBagGrid lesson)
            {
                if (!lesson.CanClick(m_place))
                    return;
                lesson.OnSelected();
            }
            Board.PushToArea(grid);
            // An item still in its grid after the push found no room on the board. RefreshItem
            // then draws whatever the grid holds now, so the icon stays or goes accordingly.
            if (grid.item != null)
                BlockTip.Show(BlockTip.BoardIsFull, Object.Transform, Window.transform);
            RefreshItem(grid.item);
        }

        [Click("m_buttonTip")]
        void OnClickTip()
        {
            if (m_grid?.item is { } item)
                Explain(item.Id, popFromGame: true);
        }

        [Click("m_buttonUnlock")]
        void OnClickUnlock()
        {
            // Comes before the payment, so no diamonds are spent when there is no place left to
            // unlock.
            if (Bag.IsUnlockAllGrid())
                return;
            // UseDiamond both checks and pays. If it refuses, the method ends here and the bag
            // stays as it is.
            if (!LocalUser.Current.UseDiamond(Bag.GetGridPrice(), "UnlockBag"))
            {
                Windows.Tip("UI_NotEnoughDiamond");
                return;
            }
            Bag.UnlockGrid();
            // The whole list is filled again because its count may have changed; moving to the end
            // brings the next offer or the last place into view.
            Window.Refresh(moveToEnd: true);
            MergeLogic.Instance?.mergeView.ResetHelpTime();
        }
    }
}
