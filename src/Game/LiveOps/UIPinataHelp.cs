/*
 * Starts the animation of the continue text when the window is created, and closes on a tap or the
 * back key.
 */
namespace Pebblewick;

/// <summary>How the pinata is played.</summary>
public sealed class UIPinataHelp : UIWindow
{
    [Child("Continue")] SceneObject m_continue = null!;

    protected override void OnCreate() => AgileManager.Mode2("UIGameWin_TextAlpha", m_continue).Play();

    [Click("UnderBtn")]
    protected override void OnBackKey() => Windows.ClosePop();
}
