using static Pebblewick.UIWindowManager;

namespace Pebblewick;

/// <summary>Tells what a magic hat does. Any tap closes it.</summary>
public sealed class UIMagicHatInfo : UIWindow
{
    SceneObject m_continueObj = null!;
    bool m_isBreathing;

    public override string GetUIName() => nameof(UIMagicHatInfo);

    protected override void OnCreate()
    {
        AddClickEvent("UnderBtn", OnBackKey);
        m_continueObj = Find("Continue", transform)!.Object;
    }

    protected override void OnShowOver()
    {
        if (m_isBreathing)
            return;
        m_isBreathing = true;
        AgileManager.Mode2("UIGameWin_TextAlpha", m_continueObj).Play();
    }

    protected override void OnBackKey() => GameApp.Instance!.CurentState!.UI.ClosePop();
}
