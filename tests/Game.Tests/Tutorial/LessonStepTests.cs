/*
 * Checks single lesson steps and the UIFtue window that lifts buttons and orders out of their
 * places while a lesson points at them. Some tests drive that window directly, others play a short
 * lesson made on the spot, with the id 100, through Tutorials.Play. Each has a Fresh.Game of its
 * own and has to log in and enter the village before it can show or play anything. Many change the
 * shape of the window or the board in the middle of a step, then look at where things are and
 * whether the lesson lets go of the player.
 */
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;
using static Pebblewick.EventStateManager;
using static Pebblewick.Tests.Tutorial.Pupil;

namespace Pebblewick.Tests.Tutorial;

/// <summary>The steps of which tutorials are made.</summary>
public class LessonStepTests
{
    /// <summary>
    /// Shows each dialog of the real content and then puts a longer text into its label. All that
    /// don't fit are gathered first, so that a failure names them together.
    /// </summary>
    [Fact]
    public void Sentences_have_room_for_longer_languages() => Fresh.Game(static game =>
    {
        game.Login();
        game.EnterVillage();
        UIFtue lesson = Windows.Get<UIFtue>();
        Windows.Show(lesson);
        Label words = lesson.transform.FindComponent<Label>("Content")!;
        List<string> tight = [];
        foreach (ShowFtueDialog step in FtueSettingData.Instance.ftueSettings.SelectMany(static group => group.Ftues).SelectMany(static ftue => ftue.Behaviours).OfType<ShowFtueDialog>())
        {
            lesson.ShowDialog(step.content, step.anchor, default);
            game.Seconds(.5f);
            string text = LocalizationManager.GetLocalizationStr(step.content);
            // Two fifths of the sentence are added to it: 50 letters become 50 + 1 + 20 = 71.
            words.Text = $"{text} {text[..(text.Length * 2 / 5)]}";
            game.Frame();
            // A text that equals its key has no translation, and counts as a failure like one that
            // is too long.
            if (!words.HasRoom || text == step.content)
                tight.Add(words.Text);
        }
        Assert.Empty(tight);
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>
    /// Lifting gives the button another parent. It is given back right after the window has
    /// changed, when the layout may still be moving, and must land under the parent that it had at
    /// first.
    /// </summary>
    [Fact]
    public void A_lifted_button_is_in_its_place_when_the_lesson_goes_on_while_the_window_changes() => Fresh.Game(static game =>
    {
        game.Login();
        game.EnterVillage();
        Windows.Show<UIFtue>();
        game.Seconds(1);
        SceneObject button = game.Find("UIHud/m_buttonMerge");
        Transform? place = button.Transform.Parent;
        Windows.Get<UIFtue>().RefreshHighLightUIItem(["m_buttonMerge"], resetOther: true);
        // Without this the last check would also pass if the button had never been lifted.
        Assert.NotSame(place, button.Transform.Parent);
        game.Resize(800, 1700);
        Windows.Get<UIFtue>().RefreshHighLightUIItem([], resetOther: true);
        game.Seconds(1);
        Assert.Same(place, button.Transform.Parent);
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>
    /// The order is lifted on a narrow board and the window widened afterwards, so its place has to
    /// be worked out anew while it is lifted.
    /// </summary>
    [Fact]
    public void A_lifted_order_stands_over_the_middle_of_a_board_that_becomes_wide() => Fresh.Game(static game =>
    {
        game.Login();
        game.EnterVillage();
        game.OpenBoard();
        game.Resize(540, 960);
        Windows.Show<UIFtue>();
        game.Seconds(2);
        UIMergeTop.Current!.TrySortItem();   // as after any merge
        game.Frame();
        Windows.Get<UIFtue>().RefreshHighLightUIItem(["TaskItem(Clone)"], resetOther: true);
        game.Step = .1f;
        game.Resize(1920, 1080);
        game.Seconds(1);
        // The middle of 1920 is 960, and 160 to either side are allowed.
        Assert.InRange(game.ScreenRect("TaskItem(Clone)").Center.X, 800, 1120);
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>
    /// The way round from the test above: the bag is lifted on a wide window, where its place would
    /// be far outside a narrow one.
    /// </summary>
    [Fact]
    public void A_lifted_bag_stays_in_sight_when_a_wide_window_becomes_narrow() => Fresh.Game(static game =>
    {
        game.Resize(1920, 1080);
        game.Login();
        game.EnterVillage();
        game.OpenBoard();
        Windows.Show<UIFtue>();
        game.Seconds(1);
        Windows.Get<UIFtue>().RefreshHighLightUIItem(["m_buttonBag"], resetOther: true);
        game.Resize(540, 1200);
        game.Seconds(1);
        Rect bag = game.ScreenRect("m_buttonBag");
        // Y counts from the bottom, so this is the lower right corner, 140 wide and 200 high.
        Assert.True(bag is { X: > 400, Right: < 540, Y: > 0, Top: < 200 }, $"{bag}");
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>
    /// The dark comes from two sources, four masks of the canvas around the board and a sprite in
    /// the world of the board. They have to meet without a gap or an overlap on a very narrow and a
    /// very wide screen.
    /// </summary>
    [Theory]
    [InlineData(400, 1150)]
    [InlineData(2560, 1000)]
    public void The_board_is_dark_from_edge_to_edge(int width, int height) => Fresh.Game((width, height), static (game, size) =>
    {
        game.Login();
        game.EnterVillage();
        game.OpenBoard();
        // The delay of 10 keeps the mask up while the window changes and is measured.
        Tutorials.Play(new() { id = 100, Behaviours = [new StartFtue(), new ShowMask { mask = ShowMask.MaskType.GameArea }, new Sys_DelayTime { delay = 10 }] });
        game.Seconds(1);
        game.Resize(size.width, size.height);
        game.Seconds(1);

        // What the board dims itself is just the gap that all else leaves.
        SceneObject shade = game.Find("MergeMask");
        // The sprite is measured in the world and the masks on the screen, so its two corners go
        // through the game camera before they are compared.
        Vector3 half = new(shade.Get<SpriteRenderer>()!.Size * SpriteRenderer.PixelsPerUnit / 2, 0);
        (Vector3 low, Vector3 high) = (GlobalVars.cameraGame!.WorldToScreen(shade.Transform.Position - half), GlobalVars.cameraGame.WorldToScreen(shade.Transform.Position + half));
        (Rect left, Rect right, Rect below, Rect above) = (game.ScreenRect("Mask_Y/Left"), game.ScreenRect("Mask_Y/Right"), game.ScreenRect("Mask_Y/Below"), game.ScreenRect("Mask_Y/Above"));
        // Both lists have the order left, right, bottom, top. The gap is made of the inner edges
        // of the four masks.
        float[] gap = [left.Right, right.X, below.Top, above.Y], dimmed = [low.X, high.X, low.Y, high.Y];
        Assert.All(gap.Zip(dimmed), static edge => Assert.Equal(edge.First, edge.Second, .1f));
        Assert.True(left.X <= 0 && right.Right >= size.width && below.Y <= 0 && above.Top >= size.height);
    });

    /// <summary>
    /// Goes through both conditions of the lesson in turn: first the bag is full, then the item
    /// that is to be dragged disappears.
    /// </summary>
    [Fact]
    public void The_bag_is_explained_while_there_is_room_in_it_and_something_for_it() => Fresh.Game(static game =>
    {
        Prepare(game, lesson: 7);
        List<ItemBagArchive.BagGrid> bag = ItemBagManager.Instance!.GetGrids();
        bag.ForEach(static grid => grid.item = new() { groupId = 1, mergeLevel = 1 });
        game.Seconds(3);
        // With a full bag the lesson must not be used up, or it would not come once there is room.
        Assert.False(Tutorials.IsFinishedFTUE(7));
        bag[0].item = null;
        game.RunUntil(static () => FtueManager.GetCurrentBehaviour() is DragItemToBag);
        // The step now points at an empty cell and could never be fulfilled, so the lesson has to
        // end by itself.
        MergeLogic.Instance!.RemoveMergeItem(((DragItemToBag)FtueManager.GetCurrentBehaviour()).m_pos);
        ExpectFree(game);
    });

    /// <summary>Whoever swaps one of the two that he shall merge, in the moment in which the lesson begins, would be held at them for ever.</summary>
    [Fact]
    public void Nobody_has_to_merge_what_no_longer_fits_together() => Fresh.Game(static game =>
    {
        game.Login();
        game.EnterVillage();
        game.OpenBoard();
        MergeLogic board = MergeLogic.Instance!;
        Position from = new(2, 4), to = new(4, 4), other = new(2, 6);
        // The rest depends on this start of the board: two equal items that can merge, and a
        // different one to swap with.
        Assert.Equal([400, 400, 500], ((Position[])[from, to, other]).Select(cell => board.GetMergeItem(cell)?.Id));
        // The finger holds the item before the lesson begins, and its move and release come only
        // after Play.
        game.Press(BoardHand.Over(from.x, from.y));
        Tutorials.Play(new() { id = 100, Behaviours = [new StartFtue(), new WaitingMerge { from = from, to = to }, new EndFtue()] });
        game.Platform.Input.Add(new(InputKind.FingerMove, Position: BoardHand.Over(other.x, other.y)));
        game.Release(BoardHand.Over(other.x, other.y));
        // The swap has not happened, so the pair is still there and the step can wait for its
        // merge.
        Assert.Equal(400, board.GetMergeItem(from)?.Id);
        game.RunUntil(static () => FtueManager.GetCurrentBehaviour() is WaitingMerge);
        game.Seconds(1);
        Assert.True(Tutorials.IsRunning);

        // Another item in the target cell makes the merge impossible, and the step has to give up.
        board.SetMergeItem(to, 5, 0);
        ExpectFree(game);
    });

    /// <summary>
    /// The step may wait only if there is both energy and a free cell. The first and last case lack
    /// one of them each and have plenty of the other.
    /// </summary>
    [Theory]
    [InlineData(0, 5, false)]
    [InlineData(1, 1, true)]
    [InlineData(5, 0, false)]
    public void Nobody_has_to_make_something_without_energy_or_room(int energy, int room, bool waits) => Fresh.Game((energy, room, waits), static (game, test) =>
    {
        game.Login();
        game.EnterVillage();
        game.OpenBoard();
        // Spends all but the wanted rest: with 1 wanted, the count less 1 is used.
        HeartManager.UseHeart("Test", HeartManager.heartCount - test.energy, refresh: true);
        while (MergeLogic.Instance!.GetEmptyAreaCount() > test.room)
            MergeLogic.Instance.SetMergeItem(MergeLogic.Instance.GetEmptyAreaPos(), 4, 0);
        Tutorials.Play(new() { id = 100, Behaviours = [new StartFtue(), new WaittingGenerate { pos = new(3, 5) }, new EndFtue()] });
        game.Seconds(2);
        Assert.Equal(test.waits, Tutorials.IsRunning);
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>
    /// The lesson first darkens, lifts, shows a finger and a dialog and locks the input, so that
    /// there is something of each kind to clear away. Then it either meets a step that fails or one
    /// that runs out of time.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_step_that_fails_or_never_ends_leaves_nothing_dark_or_locked(bool fails) => Fresh.Game(fails, static (game, fails) =>
    {
        game.Login();
        game.EnterVillage();
        game.OpenBoard();
        Tutorials.Play(new()
        {
            id = 100,
            Behaviours =
            [
                new StartFtue(), new ShowMask { mask = ShowMask.MaskType.GameArea, itemPosList = [new(3, 5)] }, new ShowDragFinger { from = new(3, 5), to = new(3, 5) },
                new ShowFtueDialog { content = "Ftue_nell_merge" }, new Sys_SetWindowUserActionState { lockAction = true },
                fails ? new Sys_EmptyBehaviour() : new WaitingMerge { timeOut = 2 }, new EndFtue(),
            ],
        });
        game.Seconds(1);
        // After one second the failed lesson is gone already, while the other still has a second
        // of its time-out left.
        Assert.Equal(!fails, Tutorials.IsRunning);
        game.Seconds(3);
        Assert.Equal(fails ? 1 : 0, game.ErrorLines.Count);
        // ExpectFree allows no error lines, and the failing step is expected to write one. The
        // checks below hold for both.
        if (!fails)
            ExpectFree(game);
        Assert.False(Tutorials.IsRunning || Windows.IsActive<UIFtue>() || HasEvent(EventType.Ftue) || UIWindowManager.EventLock);
        // The item that the mask was told to spare is back in its usual layer.
        Assert.Equal((int)BlockView.BlockOrder.Normal, MergeLogic.Instance!.GetMergeBlockView(new Position(3, 5))!.GetSortingOrder());
    });

    /// <summary>
    /// Unlike the test with the window alone, a running lesson has lifted the button here. Its long
    /// time-out keeps the lesson from ending, and so from tidying up, during the test.
    /// </summary>
    [Fact]
    public void A_step_that_ends_while_the_screen_changes_returns_the_button_that_it_showed() => Fresh.Game(static game =>
    {
        game.Login();
        game.EnterVillage();
        Transform button = game.Find("m_buttonMerge").Transform, place = button.Parent!;
        Tutorials.Play(new() { id = 100, Behaviours = [new StartFtue(), new UpdateMask { uiItemPahtList = ["m_buttonMerge"] }, new WaitingMerge { timeOut = 60 }, new EndFtue()] });
        // The window may change only once the button is lifted, or nothing would be tested.
        game.RunUntil(() => button.Parent != place);
        game.Resize(800, 1400);
        Windows.Get<UIFtue>().RefreshHighLightUIItem([], resetOther: true);
        game.Seconds(1);
        Assert.Same(place, button.Parent);
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>A window below a lesson can't be closed, nor can the lesson be followed then.</summary>
    [Fact]
    public void Nothing_opens_or_closes_in_the_frame_before_the_first_step() => Fresh.Game(static game =>
    {
        game.Login();
        game.EnterVillage();
        game.OpenBoard();
        Vector2 button = game.ScreenPoint("UIResPanel/ButtonLevel");
        Tutorials.Play(new() { id = 100, Behaviours = [new StartFtue(), new WaitingMerge { timeOut = 60 }, new EndFtue()] });
        // The tap and the step back come straight after Play, before the lesson has had time to
        // reach its waiting step.
        game.Platform.Input.Add(new(InputKind.FingerDown, Position: button));
        game.Platform.Input.Add(new(InputKind.FingerUp, Position: button));
        game.Back();
        game.Seconds(1);
        // The tap has opened no window, and the step back has not left the board.
        Assert.True(Windows.CurrentPop == null && MergeLogic.Instance!.IsPlaying);
    });
}
