namespace Pebblewick;

/// <summary>A pig was taken: it opens, its diamonds fly to the player, and a larger one comes. Each tap leads on.</summary>
public sealed class UIPiggyBankUpgrade : UIWindow
{
    /// <summary>Seconds between the last diamond and the next pig.</summary>
    const float NextSeconds = .7f;

    /// <summary>A broken pig pours out as if it had held so many, whatever it held.</summary>
    const int Poured = 1000;

    [Child("Piggy")] PiggyPicture m_piggy = null!;
    [Child("DiamondImg")] SceneObject m_diamonds = null!;
    [Child("Effect_UIPig_Upgrade")] SceneObject m_welcome = null!;
    [Child("Text")] Label m_count = null!;
    [Child("TextTip")] Label m_tip = null!;
    int clickCount;

    static PiggyBankManager Bank => PiggyBankManager.Instance!;

    protected override void OnPreShow()
    {
        clickCount = 0;
        m_piggy.SetActive(true);
        m_piggy.Show(Bank.LastTaken.Level, 1);
        m_diamonds.SetActive(false);
        m_welcome.SetActive(false);
        m_count.Text = $"{Bank.LastTaken.Diamonds}";
        m_tip.Text = LocalizationManager.GetLocalizationStr("UIPiggyBankUpgrade_Open");
    }

    [Click("Mask")]
    protected override void OnBackKey()
    {
        switch (clickCount++)
        {
            case 0:
                Break();
                break;
            case 1:
                LockEvent();
                m_diamonds.SetActive(false);
                Windows.Get<UIResPanel>().PlayCollectEffect(m_diamonds.Transform, MergeReward.RewardType.Diamond, Poured, ShowNext);
                break;
            default:
                Windows.Pop<UIPiggyBank>();
                break;
        }
    }

    /// <summary>Without their flight nobody tells the counter of the diamonds.</summary>
    protected override void OnGone()
    {
        if (clickCount < 2)
            LocalUser.Current.RefreshAddDiamond(0);
    }

    void Break()
    {
        LockEvent();
        GameAudioManager.PlaySound("sound_piggybreak");
        m_piggy.SetActive(false);
        m_diamonds.SetActive(true);
        AgileManager.Mode2("UI_Btn_Show", m_diamonds).Play();
        m_tip.Text = LocalizationManager.GetLocalizationStr("UIPiggyBankUpgrade_Take");
        EffectManager.Instance!.CreateEffect<ParticleEffect>($"UIEffect_pigbank_broken_{Bank.LastTaken.Level}")
            .SetTarget(transform, asChild: true).SetPosition(m_piggy.Object.Transform.Position).SetScale(new(100, 100, 1)).OnComplete(UnLockEvent).Play();
    }

    void ShowNext()
    {
        m_piggy.Show(Bank.CurrentLevel, 0);   // it is seen when it comes
        m_tip.Text = LocalizationManager.GetLocalizationStr("UIPiggyBankUpgrade_New");
        AgileManager.Mode2("UINewPiggy", m_piggy.Object).Sound("sound_piggylevelup").Delay(NextSeconds).OnAllComplete(() =>
        {
            UnLockEvent();
            if (m_welcome.Alive())
                m_welcome.SetActive(true);
        }).Play();
    }
}
