/*
 * Shows the next three gifts on boards, with a fourth board hidden below them. Taking the first
 * runs a fixed chain: OnGetReward locks input and shows the reward, ShowItem hides the first board
 * and brings in the spare one, MoveItem shifts the boards up, and Unlock frees input and calls
 * Refresh. The boards never change their order in the array: Refresh puts each back in its own
 * place and gives it the content of the one that moved there. InfiniteRewardManager holds the
 * gifts and the progress.
 */
namespace Pebblewick;

/// <summary>The next gifts of the tide, one below another. When the first is taken, the others move up, and the sea brings a new one.</summary>
public sealed class UIInfiniteReward : UIWindow
{
    /// <summary>The crate in which the tide brings its gifts.</summary>
    const int Crate = 10;

    [Child("Reward{0..3}")] RewardBoard[] m_boards = null!;
    [Child("TimeText")] Label m_time = null!;

    /// <summary>Where the boards stand. The last place is out of sight, and its board waits there for its turn.</summary>
    Vector3[] m_places = [];

    /// <summary>
    /// Taken before any animation has moved a board, since Refresh relies on these places to undo
    /// the moves.
    /// </summary>
    protected override void OnCreate() => m_places = Array.ConvertAll(m_boards, static board => board.Object.Transform.LocalPosition);

    protected override void OnPreShow()
    {
        InfiniteRewardManager.PopedToday = true;
        Refresh();
    }

    /// <summary>The window goes with the tide.</summary>
    protected override void OnUpdate()
    {
        m_time.Text = InfiniteRewardManager.GetCountDown();
        // An empty countdown means that the tide is over. The window closes only while it is the
        // current pop, as ClosePop could otherwise hit a window above it.
        if (m_time.Text.Length == 0 && Windows.CurrentPop == this)
            OnBackKey();
        foreach (RewardBoard board in m_boards)
            board.Update();
    }

    [Click("BtnClose"), Click("Mask")]
    protected override void OnBackKey() => Windows.ClosePop();

    void Refresh()
    {
        for (int i = 0; i < m_boards.Length; i++)
        {
            m_boards[i].Object.Transform.LocalPosition = m_places[i];
            // The last board is the spare one and stays hidden until ShowItem needs it.
            m_boards[i].SetActive(i < m_boards.Length - 1);
            m_boards[i].Refresh(i);
        }
        if (!InfiniteRewardManager.GetInfiniteRewardItem(0).IsFreeItem)
            InfiniteRewardManager.TrackAdsEvent();
    }

    /// <summary>Shows what was taken.</summary>
    void OnGetReward()
    {
        MessageCenter.SendMessage(MessageName.ON_INFINITEREWARD_CHANGE);
        if (Windows.CurrentPop != this)   // a payment may last longer than the window
        {
            GameRewardManager.Instance!.Show(UIWindowManager.WindowMode.Pop);
            return;
        }
        // Stays locked until Unlock, so that no second gift can be taken while the boards are
        // moving.
        LockEvent();
        GameRewardManager.Instance!.BoxId(Crate).BoxType(1).OnAllComplete(ShowItem).Show(UIWindowManager.WindowMode.Normal);
    }

    /// <summary>Its board leaves, and the next one appears at the end.</summary>
    void ShowItem()
    {
        if (!Activite)
            return;
        RewardBoard next = m_boards[^1];
        next.SetActive(true);
        // The manager already counts from the gift after the taken one. With four boards the spare
        // one therefore shows index 2, the place it is about to move to, and not its own index 3.
        next.Refresh(m_boards.Length - 2);
        AgileManager.Mode2("UIInfiniteReward_ItemHide", m_boards[0].Object).AutoOriginal().OnAllComplete(() => m_boards[0].SetActive(false)).Play();
        // The moves begin only when the new board has appeared.
        AgileManager.Mode2("UIInfiniteReward_ItemShow", next.Object).AutoOriginal().OnAllComplete(MoveItem).Play();
    }

    void MoveItem()
    {
        for (int i = 1; i < m_boards.Length; i++)
        {
            AgileManager.BaseMode move = AgileManager.Mode2("UIInfiniteReward_ItemMove", m_boards[i].Object)
                .MoveFromTo(m_boards[i].Object.Transform.Position, m_boards[i - 1].Object.Transform.Position);
            // Only the last board carries the callback, so Unlock runs once for all the moves.
            if (i == m_boards.Length - 1)
                move.OnAllComplete(Unlock);
            move.Play();
        }
    }

    void Unlock()
    {
        if (!Activite)
            return;
        UnLockEvent();
        // Must come after the moves: it puts the boards back and redraws them, which looks the
        // same to the player because each gift is now where it had moved to.
        Refresh();
        // Refresh has just hidden the lock of the first board, and the burst plays where it was.
        m_boards[0].BurstLock();
        GameAudioManager.PlaySound("sound_unlockendless");
    }

    sealed class RewardBoard : UIPart<UIInfiniteReward>
    {
        [Child("Bg")] readonly Image m_bg = null!;
        [Child("Item{0..2}")] readonly UIRewardItemModule[] m_items = null!;
        [Child("GetButton")] readonly SceneObject m_get = null!;
        [Child("AdsButton")] readonly SceneObject m_ads = null!;
        [Child("PayBtn")] readonly PurchaseButton m_pay = null!;
        [Child("Lock")] readonly SceneObject m_lock = null!;
        int m_index;

        /// <summary>The store has the offer again only when the tide is gone.</summary>
        bool m_comesTooLate;

        public void Refresh(int index)
        {
            m_index = index;
            InfiniteRewardManager.InfiniteRewardItem item = InfiniteRewardManager.GetInfiniteRewardItem(index);
            // Adding the taken count lets a gift keep its background as it moves up: index 2 with
            // 4 taken and index 1 with 5 taken both give 0.
            m_bg.SetSprite($"a_infinitebg_{(index + InfiniteRewardManager.GotRewardCount) % 3}");
            m_lock.SetActive(index > 0);
            m_get.SetActive(item.IsFreeItem);
            m_ads.SetActive(item.IsForAd);
            m_pay.SetActive(item.PurchaseId > 0);
            // Boards are used again for other gifts, so the mark of an earlier offer must be
            // cleared.
            m_comesTooLate = false;
            if (item.PurchaseId > 0)
                ShowOffer(item.PurchaseId);
            // Only the first gift can be open, and if it is for sale, its offer must also be on.
            // The others look closed.
            bool isOpen = index == 0 && (item.PurchaseId == 0 || m_pay.IsOn);
            foreach (SceneObject button in (ReadOnlySpan<SceneObject>)[m_get, m_ads, m_pay.Object])
                button.Get<Button>()!.Look(isOpen);
            UIRewardItemModule.ShowRewards(m_items, item.Rewards);
        }

        /// <summary>Shows an offer, but promises no day on which the tide is gone.</summary>
        void ShowOffer(int purchaseId)
        {
            m_pay.Refresh(purchaseId);
            // Needs the state that Refresh has just given the button: only an offer that is off
            // now and does not return in time counts as too late.
            m_comesTooLate = !m_pay.IsOn && !InfiniteRewardManager.ComesInTime(purchaseId);
            if (m_comesTooLate)
                m_pay.Text = LocalizationManager.GetLocalizationStr("UIInfiniteReward_Next");
        }

        public void Update()
        {
            // When the button reports a change, the whole board is redrawn, since the open look
            // and the text depend on the offer.
            if (m_pay.Update())
                Refresh(m_index);
        }

        public void BurstLock() => EffectManager.Instance!.CreateEffect<ParticleEffect>("Effect_UIInfiniteReward_Unlock")
            .SetTarget(Window.transform, asChild: true).SetPosition(m_lock.Transform.Position).SetScale(new(100, 100, 1)).Play();

        [Click("GetButton"), Click("AdsButton"), Click("PayBtn")]
        void OnClickTake()
        {
            // All three buttons lead here. The first gift is taken unless its offer comes too
            // late, which only brings a tip; on the boards below, a click just shakes the lock.
            if (m_index == 0 && m_comesTooLate)
                Windows.Tip("UIInfiniteReward_Next");
            else if (m_index == 0)
                InfiniteRewardManager.Take(Window.OnGetReward);
            else
                AgileManager.Mode2("LockShake", m_lock).Sound("sound_lockshake").Play();
        }
    }
}
