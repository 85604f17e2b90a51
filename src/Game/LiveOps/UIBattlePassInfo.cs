/*
 * Plays the text animation on the continue object when the window is created, and closes by the
 * button or the back key.
 */
namespace Pebblewick;

/// <summary>Explains the pass.</summary>
public sealed class UIBattlePassInfo : UIWindow
{
    [Child("BPContinue")] SceneObject m_continueObj = null!;

    public override string ShowSound => "sound_show_help";

    protected override void OnCreate() => AgileManager.Mode2("UIGameWin_TextAlpha", m_continueObj).Play();

    [Click("BPUnderBtn")]
    protected override void OnBackKey() => Windows.ClosePop();
}
