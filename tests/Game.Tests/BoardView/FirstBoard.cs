using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>The board of a new player, with the real content and all windows.</summary>
static class FirstBoard
{
    public static void Open(TestGame game)
    {
        game.Host.Scene.Load("Start");
        game.RunUntil(static () => UIWindowManager.Instance?.IsActive<UILogin>() == true);
        game.Tap("UILogin/BtnLogin");
        game.RunUntil(static () => GameApp.Instance is { CurentState: MapState { IsComplete: true }, Flow: GameApp.AppFlow.Normal });
        game.Seconds(1);
    }
}
