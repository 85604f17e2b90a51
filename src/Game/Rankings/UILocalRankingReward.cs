namespace Pebblewick;

/// <summary>Opens the chest that was won in a ranking. What was in it follows by itself.</summary>
public sealed class UILocalRankingReward : UIWindow
{
    const float OpenSeconds = .83f;

    [Child("Box")] readonly Image m_box = null!;
    [Child("Box")] readonly ClipPlayer m_clips = null!;
    [Child("Burst")] readonly SceneObject m_burst = null!;

    /// <summary>What was in it has not been shown yet.</summary>
    bool m_isClosed;

    public override string ShowSound => "";

    public void SetIcon(string chest) => m_box.SetSprite(chest);

    protected override void OnPreShow()
    {
        m_isClosed = true;
        m_burst.SetActive(false);
    }

    protected override void OnShowOver()
    {
        m_clips.Play("Ani_DigBox");
        GameAudioManager.PlaySound("sound_rewardjump");
        Timer.AddDelayFunc(OpenSeconds, () =>
        {
            if (!m_isClosed || !Activite)
                return;
            m_burst.SetActive(true);
            ShowRewards(UIWindowManager.WindowMode.Pop);
        });
    }

    /// <summary>The window leaves by itself.</summary>
    protected override void OnBackKey() { }

    /// <summary>Another window took its place, and comes back when the player has seen what he won.</summary>
    protected override void OnGone()
    {
        if (m_isClosed && GameRewardManager.Instance!.HasReward)
            ShowRewards(UIWindowManager.WindowMode.PopSub);
    }

    void ShowRewards(UIWindowManager.WindowMode mode)
    {
        m_isClosed = false;
        GameRewardManager.Instance!.Show(mode);
    }
}
