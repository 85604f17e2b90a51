/*
 * Starts the game and brings it to its first map without a player. Enter waits for the login
 * window, removes it, changes to the map state and waits again until the map is complete and the
 * flow is normal. The caller owns the snapshot it gets and has to dispose of it.
 */
using Pebblewick.Engine.Desktop;

namespace Pebblewick.Gallery;

/// <summary>The game itself, on its first map.</summary>
static class Village
{
    const float Patience = 30;

    /// <param name="tutorial">False for a player who knows all that already.</param>
    public static Snapshot Enter(int width, int height, bool tutorial = true)
    {
        var look = new Snapshot(width, height);
        look.Host.Scene.Load("Start");
        look.Host.FramesPerDrawing = int.MaxValue;
        DB.SetBool("UpgradeNoFtue", !tutorial);
        RunUntil(look, static () => UIWindowManager.Instance?.IsActive<UILogin>() == true);
        UIWindowManager.Instance!.Destory<UILogin>();
        GameApp.Instance!.ChangeState(new MapState(GameMapSettingData.Instance.activeMaps[0], MapState.LoadingType.LoadMap));
        RunUntil(look, static () => GameApp.Instance is { CurentState: MapState { IsComplete: true }, Flow: GameApp.AppFlow.Normal });
        look.Run(1);
        look.Host.FramesPerDrawing = 1;
        return look;
    }

    static void RunUntil(Snapshot look, Func<bool> done)
    {
        // Counts the seconds handed to Run, not those on the clock, and asks before the first
        // step, so a condition already met costs nothing.
        for (float passed = 0; !done(); passed += .1f)
        {
            if (passed > Patience)
                throw new TimeoutException("The game doesn't get to its map.");
            look.Run(.1f);
        }
    }
}
