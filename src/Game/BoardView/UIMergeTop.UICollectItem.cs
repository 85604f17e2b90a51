namespace Pebblewick;

partial class UIMergeTop
{
    /// <summary>Something that an order needs.</summary>
    sealed class UICollectItem
    {
        readonly SceneObject item, finishIcon;
        readonly Image imageBg, imageIcon;
        int m_mergeId;

        public UICollectItem(UIMergeTop window, SceneObject item)
        {
            (this.item, finishIcon) = (item, item.Find("FinishIcon")!);
            (imageBg, imageIcon) = (item.Find("ImageBg")!.Get<Image>()!, item.Find("ImageIcon")!.Get<Image>()!);
            window.AddClickEvent(imageBg.Object.Get<Button>(), OpenItemInfo);
        }

        /// <returns>Whether there is enough of it.</returns>
        public bool RefreshView(MergeTask.CollectItem need, int count)
        {
            bool isThere = count >= need.count;
            m_mergeId = need.mergeId;
            item.SetActive(true);
            imageIcon.SetSprite(MergeDataManager.Instance!.GetItemIcon(m_mergeId));
            imageBg.SetSprite(isThere ? "c_props_bg1" : "c_props_bg");
            finishIcon.SetActive(isThere);
            return isThere;
        }

        public void Hide() => item.SetActive(false);

        public Vector3 GetIconPos() => imageIcon.Transform.Position;

        void OpenItemInfo()
        {
            if (FtueManager.Instance is { IsRunning: true })
                return;
            UIMergeItemInfo.Open(MergeDataManager.GetMergeGroupId(m_mergeId), MergeDataManager.GetMergeLevel(m_mergeId));
            UIMergeBottom.Current?.SetSelectItem(m_mergeId);
        }
    }
}
