namespace Pebblewick;

partial class UIMergeTop
{
    /// <summary>Something that an order needs.</summary>
    sealed class UICollectItem
    {
        readonly SceneObject item, finishIcon, flashSaleIcon, frame, effect;
        readonly Image imageBg, imageIcon;
        readonly ClipPlayer anim;
        int m_mergeId;

        public UICollectItem(UIMergeTop window, SceneObject item)
        {
            (this.item, finishIcon, flashSaleIcon) = (item, item.Find("FinishIcon")!, item.Find("FlashSaleBtn")!);
            (frame, effect, anim) = (item.Find("SelectFrame")!, item.Find("Effect_CollectItem")!, item.Get<ClipPlayer>()!);
            (imageBg, imageIcon) = (item.Find("ImageBg")!.Get<Image>()!, item.Find("ImageIcon")!.Get<Image>()!);
            window.AddClickEvent(imageBg.Object.Get<Button>(), OpenItemInfo);
        }

        /// <returns>Whether there is enough of it.</returns>
        public bool RefreshView(MergeTask.CollectItem need, int count)
        {
            bool isThere = count >= need.count;
            m_mergeId = need.mergeId;
            item.SetActive(true);
            frame.SetActive(false);
            imageIcon.SetSprite(MergeDataManager.Instance!.GetItemIcon(m_mergeId));
            imageBg.SetSprite(isThere ? "c_props_bg1" : "c_props_bg");
            finishIcon.SetActive(isThere);
            flashSaleIcon.SetActive(!isThere && IsForSale());
            return isThere;
        }

        /// <summary>One that was bought waits in the reward box.</summary>
        bool IsForSale() => FlashSalesManager.Instance is { } sale && !MergeLogic.Instance!.HasRewardItem(m_mergeId)
            && (sale.GetFlashItemById(m_mergeId) != null || sale.HasGroupItem(m_mergeId));

        public void Hide() => item.SetActive(false);

        public Vector3 GetIconPos() => imageIcon.Transform.Position;

        public void OnCollectFlyEnd()
        {
            effect.SetActive(true);
            anim.Play("Ani_TaskItem");
        }

        void OpenItemInfo()
        {
            if (FtueManager.Instance is { IsRunning: true })
                return;
            UIMergeItemInfo.Open(MergeDataManager.GetMergeGroupId(m_mergeId), MergeDataManager.GetMergeLevel(m_mergeId));
            FingerManager.Instance?.HideAllFinger();
            UIMergeBottom.Current?.SetSelectItem(m_mergeId);
            frame.SetActive(true);
        }
    }
}
