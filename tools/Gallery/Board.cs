/*
 * Plays the first board in the running game and hands out named pictures of it. Pictures is one
 * long scene: each step starts from the state that the last one left, so moving or dropping a step
 * changes the later pictures. As an iterator it goes on only when the next picture is asked for,
 * and it lets go of the Snapshot when the enumeration ends. Hold, Release and Tap act as a finger
 * on the window, while Bars changes items directly to show the lower bar.
 */
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.Engine.Desktop;
using SkiaSharp;

namespace Pebblewick.Gallery;

/// <summary>The game itself, on its first board: what stands there and how it moves.</summary>
static class Board
{
    /// <summary>The whole screen, and strips of moments of what happens most.</summary>
    public static IEnumerable<(string, SKImage)> Pictures()
    {
        using Snapshot look = Village.Enter(1080, 2400);
        MergeLogic board = MergeLogic.Instance!;
        board.HideMergeArea(showHud: true, null);
        look.Run(1);
        yield return ("board-comes", Strip.Watch(look, .45f, board.ShowMergeArea, SKRectI.Create(0, 0, 1080, 2400)));
        look.Run(.5f);

        // Must be a free item with products left, because the same cell is tapped further down to
        // produce. First throws if the board has none.
        Position producer = BoardGrid.Cells.First(cell => board.GetMergeItem(cell) is { IsFree: true, products.Count: > 0 });
        board.SetSelectPos(producer, hideFrame: false);
        look.Run(.5f);
        yield return ("board", look.Screen());
        yield return ("board-bar", Bars(look, producer));

        MergeTaskManager.Instance!.AddCurrentTasks([104, 106, 102], MergeTask.TaskType.Main);
        board.SetMergeItem(BoardGrid.Cells.First(cell => board.GetMergeItem(cell) == null), 5, 1);
        UIMergeTop.Current!.RefreshNewTaskItem();
        look.Run(1.5f);
        yield return ("board-orders", look.Screen());
        yield return ("board-serves", Strip.Watch(look, 2.4f, static () => UIMergeTop.Current!.FinishTaskByClick(501), SKRectI.Create(0, 200, 1080, 1080)));

        SKRectI middle = SKRectI.Create(180, 1080, 720, 720);
        yield return ("board-produces", Strip.Watch(look, 1.1f, () => Tap(look, producer), middle));
        look.Run(1);
        // Looked up only now, since the tap above may have put a new item on the board.
        Position[] pair = Pair(board);
        // Holding and releasing are separate steps, so that a picture can be taken while the
        // finger is still down.
        Hold(look, pair[0], pair[1]);
        look.Run(.4f);
        yield return ("board-drags", look.Screen());
        yield return ("board-merges", Strip.Watch(look, .8f, () => Release(look, pair[1]), middle));
        look.Run(1);
        yield return ("board-played", look.Screen());
    }

    /// <summary>Two equal items that lie free.</summary>
    static Position[] Pair(MergeLogic board) => [.. BoardGrid.Cells.Where(cell => board.GetMergeItem(cell) is { IsFree: true })
        .GroupBy(cell => board.GetMergeItem(cell)!.Id).First(static cells => cells.Count() > 1).Take(2)];

    /// <summary>
    /// Goes from the cell to its point in the world and through the game's camera to the screen;
    /// the depth is dropped.
    /// </summary>
    static Vector2 ScreenPoint(Position cell)
    {
        Vector3 point = GlobalVars.cameraGame!.WorldToScreen(MergeLogic.Instance!.GetGridPos(cell.x, cell.y));
        return new(point.X, point.Y);
    }

    static void Tap(Snapshot look, Position cell)
    {
        Hold(look, cell, cell);
        Release(look, cell);
    }

    static void Release(Snapshot look, Position cell) => Window(look).Touch(new(InputKind.FingerUp, Position: ScreenPoint(cell)));

    /// <summary>Drags an item without letting it go.</summary>
    static void Hold(Snapshot look, Position from, Position to)
    {
        // The finger moves to 1/4, 1/2, 3/4 and all of the way, with .03 of running before each
        // move and once more at the end, .15 together. A tap takes as long, but its moves stay on
        // the spot.
        const int steps = 4;
        Window(look).Touch(new(InputKind.FingerDown, Position: ScreenPoint(from)));
        for (int i = 1; i <= steps; i++)
        {
            look.Run(.03f);
            Window(look).Touch(new(InputKind.FingerMove, Position: Vector2.Lerp(ScreenPoint(from), ScreenPoint(to), i / (float)steps)));
        }
        look.Run(.03f);
    }

    static GameWindow Window(Snapshot look) => (GameWindow)look.Host.Platform;

    /// <summary>The lower bar for items of several kinds.</summary>
    static SKImage Bars(Snapshot look, Position other)
    {
        MergeLogic board = MergeLogic.Instance!;
        // One empty cell serves for all the kinds in turn and is emptied at the end, so that the
        // scene goes on with the board's other items untouched. The MergeLevel set below stays.
        Position cell = board.GetEmptyAreaPos();
        List<SKImage> bars = [];
        LocalUser.Current.MergeLevel = 12;
        (int Group, int Level)[] kinds = [(4, 0), (4, 5), (4, 9), (24, 2), (31, 0), (50, 3), (23, 1), (3, 5)];
        foreach ((int group, int level) in kinds)
        {
            board.SetMergeItem(cell, group, level);
            Select(cell);
        }
        UserMergeData.MergeItem item = board.GetMergeItem(cell)!;
        // 75 minutes ahead of the game's clock. The two waiting times are shown one after the
        // other: containerCd goes back to 0 before rewardCd is set.
        long later = GameApp.ProtectUTCTime.AddMinutes(75).Ticks;
        item.containerCd = later;
        Select(cell);
        (item.containerCd, item.rewardCd, item.rewardFromId) = (0, later, MergeDataManager.GetMergeId(4, 5));
        Select(cell);
        board.SetMergeItem(cell, 4, 5);
        Select(cell);
        SceneObject.FindActive("ButtonSell")!.Get<Button>()!.Click();
        look.Run(.5f);
        // Taken here without Select, which would set the selection anew after the click.
        bars.Add(look.Screen());
        board.RemoveMergeItem(cell);
        Select(cell);
        // Selects the producer again, as it was before the bars were drawn.
        board.SetSelectPos(other, hideFrame: false);
        // Cuts the strip from 1960 to 2260 out of 13 screens: eight kinds, two waiting times, the
        // item before and after the click, and the empty cell.
        return Strip.Draw(bars, SKRectI.Create(0, 1960, 1080, 300));

        void Select(Position selected)
        {
            board.SetSelectPos(selected, hideFrame: false);
            look.Run(.4f);
            bars.Add(look.Screen());
        }
    }
}
