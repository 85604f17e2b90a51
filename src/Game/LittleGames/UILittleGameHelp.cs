/*
 * Shows the help content that the game's theme names; it needs nothing from the state of the game,
 * so Refresh is empty, and its buttons close the window through OnBackKey.
 */
namespace Pebblewick;

/// <summary>Tells how a little game is played.</summary>
public sealed class UILittleGameHelp : LittleGameWindow<UILittleGameHelp.Help>
{
    public sealed class Help : UIPart<UILittleGameHelp>
    {
        [Click("m_buttonClose"), Click("m_buttonOk")]
        void Close() => Window.OnBackKey();
    }

    protected override string ContentOf(LittleGameTheme theme) => theme.GetHelpWindow();
    protected override void Refresh(LittleGameCtrl game) { }
    protected override void OnBackKey() => Windows.ClosePop();
}
