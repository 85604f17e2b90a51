namespace Pebblewick;

/// <summary>Tells what a magic hat does. Any tap closes it.</summary>
public sealed class UIMagicHatInfo : UIWindow
{
    [Child("Continue")] SceneObject m_continueObj = null!;
    bool m_isBreathing;

    protected override void OnShowOver()
    {
        if (m_isBreathing)
            return;
        m_isBreathing = true;
        AgileManager.Mode2("UIGameWin_TextAlpha", m_continueObj).Play();
    }

    [Click("UnderBtn")]
    protected override void OnBackKey() => Windows.ClosePop();
}
