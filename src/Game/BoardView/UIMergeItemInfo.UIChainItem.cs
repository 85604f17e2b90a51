/*
 * Draws one cell of the chain of sources, with its picture grey until the item's state is above 1.
 * ShowWay gives all but the first cell an arrow.
 */
namespace Pebblewick;

partial class UIMergeItemInfo
{
    /// <summary>A step on the way to the item.</summary>
    sealed class UIChainItem : UIPart
    {
        [Child("ImageArrow")] SceneObject imageArrow = null!;
        [Child("ImageIcon")] Image imageIcon = null!;

        public void Refresh(int mergeId, bool hasArrow)
        {
            SetActive(true);
            imageArrow.SetActive(hasArrow);
            imageIcon.SetSprite(Catalogue.GetItemIcon(mergeId));
            imageIcon.Color = Board.GetUserMergedInfo(mergeId) > 1 ? Color.White : ColorGrey;
        }
    }
}
