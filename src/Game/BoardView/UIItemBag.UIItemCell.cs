namespace Pebblewick;

partial class UIItemBag
{
    /// <summary>A place of the bag; the last one is for sale.</summary>
    sealed class UIItemCell
    {
        readonly UIItemBag m_window;
        readonly SceneObject m_cell, m_panelUnlock, m_panelLocked, m_buttonTip;
        readonly Image m_imageIcon;
        readonly Label m_textPrice;

        /// <summary>Null for the one that is for sale.</summary>
        ItemBagArchive.BagGrid? m_grid;

        public UIItemCell(UIItemBag window, SceneObject cell)
        {
            (m_window, m_cell) = (window, cell);
            (m_panelUnlock, m_panelLocked, m_buttonTip) = (cell.Find("m_panelUnlock")!, cell.Find("m_panelLocked")!, cell.Find("m_buttonTip")!);
            (m_imageIcon, m_textPrice) = (cell.Find("m_imageIcon")!.Get<Image>()!, cell.Find("m_textPrice")!.Get<Label>()!);
            window.AddClickEvent(m_imageIcon.Object.Get<Button>(), OnClickIcon);
            window.AddClickEvent(m_buttonTip.Get<Button>(), OnClickTip);
            window.AddClickEvent(cell.Find("m_buttonUnlock")!.Get<Button>(), OnClickUnlock);
        }

        public void Refresh(int index)
        {
            m_grid = Bag.GetBagGrid(index);
            m_cell.Name = $"ItemCell_{index}";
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

        void OnClickIcon()
        {
            if (m_grid is not { item: not null } grid)
                return;
            Board.PushToArea(grid);
            if (grid.item != null)
                BlockTip.Show(BlockTip.BoardIsFull, m_cell.Transform, m_window.transform);
            RefreshItem(grid.item);
        }

        void OnClickTip()
        {
            if (m_grid?.item is { } item)
                Explain(item.Id, popFromGame: true);
        }

        void OnClickUnlock()
        {
            if (Bag.IsUnlockAllGrid())
                return;
            if (!LocalUser.Current.UseDiamond(Bag.GetGridPrice(), "UnlockBag"))
            {
                ShowTip("UI_NotEnoughDiamond");
                return;
            }
            Bag.UnlockGrid();
            m_window.Refresh(moveToEnd: true);
            MergeLogic.Instance?.mergeView.ResetHelpTime();
        }
    }
}
