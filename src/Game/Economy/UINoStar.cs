/*
 * Closes itself and, unless the little game is being played, clears the window stack and goes to
 * the merge game.
 */
namespace Pebblewick;

/// <summary>Tells where stars come from, and leads there.</summary>
public sealed class UINoStar : UIWindow
{
    [Click("PlayBtn")]
    static void OnClickPlay()
    {
        // Here the player stays in the little game.
        if (LittleMergeLogic.Instance is { IsPlaying: true })
        {
            Windows.ClosePop();
            return;
        }
        GameApp.Instance!.CurentState!.UI.ClearWindowStack();
        Windows.ClosePop();
        MergeLogic.Instance!.GoThere();
    }

    [Click("CloseBtn")]
    [Click("UnderBtn")]
    protected override void OnBackKey() => Windows.ClosePop();
}
