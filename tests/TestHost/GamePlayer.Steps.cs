/*
 * Holds the moves of the random player, which Step draws by weight from m_steps, follows with up
 * to seven frames and then checks. A move that finds nothing to act on, such as no board, returns
 * without doing anything. Those that act note it with Tell before they send input, so that the
 * message of a failure ends with the move that led to it. Single-finger taps and drags go through
 * Touch, which spreads a gesture over frames. Chance comes from the seeded m_dice, so one more or
 * one fewer draw changes everything a given seed does afterwards.
 */
using System.Numerics;
using Pebblewick.Engine;

namespace Pebblewick.TestHost;

/// <summary>What it does.</summary>
partial class GamePlayer
{
    /// <summary>How the names of the commands begin that bring a feature further.</summary>
    static readonly string[] s_advances =
    [
        "Week challenge", "Calendar", "Cards: open", "Cards: begin", "Pass", "Pig", "Jigsaws", "Tiles", "Ranking: add", "Ranking: the round", "Ranking: all", "Ranking: one",
        "Building materials", "Map: finish", "Map: go to",
    ];

    void TapCell()
    {
        // A cell is only given while a board is playing, which is why Board may be used without a
        // null check below.
        if (AnyCell() is not { } cell)
            return;
        if (Board!.SelectPos.IsAvailable() && m_dice.Next(2) == 0)
            cell = Board.SelectPos;   // the second tap uses an item
        Touch($"tap {cell} {Board.GetMergeItem(cell)}", BoardHand.Over(cell.x, cell.y));
    }

    void TapButton() => TapButton(null);

    /// <param name="window">Null means all.</param>
    void TapButton(SceneObject? window)
    {
        List<Button> buttons = [];
        if (window == null)
            m_game.Host.Scene.All(buttons, inactive: false);
        else
            window.All(buttons, inactive: false);
        if (buttons.Count == 0)
            return;
        SceneObject button = buttons[m_dice.Next(buttons.Count)].Object;
        Touch($"tap {button.Name}", Aim.PointOf(button));
    }

    /// <summary>Two fingers in one frame, or the same one twice.</summary>
    void TapTwo()
    {
        List<Button> buttons = [];
        m_game.Host.Scene.All(buttons, inactive: false);
        if (buttons.Count == 0)
            return;
        // Both draws are from the full list, so the same button can come out twice.
        SceneObject[] two = [.. Enumerable.Range(0, 2).Select(_ => buttons[m_dice.Next(buttons.Count)].Object)];
        Tell($"tap {two[0].Name} and {two[1].Name} at once");
        bool isOneFinger = m_dice.Next(2) == 0;
        // Both points are taken before any input is sent, so what the first tap moves or closes
        // cannot change where the second lands.
        Vector2[] points = [.. two.Select(Aim.PointOf)];
        // One finger sends down, up, down, up under id 0 with no frame between. Two fingers go
        // down as 0 and 1, stay for no frame or one, and then both lift.
        for (int i = 0; i < 2; i++)
        {
            Send(new(InputKind.FingerDown, isOneFinger ? 0 : i, points[i]));
            if (isOneFinger)
                Send(new(InputKind.FingerUp, 0, points[i]));
        }
        if (!isOneFinger)
        {
            Run(m_dice.Next(2));
            Send(new(InputKind.FingerUp, 0, points[0]));
            Send(new(InputKind.FingerUp, 1, points[1]));
        }
        Run(1);
    }

    /// <summary>Also over midnight, and into another zone.</summary>
    void SetClock()
    {
        TestClock clock = m_game.Platform.Clock;
        // The upper bound of Next is exclusive: zones run from -12 to +14 hours, short jumps from
        // -30 to +49 hours, long ones from -800 to +899, over a month either way.
        if (m_dice.Next(3) == 0)
            clock.Zone = TimeSpan.FromHours(m_dice.Next(-12, 15));
        else
            clock.UtcNow += TimeSpan.FromHours(m_dice.Next(2) == 0 ? m_dice.Next(-30, 50) : m_dice.Next(-800, 900));
        Tell($"set the clock to {clock.ToLocal(clock.UtcNow):g}");
    }

    void TapAnywhere() => Touch("tap", AnyPoint());

    void Merge()
    {
        // The list pattern demands at least one partner, so the draw below never meets an empty
        // array.
        if (AnyCell() is { } from && Board!.GetMergeItem(from) is { IsFree: true } item
            && BoardGrid.Cells.Where(cell => cell != from && Board.CanMergeItem(item, cell)).ToArray() is [_, ..] partners)
            Drag(from, partners[m_dice.Next(partners.Length)]);
    }

    void DragCell()
    {
        // Both draws may give the same cell; Touch then treats the drag as a tap.
        if (AnyCell() is { } from && AnyCell() is { } to)
            Drag(from, to);
    }

    void Drag(Position from, Position to, bool isCalm = false) =>
        Touch($"drag {from} {Board!.GetMergeItem(from)} to {to} {Board.GetMergeItem(to)}", BoardHand.Over(from.x, from.y), BoardHand.Over(to.x, to.y), isCalm);

    void DragAnywhere()
    {
        Vector2 from = AnyCell() is { } cell ? BoardHand.Over(cell.x, cell.y) : AnyPoint(), to = AnyPoint();
        Touch($"drag {from} to {to}", from, to);
    }

    void Serve()
    {
        if (Aim.At("UIMergeTop/ButtonCollect") is [var ready, ..])
            Touch("serve", Aim.PointOf(ready));
    }

    void PressBack()
    {
        Tell("Escape");
        Send(new(InputKind.KeyDown, Key: Key.Back));
        Send(new(InputKind.KeyUp, Key: Key.Back));
    }

    void Resize() => Resize(m_dice.Next(200, 2000), m_dice.Next(200, 2600));

    void Resize(int width, int height)
    {
        // The device gets its new size before the event goes out, so whoever handles the event
        // already reads the new values.
        Tell($"resize to {width} x {height}");
        (Device.ScreenWidth, Device.ScreenHeight) = (width, height);
        Send(new(InputKind.Resize));
    }

    void Minimize()
    {
        Tell("minimize");
        Send(new(InputKind.Pause));
        // The pause gets a frame of its own before the clock jumps by up to 599 seconds, in which
        // no frame runs.
        Run(1);
        m_game.Platform.Clock.Advance(m_dice.Next(600));
        Send(new(InputKind.Resume));
    }

    void Wait()
    {
        int seconds = m_dice.Next(1, 4);
        Tell($"wait {seconds} s");
        // Only a wait of 3 seconds, about 90 frames, leads to the checks below. The picture also
        // needs a free board, the counters do not.
        Run((int)(seconds / Frame));
        if (seconds > 2 && IsFree())
            ExpectPicture();
        if (seconds > 2)
            ExpectCounters();
    }

    /// <summary>Goes on to where others get in days: more items, more experience, or no energy left.</summary>
    void Jump()
    {
        if (Board is not { IsPlaying: true } board || !GameApp.Instance!.CanControl())
            return;
        switch (m_dice.Next(3))
        {
            case 0:
                (int group, MergeData.MergeGroup items) = MergeDataManager.Instance!.mergeData.groupConfig.ElementAt(m_dice.Next(MergeDataManager.Instance.mergeData.groupConfig.Count));
                // Levels count from 0, and the + 1 lets maxLevel itself be drawn.
                int mergeId = MergeDataManager.GetMergeId(group, m_dice.Next(items.maxLevel + 1));
                Tell($"get {mergeId}");
                board.AddRewardItem(new() { type = MergeReward.RewardType.MergeItem, mergeId = mergeId }, refresh: true, "Test");
                break;
            case 1:
                int experience = m_dice.Next(1, 50);
                Tell($"get {experience} experience");
                LocalUser.Current.AddMergeExp(experience, "Test", refresh: true);
                break;
            default:
                int rest = m_dice.Next(3);
                Tell($"have {rest} energy");
                // Energy is only ever taken: with 40 left and a rest of 2, 38 are used; with 1
                // left nothing happens.
                if (HeartManager.heartCount > rest)
                    HeartManager.UseHeart("Test", HeartManager.heartCount - rest, refresh: true);
                break;
        }
    }

    /// <summary>Goes on to where a feature gets in days. Only from a map, as the panel of the developers does: none can be reached before the login.</summary>
    void Advance()
    {
        if (GameApp.Instance is not { CurentState: MapState } app || !app.CanControl() || LocalUser.Current.MergeLevel < LateLevel)
            return;
        // An entry matches every command that begins with it, case included. At least one has to
        // match, or the draw below indexes an empty array.
        DevelopCommand[] commands = [.. DevelopTable.All.Where(static command => Array.Exists(s_advances, start => command.Name.StartsWith(start, StringComparison.Ordinal)))];
        DevelopCommand command = commands[m_dice.Next(commands.Length)];
        Tell(command.Name);
        command.Run(command.Input ?? "");
    }

    void Touch(string what, Vector2 at) => Touch(what, at, at);

    /// <param name="isCalm">Nothing comes between.</param>
    void Touch(string what, Vector2 from, Vector2 to, bool isCalm = false)
    {
        Tell(what);
        Send(new(InputKind.FingerMove, Position: from));
        Send(new(InputKind.FingerDown, Position: from));
        // A tap gets no move or one, a drag one to four. With four, the finger passes 0.25, 0.5
        // and 0.75 of the way and ends exactly on the target.
        int moves = from == to ? m_dice.Next(2) : m_dice.Next(1, 5);
        for (int i = 1; i <= moves; i++)
        {
            Run(1);
            Send(new(InputKind.FingerMove, Position: Vector2.Lerp(from, to, i / (float)moves)));
            // About one move in 30 is followed by Escape, a resize or a minimize while the finger
            // is still down. The points stay in the pixels of the old size, and the finger is
            // lifted regardless.
            if (!isCalm && m_dice.Next(30) == 0)
                ((Action[])[PressBack, Resize, Minimize])[m_dice.Next(3)]();
        }
        Send(new(InputKind.FingerUp, Position: to));
        Run(1);
    }

    Vector2 AnyPoint() => new(m_dice.Next(Device.ScreenWidth), m_dice.Next(Device.ScreenHeight));

    /// <summary>One with a free item, most of the time; null while there is no board.</summary>
    Position? AnyCell()
    {
        if (Board is not { IsPlaying: true } board || GlobalVars.cameraGame == null)
            return null;
        Position cell = BoardGrid.Cells[m_dice.Next(BoardGrid.Cells.Length)];
        // Draws again up to six times, so where half of the cells hold free items, about 1 call in
        // 128 still ends on another cell. Callers that need a free item must check for it, as
        // Merge does.
        for (int i = 0; i < 6 && board.GetMergeItem(cell) is not { IsFree: true }; i++)
            cell = BoardGrid.Cells[m_dice.Next(BoardGrid.Cells.Length)];
        return cell;
    }
}
