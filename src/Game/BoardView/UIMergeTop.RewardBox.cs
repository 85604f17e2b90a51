namespace Pebblewick;

/// <summary>The box in which rewards wait for room on the board.</summary>
partial class UIMergeTop
{
    [Child("GiftItems")] SceneObject giftBtn = null!;
    [Child("GiftIcon")] Image giftImg = null!;
    [Child("BackCard1")] SceneObject m_backCard1 = null!;
    [Child("BackCard2")] SceneObject m_backCard2 = null!;

    /// <summary>Whether a reward lies in sight.</summary>
    public bool rewardBtnShowed { get; private set; }

    public Vector3 GetGiftBtnPos() => giftBtn.Transform.Position;

    /// <summary>Shows what comes next out of the reward box.</summary>
    public virtual void RefreshGiftBtn(bool hideImg)
    {
        List<UserMergeData.RewardItem> box = MergeLogic.Instance?.GetRewardItems() ?? [];
        PutFirst(box, Items.Handcart);
        if (box.Count > 0)
            ShowGiftBtn();
        else
            giftBtn.SetActive(false);
        rewardBtnShowed = box.Count > 0;
        TrySortItem();
        if (box.Count == 0)
            return;
        giftImg.SetSprite(MergeDataManager.Instance!.GetItemIcon(box[0].mergeId));
        giftImg.SetActive(!hideImg);
        m_backCard1.SetActive(box.Count > 1);
        m_backCard2.SetActive(box.Count > 2);
    }

    /// <summary>Makes room for it at once: the orders may be sorted only when a card has left.</summary>
    void ShowGiftBtn()
    {
        if (giftBtn.ActiveSelf)
            return;
        giftBtn.SetActive(true);
        PlaceButtons();
        PlaceFirst(makesRoom: false);
        m_itemContainer.Refresh(SlideSeconds);
    }

    static void PutFirst(List<UserMergeData.RewardItem> box, int mergeId)
    {
        List<UserMergeData.RewardItem> first = box.FindAll(reward => reward.mergeId == mergeId);
        if (first.Count == 0)
            return;
        box.RemoveAll(first.Contains);
        box.InsertRange(0, first);
    }

    [Click("GiftItems")]
    void AddRewardToArea()
    {
        if (!MergeLogic.Instance!.AddRewardToArea())
            BlockTip.Show(BlockTip.BoardIsFull, giftBtn.Transform);
    }

    /// <summary>Flies the picture of an item into the box, which has it already.</summary>
    public void OnAddReward(string icon, Vector3 from, Action? onArrive)
    {
        if (!giftBtn.ActiveSelf)
            giftImg.SetActive(false);
        ShowGiftBtn();
        rewardBtnShowed = false;
        AgileManager.Mode1("ItemFly").Image(icon).MoveFromTo(from, giftImg.Transform.Position)
            .OpenEndTrigger().SetTriggers("ItemFly_Icon", giftImg.Object, isMain: false)
            .OnAllComplete(() =>
            {
                if (!giftBtn.Destroyed)
                    RefreshGiftBtn(hideImg: false);
                onArrive?.Invoke();
            }).Play();
    }

    /// <summary>Flies the picture of an item out of the reward box to a place on the board.</summary>
    public virtual void OnAddRewardToMergeArea(string icon, Vector3 to, Action onArrive)
    {
        giftImg.SetActive(false);
        AgileManager.Mode1("TreasureBoxFly").Image(icon).MoveFromTo(giftImg.Transform.Position, to)
            .OpenStartTrigger().SetTriggers("ItemFly_Icon", giftBtn, isMain: false)
            .OnSubItemComplete(_ =>
            {
                if (giftBtn.Destroyed)
                    return;
                RefreshGiftBtn(hideImg: false);
                Vibration.Play(Haptic.Light);
            })
            .OnAllComplete(onArrive).Play();
    }
}
