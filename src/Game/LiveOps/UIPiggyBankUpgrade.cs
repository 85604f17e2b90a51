namespace Pebblewick;

/// <summary>A pig was taken: it opens, its diamonds fly to the player, and a larger one comes. Each tap leads on.</summary>
public sealed class UIPiggyBankUpgrade : UIWindow
{
    [Child("Piggy")] Image m_piggy = null!;
    [Child("DiamondImg")] SceneObject m_diamonds = null!;
    [Child("Text")] Label m_count = null!;
    [Child("TextTip")] Label m_tip = null!;
    int clickCount;

    static PiggyBankManager Bank => PiggyBankManager.Instance!;

    protected override void OnPreShow()
    {
        clickCount = 0;
        m_piggy.SetSprite($"a_pig_pig_{Bank.LastTaken.Level}");
        m_piggy.SetActive(true);
        m_diamonds.SetActive(false);
        m_count.Text = $"{Bank.LastTaken.Diamonds}";
        m_tip.Text = LocalizationManager.GetLocalizationStr("UIPiggyBankUpgrade_Open");
    }

    [Click("Mask")]
    protected override void OnBackKey()
    {
        switch (clickCount++)
        {
            case 0:
                GameAudioManager.PlaySound("sound_piggybreak");
                m_piggy.SetActive(false);
                m_diamonds.SetActive(true);
                AgileManager.Mode2("UI_Btn_Show", m_diamonds).Play();
                m_tip.Text = LocalizationManager.GetLocalizationStr("UIPiggyBankUpgrade_Take");
                break;
            case 1:
                LockEvent();
                m_diamonds.SetActive(false);
                Windows.Get<UIResPanel>().PlayCollectEffect(m_diamonds.Transform, MergeReward.RewardType.Diamond, Bank.LastTaken.Diamonds, ShowNext);
                break;
            default:
                Windows.Pop<UIPiggyBank>();
                break;
        }
    }

    void ShowNext()
    {
        UnLockEvent();
        m_piggy.SetSprite($"a_pig_pig_{Bank.CurrentLevel}");
        m_piggy.SetActive(true);
        m_tip.Text = LocalizationManager.GetLocalizationStr("UIPiggyBankUpgrade_New");
        AgileManager.Mode2("UI_Btn_Show", m_piggy.Object).Sound("sound_piggylevelup").Play();
    }
}
