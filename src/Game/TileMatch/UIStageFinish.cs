namespace Pebblewick;

/// <summary>The stage is won: the pet grows, and the rewards fly to the player.</summary>
public sealed class UIStageFinish : UIWindow
{
    const float GrowSeconds = .3f;

    [Child] readonly Image m_imageBG = null!;
    [Child] readonly Image m_imageHead = null!;
    [Child] readonly Image m_imageLevel = null!;
    [Child] readonly Label m_textLevel = null!;
    [Child] readonly Image m_imageProgress = null!;
    [Child] readonly Label m_textExp = null!;
    [Child] readonly SceneObject m_buttonContinue = null!;
    [Child] readonly SceneObject m_textLevelUp = null!;
    [Child("RewardItem_{1..3}")] readonly UIRewardItemModule[] m_rewardItems = null!;

    static PetManager Pets => PetManager.Instance!;
    static MergeReward[] Rewards => TileMatchConfig.Instance.rewards;

    protected override void OnPreShow()
    {
        Show(Pets.LastPet);
        m_buttonContinue.SetActive(Pets.GetPetState() != PetManager.PetState.MaxLevel);
        m_textLevelUp.SetActive(false);
        for (int i = 0; i < m_rewardItems.Length; i++)
        {
            if (i < Rewards.Length)
                m_rewardItems[i].Refresh(Rewards[i]);
            else
                m_rewardItems[i].SetActive(false);
        }
    }

    protected override void OnShowOver() => PlayAnimation().Forget(nameof(UIStageFinish));

    /// <summary>A pet that has reached a level fills its bar first.</summary>
    async Task PlayAnimation()
    {
        PetManager.LastPetInfo now = Pets.Snapshot();
        LockEvent();
        try
        {
            if (now.Level != Pets.LastPet.Level)
            {
                await Fill(1);
                if (!m_textLevelUp.Alive())
                    return;   // the map has gone meanwhile
                m_imageProgress.FillAmount = 0;
                m_textLevelUp.SetActive(true);
                AgileManager.Mode2("UI_Btn_Show", m_textLevelUp).Play();
            }
            await Fill(now.Progress);
            if (m_textLevelUp.Alive())
                Show(now);
        }
        finally
        {
            UnLockEvent();
        }
    }

    Task Fill(float share) => Tween.To(m_imageProgress, static bar => bar.FillAmount, static (bar, value) => bar.FillAmount = value, share, GrowSeconds).Play().Ended;

    void Show(PetManager.LastPetInfo pet)
    {
        bool isMax = pet.State == PetManager.PetState.MaxLevel;
        m_imageBG.SetSprite(isMax ? "frame_max" : "frame");
        m_imageLevel.SetSprite(isMax ? "framelevel_max" : "framelevel");
        m_imageHead.SetSprite(Pets.GetPetHead());
        m_textLevel.Text = $"{pet.Level}";
        m_imageProgress.FillAmount = pet.Progress;
        m_textExp.Text = pet.ProgressText;
    }

    protected override void OnPreHide()
    {
        ExemptAdsManager.TryShowInsert(ExemptAdsConfig.InsertAdsPoint.FinishTile);
        for (int i = 0; i < Math.Min(Rewards.Length, m_rewardItems.Length); i++)
            Windows.Get<UIResPanel>().FlyHome(Rewards[i], m_rewardItems[i].Transform);
    }

    [Click("m_buttonContinue")]
    static void OnClickContinue()
    {
        if (TileMatchManager.Instance!.EnterGame())
            Windows.ClosePop();
    }

    [Click("m_buttonBack")]
    protected override void OnBackKey()
    {
        Windows.ClosePop();
        TileMatchManager.Instance!.ExitGame();
    }
}
