namespace Pebblewick;

/// <summary>Invites the player to a little game, once a day.</summary>
public sealed class UILittleGameStart : LittleGameSheet
{
    protected override string ContentOf(LittleGameTheme theme) => theme.GetStartWindow();

    protected override void Refresh(LittleGameCtrl game)
    {
        game.SetPopupToday(true);
        base.Refresh(game);
    }

    protected override void OnClickOk()
    {
        Windows.ClosePop();
        Game?.EnterGame();
    }
}
