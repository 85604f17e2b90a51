namespace Pebblewick;

partial class UIMergeItemInfo
{
    /// <summary>A step on the way to the item.</summary>
    sealed class UIChainItem(SceneObject item)
    {
        readonly SceneObject imageArrow = item.Find("ImageArrow")!;
        readonly Image imageIcon = item.Find("ImageIcon")!.Get<Image>()!;

        public void Refresh(int mergeId, bool hasArrow)
        {
            item.SetActive(true);
            imageArrow.SetActive(hasArrow);
            imageIcon.SetSprite(Catalogue.GetItemIcon(mergeId));
            imageIcon.Color = Board.GetUserMergedInfo(mergeId) > 1 ? Color.White : ColorGrey;
        }

        public void Hide() => item.SetActive(false);
    }
}
