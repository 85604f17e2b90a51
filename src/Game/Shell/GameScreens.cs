namespace Pebblewick;

/// <summary>What the player has before him. Windows may lie over it.</summary>
public enum GameScreen { None, Map, Board, LittleGame, TileStage, Jigsaw }

/// <summary>The one answer to the question where the player is. Whether he can be disturbed there, <see cref="MapPopManager.IsAnythingOpen"/> says.</summary>
public static class GameScreens
{
    public static GameScreen Current =>
        TileMatchManager.Instance is { IsPlaying: true } ? GameScreen.TileStage
        : LittleMergeLogic.Instance is { IsPlaying: true } ? GameScreen.LittleGame
        : MergeLogic.Instance is { IsPlaying: true } ? GameScreen.Board
        : Windows.IsActive<UIJigsawPuzzle>() ? GameScreen.Jigsaw
        : GameApp.Instance?.CurentState is MapState { IsComplete: true } ? GameScreen.Map
        : GameScreen.None;
}
