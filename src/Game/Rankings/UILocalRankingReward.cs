namespace Pebblewick;

/// <summary>Opens the chest that was won in a ranking. What was in it follows by itself.</summary>
public sealed class UILocalRankingReward : UIWindow
{
    const float OpenSeconds = .83f;

    [Child("Box")] readonly Image m_box = null!;
    [Child("Box")] readonly ClipPlayer m_clips = null!;
    [Child("Burst")] readonly SceneObject m_burst = null!;

    public override string ShowSound => "";

    public void SetIcon(string chest) => m_box.SetSprite(chest);

    protected override void OnPreShow() => m_burst.SetActive(false);

    protected override void OnShowOver()
    {
        m_clips.Play("Ani_DigBox");
        GameAudioManager.PlaySound("sound_rewardjump");
        Timer.AddDelayFunc(OpenSeconds, () =>
        {
            if (!transform.Alive())
                return;
            m_burst.SetActive(true);
            GameRewardManager.Instance!.Show(UIWindowManager.WindowMode.Pop);
        });
    }

    /// <summary>The window leaves by itself.</summary>
    protected override void OnBackKey() { }
}
