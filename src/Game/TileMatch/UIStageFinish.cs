/*
 * Shows how the won stage has moved the pet on, then sends the rewards off as the window closes.
 * OnPreShow draws the pet as it was, from LastPet; once the window is fully shown, PlayAnimation
 * takes a snapshot of the present pet and fills the bar up to it. OnPreHide lets the rewards fly,
 * and OnGone leaves the game if no next stage has taken over. The window may go while the bar
 * fills, so the objects are checked after each Fill.
 */
namespace Pebblewick;

/// <summary>The stage is won: the pet leaps onto the ribbon and grows, and the rewards fly to the player.</summary>
public sealed class UIStageFinish : UIWindow
{
    const float GrowSeconds = .3f;

    [Child("Board")] readonly SceneObject m_board = null!;
    [Child] readonly Image m_imageBG = null!;
    [Child] readonly Image m_imageHead = null!;
    [Child] readonly Image m_imageLevel = null!;
    [Child] readonly Label m_textLevel = null!;
    [Child] readonly Image m_imageProgress = null!;
    [Child] readonly RectTransform m_spark = null!;
    [Child] readonly Label m_textExp = null!;
    [Child] readonly SceneObject m_buttonContinue = null!;
    [Child] readonly SceneObject m_textLevelUp = null!;
    [Child("RewardItem_{1..3}")] readonly UIRewardItemModule[] m_rewardItems = null!;

    public override string ShowSound => "sound_collect_finished";

    static PetManager Pets => PetManager.Instance!;
    static MergeReward[] Rewards => TileMatchConfig.Instance.rewards;

    protected override void OnPreShow()
    {
        Show(Pets.LastPet);
        // Asks for the pet's present state, while Show above draws the earlier one. A pet that has
        // just reached its last level thus gets no button for another stage.
        m_buttonContinue.SetActive(Pets.GetPetState() != PetManager.PetState.MaxLevel);
        m_textLevelUp.SetActive(false);
        m_spark.Object.SetActive(false);
        for (int i = 0; i < m_rewardItems.Length; i++)
        {
            // Slots without a reward are hidden: with two rewards the third slot goes. Rewards
            // beyond the slots are not shown.
            if (i < Rewards.Length)
                m_rewardItems[i].Refresh(Rewards[i]);
            else
                m_rewardItems[i].SetActive(false);
        }
        AgileManager.Mode2("Sheet_Show", m_board).Play();
        AgileManager.Mode2("UIStageFinish_Hop", m_imageHead.Object).Play();
    }

    protected override void OnShowOver()
    {
        if (State == UIWindowManager.UIWindowState.Show)   // else it leaves before all of it has come
            PlayAnimation().Forget(nameof(UIStageFinish));
    }

    /// <summary>A pet that has reached a level fills its bar first.</summary>
    async Task PlayAnimation()
    {
        PetManager.LastPetInfo now = Pets.Snapshot();
        if (!m_spark.Alive())
            return;
        LockEvent();
        try
        {
            // Relies on Snapshot leaving LastPet as it was; otherwise both levels would be equal
            // and no level-up would show.
            bool isNewLevel = now.Level != Pets.LastPet.Level;
            if (isNewLevel)
            {
                // From level 3 at .8 to level 4 at .3 the bar runs from .8 to 1, drops to 0 and
                // then runs to .3. Within one level it runs straight to the new share.
                await Fill(1);
                if (!m_imageProgress.Alive())
                    return;   // the map has gone meanwhile
                m_imageProgress.FillAmount = 0;
                await Wait.Frame();
            }
            await Fill(now.Progress);
            if (!m_textLevelUp.Alive())
                return;
            // Level, frame and text change only now, so they don't run ahead of the bar.
            Show(now);
            m_textLevelUp.SetActive(isNewLevel);
            if (isNewLevel)
                AgileManager.Mode2("UI_Btn_Show", m_textLevelUp).Sound("sound_piggylevelup").Play();
        }
        finally
        {
            // Also reached by the early returns above, so input doesn't stay locked.
            UnLockEvent();
        }
    }

    /// <summary>Fills the bar up to a share. A spark runs at its tip, and one hears it.</summary>
    async Task Fill(float share)
    {
        GameAudioManager.PlaySound("sound_progress");
        // Puts the spark at the bar's present end before it becomes visible, or it would flash up
        // where it last stopped.
        MoveTip(m_imageProgress, m_imageProgress.FillAmount);
        m_spark.Object.SetActive(true);
        // Takes GrowSeconds whatever the distance, so a short way runs slower than a long one.
        await Tween.To(m_imageProgress, static bar => bar.FillAmount, MoveTip, share, GrowSeconds).Play().Ended;
        if (m_spark.Alive())
            m_spark.Object.SetActive(false);
    }

    void MoveTip(Image bar, float share)
    {
        bar.FillAmount = share;
        // Measured from the middle of the bar: at a width of 200, share 0 gives -100, .5 gives 0
        // and 1 gives 100.
        m_spark.AnchoredPosition = new((share - .5f) * ((RectTransform)bar.Transform).Width, 0);
    }

    void Show(PetManager.LastPetInfo pet)
    {
        bool isGrown = pet.State == PetManager.PetState.MaxLevel;
        m_imageBG.SetSprite(isGrown ? "frame_max" : "frame");
        m_imageLevel.SetSprite(isGrown ? "framelevel_max" : "framelevel");
        m_imageHead.SetSprite(Pets.GetPetIcon());
        m_textLevel.Text = $"{pet.Level}";
        m_imageProgress.FillAmount = pet.Progress;
        m_textExp.Text = pet.ProgressText;
    }

    protected override void OnPreHide()
    {
        ExemptAdsManager.TryShowInsert(ExemptAdsConfig.InsertAdsPoint.FinishTile);
        // Pairs reward and slot as OnPreShow did, and the smaller count keeps hidden slots out.
        for (int i = 0; i < Math.Min(Rewards.Length, m_rewardItems.Length); i++)
            Windows.Get<UIResPanel>().FlyHome(Rewards[i], m_rewardItems[i].Transform);
    }

    /// <summary>Leads out of a stage that is won, unless the next one has begun. Nobody else does.</summary>
    protected override void OnGone()
    {
        if (TavroLogic.Instance is { CanBeLeft: false })
            TileMatchManager.Instance!.ExitGame();
    }

    [Click("m_buttonContinue")]
    static void OnClickContinue()
    {
        // Enters the next stage before closing, so that OnGone finds it begun. If it can't be
        // entered, the window stays open.
        if (TileMatchManager.Instance!.EnterGame())
            Windows.ClosePop();
    }

    [Click("m_buttonBack")]
    protected override void OnBackKey() => Windows.ClosePop();
}
