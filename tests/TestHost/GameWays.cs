namespace Pebblewick.TestHost;

/// <summary>The ways through the real game that many tests go, as a player would.</summary>
public static class GameWays
{
    /// <summary>From the start of the program to the login.</summary>
    public static void Login(this TestGame game)
    {
        game.Host.Scene.Load("Start");
        game.RunUntil(static () => UIWindowManager.Instance?.IsActive<UILogin>() == true);
    }

    /// <summary>From the login to the village, when everybody has said his welcome.</summary>
    public static void EnterVillage(this TestGame game)
    {
        game.Tap("UILogin/BtnLogin");
        game.RunUntil(static () => GameApp.Instance is { CurentState: MapState { IsComplete: true }, Flow: GameApp.AppFlow.Normal });
        game.Seconds(1);
        if (Windows.IsActive<UIDialog>())
            game.Tap("UIDialog/m_buttonSkip");
        game.RunUntil(static () => HudManager.Instance is { IsShowOver: true });
    }

    /// <summary>From the start of the program to the board.</summary>
    public static void EnterBoard(this TestGame game)
    {
        game.Login();
        game.EnterVillage();
        game.OpenBoard();
    }

    /// <summary>From the village to the board.</summary>
    public static void OpenBoard(this TestGame game)
    {
        game.Tap("UIHud/m_buttonMerge");
        game.RunUntil(static () => MergeLogic.Instance is { IsPlaying: true });
        game.Seconds(1);
    }
}
