namespace Pebblewick;

/// <summary>The next gifts of the tide, one below another.</summary>
public sealed class UIInfiniteReward : UIWindow
{
    [Child("Reward{0..2}")] RewardBoard[] m_boards = null!;
    [Child("TimeText")] Label m_time = null!;

    protected override void OnPreShow()
    {
        InfiniteRewardManager.PopedToday = true;
        Refresh();
    }

    /// <summary>The window goes with the tide.</summary>
    protected override void OnUpdate()
    {
        m_time.Text = InfiniteRewardManager.GetCountDown();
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
            m_boards[i].Refresh(i);
    }

    /// <summary>What was taken flies home, and the next one is washed ashore.</summary>
    void OnGetReward()
    {
        if (Windows.CurrentPop != this)   // a payment may last longer than the window
        {
            GameRewardManager.Instance!.Show(UIWindowManager.WindowMode.Pop);
            return;
        }
        GameRewardManager.Instance!.Finished();
        m_boards[0].Fly();
        Refresh();
        foreach (RewardBoard board in m_boards)
            AgileManager.Mode2("UIInfiniteReward_ItemShow", board.Object).Play();
        GameAudioManager.PlaySound("sound_unlockendless");
    }

    sealed class RewardBoard : UIPart<UIInfiniteReward>
    {
        [Child("Bg")] readonly Image m_bg = null!;
        [Child("Item{0..2}")] readonly UIRewardItemModule[] m_items = null!;
        [Child("GetButton")] readonly SceneObject m_get = null!;
        [Child("PayBtn")] readonly PurchaseButton m_pay = null!;
        [Child("Lock")] readonly SceneObject m_lock = null!;
        int m_index;

        public void Refresh(int index)
        {
            m_index = index;
            InfiniteRewardManager.InfiniteRewardItem item = InfiniteRewardManager.GetInfiniteRewardItem(index);
            m_bg.SetSprite($"a_infinitebg_{(index + InfiniteRewardManager.GotRewardCount) % 3}");
            m_lock.SetActive(index > 0);
            m_get.SetActive(item.IsFreeItem);
            m_pay.SetActive(!item.IsFreeItem);
            if (!item.IsFreeItem)
                m_pay.Refresh(item.PurchaseId);
            UIRewardItemModule.ShowRewards(m_items, item.Rewards);
        }

        public void Update() => m_pay.Update();

        public void Fly() => Windows.Get<UIResPanel>().FlyHome(m_items);

        [Click("GetButton"), Click("PayBtn")]
        void OnClickTake()
        {
            if (m_index == 0)
                InfiniteRewardManager.Take(Window.OnGetReward);
            else
                AgileManager.Mode2("LockShake", m_lock).Sound("sound_lockshake").Play();
        }
    }
}
