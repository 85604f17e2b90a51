using static Pebblewick.UIWindowManager;

namespace Pebblewick;

/// <summary>
/// Shows rewards that the player has got already. A tap opens the gift box, if they come in one, and the next sends them to where
/// they belong. The window leaves at once; flights go on without it.
/// </summary>
public sealed partial class UINewItem : UIWindow
{
    public enum ETitle { Default, Reward, VipPrivilege, CardSeason }

    static readonly string[] s_titles = ["c_congratulations", "c_reward", "c_vipprivilege", "card_reward_title"];

    /// <summary>Rewards that come while others are open.</summary>
    readonly Queue<(RewardReveal Reveal, WindowMode Mode)> m_waiting = [];

    /// <summary>What is open, until the player takes it.</summary>
    RewardReveal? m_reveal;

    /// <summary>How the window was opened for it, and has to be closed. The window itself forgets that when it comes back on its way out.</summary>
    WindowMode m_mode;

    [Child("Mask")] SceneObject m_mask = null!;
    [Child("ClaimText")] SceneObject tapToContinue = null!;
    [Child("UIEffect_NewItem_Idle")] SceneObject idleEffect = null!;
    [Child("Effect_CardSeason")] SceneObject m_effectCardSeason = null!;
    [Child] Image Title = null!;
    [Child("TitleText")] Label m_titleText = null!;

    public override bool KeepsOthersOut => true;
    public override BackKeyTurn BackKey => BackKeyTurn.AmongPops;   // or the key would close what lies below

    static State CurrentState => GameApp.Instance!.CurentState!;

    /// <summary>Opens as soon as the player has taken what is open now.</summary>
    public void Reveal(RewardReveal reveal, WindowMode mode)
    {
        m_waiting.Enqueue((reveal, mode));
        if (Activite)
            transform.SetAsLast();   // a pop may lie over it, and wait for these
        OpenNext();
    }

    /// <param name="over">The window that has just taken the place of the last reveal comes back afterwards.</param>
    void OpenNext(bool over = false)
    {
        if (m_reveal != null || !m_waiting.TryDequeue(out (RewardReveal Reveal, WindowMode Mode) next))
            return;
        (m_reveal, m_mode) = (next.Reveal, over && next.Mode == WindowMode.Pop ? WindowMode.PopSub : next.Mode);
        switch (m_mode)
        {
            case WindowMode.Pop: Windows.Pop(this); break;
            case WindowMode.PopSub: Windows.PopSub(this); break;
            default: Windows.Show(this); break;
        }
    }

    protected override void OnPreShow()
    {
        if (m_reveal is not { } reveal)
        {
            GameDebug.LogError(nameof(UINewItem), "需要先调用SetItems方法");
            return;
        }
        GameAudioManager.PlaySound("sound_packagepop");
        CreateItems(reveal.rewards);
        RefreshBox(reveal);
        GameAudioManager.PlaySound("sound_show_reward");
        Title.SetSprite(s_titles[(int)reveal.title]);
        Title.SetNativeSize();
        m_titleText.Text = LocalizationManager.GetLocalizationStr($"UINewItem_{reveal.title}");
        m_effectCardSeason.SetActive(reveal.title == ETitle.CardSeason);
        idleEffect.SetActive(reveal.boxId < 1);
    }

    protected override void OnUpdate()
    {
        if (m_nextFrameRebuild)
        {
            m_nextFrameRebuild = false;
            PlaceItems();
            BeginBox();
        }
    }

    protected override void OnShowOver()
    {
        if (m_isBoxFlying)
            LockEvent();
    }

    [Click("Board")]
    void PlayRewardsAnimation()
    {
        GameAudioManager.StopSound(BoxWaits, fadeOut: 0);
        if (m_reveal is { boxId: > 0 })
            OpenBox(m_reveal);
        else if (m_reveal != null)
            Take(m_reveal);
    }

    /// <summary>The player has seen them: off they go.</summary>
    void Take(RewardReveal reveal)
    {
        m_reveal = null;
        tapToContinue.SetActive(false);
        Close(reveal);   // first, since what needs no flight arrives at once, and whoever waits for that may open a window
        if (reveal.needFlyEffect)
            Fly(reveal);
        else
        {
            if (reveal.refreshResources)
                GameRewardManager.RefreshCounters();
            GameRewardManager.Instance!.End(reveal);
        }
        OpenNext();
    }

    void Close(RewardReveal reveal)
    {
        if (m_mode is WindowMode.Pop or WindowMode.PopSub)
            Windows.ClosePop();
        else
            Windows.Hide<UINewItem>();
        if (!reveal.rewards.Exists(static reward => reward.type == MergeReward.RewardType.CardPackage))
            return;
        Action? onComplete = reveal.onComplete;
        reveal.onComplete = null;   // it isn't over before the packages are open
        CardSeasonManager.TryPopPackageWindow(m_mode, onComplete);
    }

    protected override void OnPreHide()
    {
        idleEffect.SetActive(false);
        HideBox();
    }

    protected override void OnHideOver()
    {
        DisposeItems();
        m_effectCardSeason.SetActive(false);
    }

    /// <summary>Another window took its place, or its map goes, before the player has taken what is open.</summary>
    protected override void OnGone()
    {
        if (m_reveal is not { } lost)
            return;
        m_reveal = null;
        GameRewardManager.Instance!.Skip(lost);
        while (!Windows.CanOpen && m_waiting.TryDequeue(out (RewardReveal Reveal, WindowMode) unseen))
            GameRewardManager.Instance.Skip(unseen.Reveal);
        OpenNext(over: true);
    }
}
