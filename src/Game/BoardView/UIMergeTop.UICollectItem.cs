namespace Pebblewick;

partial class UIMergeTop
{
    /// <summary>Something that an order needs.</summary>
    sealed class UICollectItem(SceneObject item)
    {
        readonly Image imageBg = item.Find("ImageBg")!.Get<Image>()!, imageIcon = item.Find("ImageIcon")!.Get<Image>()!;
        readonly SceneObject finishIcon = item.Find("FinishIcon")!;

        /// <returns>Whether there is enough of it.</returns>
        public bool RefreshView(MergeTask.CollectItem need, int count)
        {
            bool isThere = count >= need.count;
            item.SetActive(true);
            imageIcon.SetSprite(MergeDataManager.Instance!.GetItemIcon(need.mergeId));
            imageBg.SetSprite(isThere ? "c_props_bg1" : "c_props_bg");
            finishIcon.SetActive(isThere);
            return isThere;
        }

        public void Hide() => item.SetActive(false);

        public Vector3 GetIconPos() => imageIcon.Transform.Position;
    }
}
