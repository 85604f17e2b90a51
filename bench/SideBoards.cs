namespace Pebblewick.Bench;

/// <summary>The other boards of the game, entered from the big one.</summary>
static class SideBoards
{
    /// <summary>There are days without a little game, but not so many in a row.</summary>
    const int Week = 7;

    /// <param name="run">Lets so many seconds of the game pass.</param>
    public static void OpenLittleGame(Action<float> run)
    {
        LeaveBoard(run);
        for (int day = 0; day < Week && LittleGameManager.Instance!.GameCtrl == null; day++)
        {
            Hour.Develop("Time: skip days", "1");
            Village.CloseWindows(run);
        }
        LittleGameManager.Instance!.GameCtrl!.EnterGame();
        Village.Await(run, "its board", static () => LittleMergeLogic.Instance is { IsPlaying: true });
        Village.CloseWindows(run);
    }

    /// <param name="run">Lets so many seconds of the game pass.</param>
    public static void OpenTiles(Action<float> run)
    {
        LittleGameCtrl.ExitGame();
        Village.Await(run, "the map", static () => HudManager.Instance is { IsShowOver: true });
        TileMatchManager.Instance!.EnterGame();
        Village.Await(run, "a tile stage", static () => TavroLogic.Instance is { IsPlaying: true });
        Village.CloseWindows(run);
    }

    static void LeaveBoard(Action<float> run)
    {
        MergeLogic.Instance!.HideMergeArea(showHud: true, null);
        Village.Await(run, "the map", static () => HudManager.Instance is { IsShowOver: true });
    }
}
