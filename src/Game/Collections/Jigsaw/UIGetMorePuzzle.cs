/*
 * Offers places where pieces can be earned and shows a button only for those that are open when
 * the window appears. Missions and the battle pass open right from the click. The little game
 * takes longer: this pop and the jigsaw table have to go first, and the game is entered only once
 * the map's buttons have stopped moving.
 */
namespace Pebblewick;

/// <summary>Tells where pieces of jigsaws come from, and leads there.</summary>
public sealed class UIGetMorePuzzle : UIWindow
{
    [Child("m_buttonMission")] SceneObject m_buttonMission = null!;
    [Child("m_buttonBattlePass")] SceneObject m_buttonBattlePass = null!;
    [Child("m_buttonLittleGame")] SceneObject m_buttonLittleGame = null!;
    [Child("m_imageLittleGame")] Image m_imageLittleGame = null!;
    [Child("m_textLittleGameEnergy")] Label m_textLittleGameEnergy = null!;

    protected override void OnPreShow()
    {
        m_buttonMission.SetActive(WeekChallengeManager.IsOpenAble());
        m_buttonBattlePass.SetActive(BattlePassManager.IsActive());
        LittleGameCtrl? game = LittleGameManager.IsOpenAble() ? LittleGameManager.Instance!.GameCtrl : null;
        m_buttonLittleGame.SetActive(game != null);
        if (game == null)
            return;
        m_imageLittleGame.SetSprite(game.Theme.GetLittleGameIcon());
        m_textLittleGameEnergy.Text = $"{game.Heart.HeartCount}";
    }

    [Click("m_buttonMission")]
    static void OnClickMission() => WeekChallengeManager.Open();

    [Click("m_buttonBattlePass")]
    static void OnClickBattlePass() => Windows.Pop<UIBattlePass>();

    [Click("m_buttonLittleGame")]
    static void OnClickLittleGame()
    {
        LittleGameManager.Instance?.GameCtrl?.SetPopupToday(true);   // its invitation would come in between
        Windows.ClosePop();
        // Hiding the table calls the HUD back, and the timer below waits for that movement to end.
        if (Windows.IsActive<UIJigsawPuzzle>())
            Windows.Hide<UIJigsawPuzzle>();
        // Its board can't come before the buttons of the map stand still.
        Timer.AddDelayFunc(static () => HudManager.Instance is not { IsPlaying: true }, static () =>
        {
            // The screen is looked up when the wait is over, not at the click. Off the board,
            // nothing happens if there is no controller by then.
            if (GameScreens.Current == GameScreen.Board)
                LittleGameManager.GoThere();
            else
                LittleGameManager.Instance?.GameCtrl?.EnterGame();
        });
    }

    [Click("m_buttonMask")]
    [Click("m_buttonClose")]
    [Click("m_buttonPlay")]
    protected override void OnBackKey() => Windows.ClosePop();
}
