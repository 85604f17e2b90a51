namespace Pebblewick.TestHost;

/// <summary>The game as a new player has it.</summary>
public static class RealBoard
{
    /// <summary>Starts it and goes on until the board can be played.</summary>
    public static void OpenBoard(TestGame game)
    {
        game.Host.Scene.Load("Start");
        game.RunUntil(static () => UIWindowManager.Instance?.IsActive<UILogin>() == true);
        game.Tap("UILogin/BtnLogin");
        game.RunUntil(static () => GameApp.Instance is { CurentState: MapState { IsComplete: true }, Flow: GameApp.AppFlow.Normal });
        game.Seconds(1);
    }
}
