/*
 * Shows one producer of the basket and passes taps on to the board. Show binds the cell to an
 * index and draws it; the window then calls Update with the same item to turn the clock, and
 * Update goes back to Refresh once there is no rest to show. Both click handlers send the index to
 * the board and then have the window redraw all its cells.
 */
namespace Pebblewick;

partial class UIContainerBag
{
    /// <summary>A producer in the basket.</summary>
    sealed class ContainerObject : UIPart<UIContainerBag>
    {
        [Child("Cell")] Image bg = null!;
        [Child("ContainerIcon")] Image icon = null!;
        [Child("Clock")] SceneObject cdTrans = null!;
        [Child("CdIcon")] Image cdIcon = null!;
        [Child("CdArrow")] SceneObject cdArrow = null!;
        [Child("AddItemBg")] SceneObject addTrans = null!;
        [Child("AddItemBg/Text")] Label addText = null!;
        int index;

        public void Show(int index, MergeItem item, bool isWorking)
        {
            this.index = index;
            Object.Name = $"Producer_{index}";
            bg.SetSprite(isWorking ? "c_board_green" : "c_starexchange_inside");
            icon.SetSprite(Catalogue.GetItemIcon(item.Id));
            Refresh(item);
        }

        void Refresh(MergeItem item)
        {
            bool isProducer = Catalogue.GetContainerConfig(item.groupId, item.mergeLevel) != null;
            // Only an item with a container config is asked for refills and emptiness; any other
            // shows neither number nor clock and keeps its colours.
            bool hasRefill = isProducer && item.refillProducts.Count > 0, isEmpty = isProducer && MergeLogic.IsEmpty(item);
            addTrans.SetActive(hasRefill);
            if (hasRefill)
                addText.Text = $"{item.refillProducts.Count}";
            cdTrans.SetActive(isEmpty);
            icon.Material = isEmpty ? GameBundleManager.GetAsset<Material>("SpriteGrayMaterial") : null;
        }

        /// <summary>Turns the clock of one that rests.</summary>
        public void Update(MergeItem item)
        {
            // The clock object doubles as the flag for resting: Refresh turns it on for an empty
            // producer, and the others leave here.
            if (!cdTrans.ActiveSelf)
                return;
            // The producer has filled up or has no time to count down to. Refresh draws it anew,
            // which for a filled one removes the clock and the grey.
            if (!MergeLogic.IsEmpty(item) || item.containerCdPart is not [long end, ..])
            {
                Refresh(item);
                return;
            }
            int rest = Catalogue.GetContainerConfig(item.groupId, item.mergeLevel)?.OnePartCD ?? 0;
            // The share of the rest still to come. With a rest of 60 seconds and 15 left it is
            // .25, and the arrow stands at 90 degrees. Clamp keeps a passed end at 0, and a rest
            // of 0 skips the division.
            float left = rest > 0 ? Math.Clamp((float)TimeSpan.FromTicks(end - GameApp.WaitTime.Ticks).TotalSeconds / rest, 0, 1) : 0;
            cdIcon.FillAmount = left;
            cdArrow.Transform.LocalAngles = new(0, 0, left * 360);
        }

        [Click("ContainerIcon")]
        void OnClickSelect()
        {
            Board.SelectBasketItem(Window.m_curBag.bagGroupId, index);
            Window.Refresh();
        }

        [Click("OutBtn")]
        void OnClickOut()
        {
            // Asked first, so that with a full board the producer stays in the basket and the
            // player is told why.
            if (Board.HasEmptyPos())
                Board.PopOutBasketItem(Window.m_curBag.bagGroupId, index);
            else
                BlockTip.Show(BlockTip.BoardIsFull, Object.Transform, Window.transform);
            Window.Refresh();
        }
    }
}
