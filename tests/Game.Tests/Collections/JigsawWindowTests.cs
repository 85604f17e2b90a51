/*
 * Plays the jigsaw through its window: taps, drags and waits go in as a player's would, and the
 * tests compare what is on the screen with what JigsawPuzzleManager knows. Most begin with Start,
 * which goes from the login through the invitation to the open table. FingerFor turns a place of
 * the picture into a point on the screen, and LayLastPiece and SeeReward play the end of a
 * picture. The waits matter, since pieces fly and windows open over several frames, and some
 * checks are made on purpose before that is over.
 */
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;
using static Pebblewick.JigsawPuzzleArchive;

namespace Pebblewick.Tests.Collections;

/// <summary>The table under a finger.</summary>
public class JigsawWindowTests
{
    /// <summary>
    /// Paths of the table's parts begin here. They are looked up by name, so a renamed object
    /// breaks the tests.
    /// </summary>
    const string Table = "UIJigsawPuzzle/m_panelPuzzle";

    /// <summary>
    /// Read at each use, as each test has a game of its own.
    /// </summary>
    static JigsawPuzzleManager Jigsaws => JigsawPuzzleManager.Instance!;

    /// <summary>
    /// Follows the current picture: once one is complete, the same property gives the table of the
    /// next.
    /// </summary>
    static PuzzleArchive Puzzle => Jigsaws.GetPuzzle(Jigsaws.Current!.id)!;

    /// <summary>A player in the village who opens the first jigsaw.</summary>
    static void Start(TestGame game)
    {
        // The level has to be set between login and village: the table is there only after the
        // login, and the invitation comes on entering the village.
        game.Login();
        JigsawPuzzleSettingData.Instance.openLevel = 1;
        game.EnterVillage();
        game.RunUntil(static () => Windows.IsActive<UIPuzzleStart>());   // the invitation
        game.Seconds(1);
        game.Tap("UIPuzzleStart/m_buttonPlay");
        game.RunUntil(static () => Windows.IsActive<UIJigsawPuzzle>());
        game.Seconds(1);
    }

    /// <summary>Where a finger has to be so that the piece in the hand is over a place of the picture.</summary>
    static Vector2 FingerFor(TestGame game, int grid, bool isTouch = false)
    {
        JigsawPuzzleSettingData.PuzzleConfig config = Jigsaws.Current!;
        RectTransform area = game.Find($"{Table}/m_imageArea").Rect;
        // Places count along a column first, so dividing by the number of rows gives the column
        // and the remainder gives the row. With 4 rows and 5 columns, place 6 is column 1, row 2,
        // and its middle lies at (1.5 / 5 - .5, 2.5 / 4 - .5) = (-.2, .125) of the area's size
        // from the centre. For a touch the finger goes 200 units lower, because the piece is shown
        // that much above it.
        Vector2 place = (new Vector2(grid / config.row + .5f, grid % config.row + .5f) / new Vector2(config.col, config.row) - new Vector2(.5f)) * area.Size;
        Vector3 point = GlobalVars.cameraUI!.WorldToScreen(area.ToWorld(new(place - new Vector2(0, isTouch ? 200 : 0), 0)));
        return new(point.X, point.Y);
    }

    [Fact]
    public void Who_waits_for_the_board_and_goes_to_his_jigsaw_stays_there() => Fresh.Game(static game =>
    {
        Start(game);
        game.Tap("UIJigsawPuzzle/m_buttonClose");
        game.Seconds(2);
        // While this event runs, the way to the board has to wait. The player changes his mind
        // before it ends, so the end of the event must not carry out the old wish.
        EventStateManager.BeginEvent(EventStateManager.EventType.UnlockZone);
        game.Tap("UIHud/m_buttonMerge");
        game.Seconds(.5f);
        game.Tap("UIHud/m_buttonPuzzle");
        game.Seconds(2);
        EventStateManager.EndEvent(EventStateManager.EventType.UnlockZone);
        game.Seconds(2);
        // Being on the right screen is not enough: the board could have started behind it, so its
        // logic is asked too.
        Assert.Equal((GameScreen.Jigsaw, false), (GameScreens.Current, MergeLogic.Instance!.IsPlaying));
    });

    [Fact]
    public void The_pig_leads_from_the_jigsaw_to_the_board() => Fresh.Game(static game =>
    {
        game.Login();
        // Both features are opened by level, so both levels go down before the village is entered.
        JigsawPuzzleSettingData.Instance.openLevel = PiggyBankSettingData.Instance.OpenLevel = 1;
        game.EnterVillage();
        // Here the invitation is not wanted. What comes up by itself is answered first, so that
        // the button in the village can be tapped.
        game.AnswerAll();
        game.Tap("UIHud/m_buttonPuzzle");
        game.RunUntil(static () => Windows.IsActive<UIJigsawPuzzle>());
        game.Seconds(1);
        Windows.Pop<UIPiggyBank>();
        game.Seconds(2);
        game.Tap("UIPiggyBank/MergeBtn");
        game.Seconds(4);
        // The window must have closed as well, not just lie behind the board.
        Assert.Equal((GameScreen.Board, false), (GameScreens.Current, Windows.IsActive<UIJigsawPuzzle>()));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_finger_draws_a_piece_and_lays_it() => Fresh.Game(static game =>
    {
        Start(game);
        game.Tap($"{Table}/m_buttonCreate");
        // The first piece goes into slot 0. The place five further on is a wrong one for it in any
        // picture of more than five pieces, and the remainder keeps it inside the picture.
        int block = Puzzle.blockIds[0], wrong = (block + 5) % Jigsaws.Current!.Count;
        Assert.True(block >= 0);
        game.Seconds(1);

        game.Tap($"{Table}/BlockGrid_0");   // a tap takes nothing
        Vector2 slot = game.ScreenPoint($"{Table}/BlockGrid_0");
        // The event is put in by hand to mark it as a touch; the press further down stands for a
        // mouse.
        game.Platform.Input.Add(new(InputKind.FingerDown, Position: slot, Touch: true));
        game.Frame();
        game.MoveTo(FingerFor(game, wrong, isTouch: true));   // a finger would cover it
        game.Release(FingerFor(game, wrong, isTouch: true));
        // A drop on a wrong place is allowed: the slot is free again and the place holds the
        // piece.
        Assert.Equal((-1, block), (Puzzle.blockIds[0], Puzzle.GetWrongGrid(wrong)?.blockId));
        game.Seconds(1);

        game.Press(FingerFor(game, wrong));
        game.MoveTo(FingerFor(game, block));
        game.Seconds(.5f);
        Assert.InRange(Vector2.Distance(FingerFor(game, block), game.ScreenPoint("UIJigsawPuzzle/Hand")), 0, 2);   // a mouse hides nothing of it
        Jigsaws.SaveUserData();   // the game may end while a piece is in the hand
        // The rules move a piece only when it is let go. Until then a save still has it where it
        // was taken from, so it can't be lost.
        Assert.Equal(block, ArchiveLoader.Load<JigsawPuzzleArchive>(nameof(JigsawPuzzleArchive)).puzzleArchives[0].GetWrongGrid(wrong)?.blockId);
        game.Release(FingerFor(game, block));
        Assert.Equal([block], Puzzle.finishedGrids);
        game.Seconds(1);

        game.Drag(FingerFor(game, block), slot);   // now it stays
        Assert.Equal([block], Puzzle.finishedGrids);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_piece_comes_back_into_its_slot_also_when_the_window_changes_meanwhile() => Fresh.Game(static game =>
    {
        Start(game);
        game.Tap($"{Table}/m_buttonCreate");
        game.Seconds(1);
        // The corner is no place of the picture, so the piece starts back to its slot. The window
        // changes while it is still on its way, and a target in old coordinates would leave it
        // beside the slot.
        game.Drag(game.ScreenPoint($"{Table}/BlockGrid_0"), new Vector2(5, 5));
        game.Resize(1600, 900);
        game.Seconds(1);
        Assert.InRange(Vector2.Distance(game.ScreenPoint($"{Table}/BlockGrid_0"), game.ScreenPoint($"{Table}/BlockGrid_0/BlockCell")), 0, 1);
    });

    [Fact]
    public void A_piece_in_the_hand_is_as_large_as_its_place_in_a_wide_window() => Fresh.Game(static game =>
    {
        Start(game);
        game.Resize(1920, 1080);
        game.Tap($"{Table}/m_buttonCreate");
        game.Seconds(1);
        game.Press(game.ScreenPoint($"{Table}/BlockGrid_0"));
        game.MoveTo(FingerFor(game, 0));
        game.Seconds(.5f);
        // Place number row is the first one of the second column, so the distance is the width of
        // one place. The picture of a piece is twice as wide as its place, hence the factor of 2.
        // Both are measured on the screen, so a different scale of the hand would show.
        Assert.Equal(Vector2.Distance(FingerFor(game, 0), FingerFor(game, Jigsaws.Current!.row)) * 2, game.ScreenRect("UIJigsawPuzzle/Hand").Width, 1f);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void The_last_piece_counts_when_it_lies_in_its_place() => Fresh.Game(static game =>
    {
        Start(game);
        // The hint is for the tap on m_buttonTip further down, which lays the last piece.
        Jigsaws.AddHelpCount(1);
        Jigsaws.FinishPuzzleByDev();   // all but one piece
        // The manager was changed behind the window's back, so the window has to build its table
        // again.
        Windows.Get<UIJigsawPuzzle>().ReloadPuzzle();
        game.Seconds(1);
        game.Tap($"{Table}/m_buttonCreate");
        game.Seconds(1);
        string before = game.TextOf($"{Table}/m_textProgress");
        int left = Jigsaws.GetBlockCount();
        game.Tap($"{Table}/m_buttonTip");
        game.Tap($"{Table}/m_buttonCreate");   // while it flies
        // Both are read with no wait in between: while the piece flies, the progress stays as it
        // was and another tap on the button draws nothing.
        Assert.Equal((before, left), (game.TextOf($"{Table}/m_textProgress"), Jigsaws.GetBlockCount()));
        game.Seconds(.5f);
        Assert.Equal("100%", game.TextOf($"{Table}/m_textProgress"));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Two_quick_taps_draw_one_piece() => Fresh.Game(static game =>
    {
        Start(game);
        // Each entry is the wait after the tap and the number of pieces that tap should leave in
        // the tray. The taps come at 0, .1 and .5 seconds: the second is too early and ignored,
        // the third draws again.
        foreach ((float pause, int drawn) in new[] { (.1f, 1), (.4f, 1), (0, 2) })
        {
            game.Tap($"{Table}/m_buttonCreate");
            Assert.Equal(drawn, Puzzle.blockIds.Count(static block => block >= 0));
            game.Seconds(pause);
        }
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>
    /// Returns while the last piece is still flying, so that callers can look at that moment. It
    /// uses up one hint, so the player must have one.
    /// </summary>
    static void LayLastPiece(TestGame game)
    {
        Jigsaws.FinishPuzzleByDev();
        Windows.Get<UIJigsawPuzzle>().ReloadPuzzle();
        game.Tap($"{Table}/m_buttonCreate");
        game.Seconds(1);
        game.Tap($"{Table}/m_buttonTip");
    }

    /// <summary>It comes with some words of the villagers.</summary>
    static void SeeReward(TestGame game)
    {
        // The windows come one after the other, so each is awaited before it is tapped; a tap too
        // early would hit whatever is there then.
        game.RunUntil(static () => Windows.IsActive<UINewItem>());
        game.Seconds(2);
        game.Tap("UINewItem/Board");
        game.RunUntil(static () => Windows.IsActive<UIDialog>());
        game.Seconds(1);
        game.Tap("UIDialog/m_buttonSkip");
    }

    [Fact]
    public void A_complete_picture_brings_its_reward_and_the_next_one() => Fresh.Game(static game =>
    {
        Start(game);
        JigsawPuzzleSettingData.PuzzleConfig first = Jigsaws.Current!;
        string before = game.TextOf("UIResPanel/TextDiamondCount");
        // Computed before the last piece is laid, because Current is the next picture afterwards.
        int diamonds = LocalUser.Current.Diamond + first.rewards.Where(static reward => reward.type == MergeReward.RewardType.Diamond).Sum(static reward => reward.count);
        LayLastPiece(game);
        // The rules book the reward and go on to the next picture at once, though the piece is
        // still in the air. A game that ends here loses nothing that was earned.
        Assert.Equal((diamonds, 1, 2), (LocalUser.Current.Diamond, Jigsaws.GetFinishedCount(), Jigsaws.Current!.id));
        // The counter must still show the old number, or it would give the reward away before the
        // player sees it.
        Assert.Equal(before, game.TextOf("UIResPanel/TextDiamondCount"));

        SeeReward(game);
        string next = LocalizationManager.GetLocalizationStr(Jigsaws.Current!.name);
        // Waits until the window itself has changed to the next picture, which comes later than
        // the change in the rules. The pattern also asks for exactly one such label.
        game.RunUntil(() => Aim.At($"{Table}/m_textPuzzleName") is [var name] && name.Get<Label>()!.Text == next);
        game.Seconds(2);
        game.Tap($"{Table}/m_buttonCreate");
        // Puzzle is now the table of the second picture, so this shows that its window takes taps
        // and draws into the right table.
        Assert.True(Puzzle.blockIds[0] >= 0);
        Assert.Equal((diamonds, $"{diamonds}"), (LocalUser.Current.Diamond, game.TextOf("UIResPanel/TextDiamondCount")));

        game.Back();
        game.RunUntil(static () => HudManager.Instance is { IsShowOver: true } && !Windows.IsActive<UIJigsawPuzzle>());
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>After midnight, with the last painting.</summary>
    [Fact]
    public void Who_has_all_pictures_sees_the_reward_at_once_and_is_not_invited_again() => Fresh.Game(static game =>
    {
        Start(game);
        // Only the first picture stays, so completing it leaves no other to go on with.
        JigsawPuzzleSettingData.Instance.puzzleConfigs.RemoveRange(1, JigsawPuzzleSettingData.Instance.puzzleConfigs.Count - 1);
        Jigsaws.PerDayLogic();
        LayLastPiece(game);
        Assert.True(Windows.IsActive<UINewItem>());   // while the piece is on its way
        SeeReward(game);
        game.Seconds(2);
        game.Back();
        game.Seconds(5);
        // Five seconds in the village are enough time for an invitation to show up; neither it nor
        // the jigsaw may come.
        Assert.Null(Windows.CurrentPop);
        Assert.False(Windows.IsActive<UIJigsawPuzzle>());
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Who_has_no_pieces_is_led_to_the_little_game() => Fresh.Game(static game =>
    {
        game.Login(hasOffers: true);
        JigsawPuzzleSettingData.Instance.openLevel = 1;
        // Levels out of reach keep these other features closed, so that their windows don't get in
        // the way.
        PetConfig.Instance.openLevel = StartGiftSettingData.Instance.openLevel = EnergyGiftSettingData.Instance.openLevel = 999;
        LocalUser.Current.MergeLevel = 8;
        DB.SetString("ActiveLittleGame", "Fishing");
        // A saved little game that ends 40 hours from now, measured by the game's own clock, so
        // that it is still running. The two dollar signs make single braces plain text and double
        // ones a value. Both keys have to be set before TryCreateGameCtrl, which starts the game
        // from them.
        DB.SetString("LittleGameArchive_Fishing", $$"""{"endTicks":{{GameApp.WaitTime.AddHours(40).Ticks}}}""");
        LittleGameManager.Instance!.TryCreateGameCtrl();
        game.RunUntil(static () => LittleGameManager.Instance.IsActive);
        game.EnterVillage();
        // Other windows may come before the invitation. Each second one of them is closed, for at
        // most 30 seconds; the loop asks for the invitation first, so it never closes that one.
        for (int i = 0; i < 30 && !Windows.IsActive<UIPuzzleStart>(); i++, game.Seconds(1))
        {
            if (Windows.CurrentPop != null)
                game.Back();
        }
        game.Seconds(1);
        game.Tap("UIPuzzleStart/m_buttonPlay");
        game.RunUntil(static () => Windows.IsActive<UIJigsawPuzzle>());
        game.Seconds(1);
        // The counter of pieces is a button too and leads to the ways to get more.
        game.Tap("UIResPanel/ButtonBlock");
        game.Seconds(1);
        game.Tap("UIGetMorePuzzle/m_buttonLittleGame");
        game.Seconds(5);
        Assert.True(LittleMergeLogic.Instance is { IsPlaying: true });
        Assert.False(Windows.IsActive<UIJigsawPuzzle>() || Windows.IsActive<UILittleGameStart>());   // no invitation to where he is

        game.LeaveLittleGame();
        game.OpenBoard();
        Windows.Pop<UIGetMorePuzzle>();   // from the counter, while pieces fly to it
        game.Seconds(1);
        game.Tap("UIGetMorePuzzle/m_buttonLittleGame");
        game.Seconds(5);
        // The same button is now pressed from the board, which has to stop when the little game
        // begins.
        Assert.Equal((GameScreen.LittleGame, false), (GameScreens.Current, MergeLogic.Instance!.IsPlaying));
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>Taps, drags and closes as a restless child would, until two pictures are complete. What the window shows is what the rules know.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Whatever_a_child_does_pictures_get_complete(int seed) => Fresh.Game(seed, static (game, seed) =>
    {
        Start(game);
        Random dice = new(seed);
        Jigsaws.AddPetPuzzle(101);
        // The number of steps is bounded, so a game that gets stuck fails with its state in the
        // message instead of running forever.
        for (int step = 0; Jigsaws.GetFinishedCount() < 2; step++)
        {
            Assert.True(step < 5000, $"It never gets complete: {Jigsaws.Current!.id} {Jigsaws.GetProgress(Jigsaws.Current)}, {Windows.CurrentPop?.Name}, {Windows.IsActive<UIJigsawPuzzle>()}.");
            if (Jigsaws.GetBlockCount() == 0)
                Jigsaws.AddBlockCount(5, "Test");
            List<Button> buttons = [];
            // Collected anew at each step, as the last one may have opened or closed windows.
            // Inactive buttons can't be tapped and are left out.
            game.Host.Scene.All(buttons, inactive: false);
            // Half of the numbers, 5 to 9, are drags. Where a condition fails, as when the table
            // is not on the screen, the step does nothing but let time pass.
            switch (dice.Next(10))
            {
                case 0: game.Tap(Aim.PointOf(buttons[dice.Next(buttons.Count)].Object)); break;
                case 1 when dice.Next(3) == 0: game.Back(); break;
                case 2 when dice.Next(5) == 0: game.Resize(dice.Next(300, 1500), dice.Next(600, 2400)); break;
                case 3: game.Tap(new Vector2(dice.Next(game.Platform.Device.ScreenWidth), dice.Next(game.Platform.Device.ScreenHeight))); break;
                case 4 when Aim.At($"{Table}/m_buttonCreate_1") is [var draw]: game.Tap(Aim.PointOf(draw)); break;
                case > 4 when Aim.At($"{Table}/m_imageArea").Count > 0 && Jigsaws.GetPuzzle(Jigsaws.Current!.id) is { } puzzle:
                    int slot = dice.Next(PuzzleArchive.Slots);
                    // Two times in three a piece in the slot goes to its own place, which has the
                    // same number. Otherwise, and for an empty slot, the target is random.
                    int grid = dice.Next(3) > 0 && puzzle.blockIds[slot] is >= 0 and var block ? block : dice.Next(Jigsaws.Current.Count);
                    // Most drags begin at the slot if it can be seen; the others begin at some
                    // point off a random place and may well take nothing.
                    Vector2 from = dice.Next(3) > 0 && Aim.At($"{Table}/BlockGrid_{slot}") is [var held] ? Aim.PointOf(held) : FingerFor(game, dice.Next(Jigsaws.Current.Count)) + new Vector2(0, dice.Next(100, 250));
                    if (puzzle.wrongGrids is [var wrong, ..] && dice.Next(3) == 0)
                        (from, grid) = (FingerFor(game, wrong.id), wrong.blockId);   // also a child sees what doesn't fit
                    // With only a few steps the finger jumps far between two frames, as a quick
                    // hand does.
                    game.Drag(from, FingerFor(game, grid), steps: dice.Next(1, 6));
                    break;
            }
            // From 0 to 19 frames, so the next step often falls into a movement that is not over.
            game.Frame(dice.Next(20));
            // Closing the window is one of the things that happen by chance. Once the village is
            // free and its buttons have come in, the player goes back, or no picture would get
            // complete.
            if (!Windows.IsActive<UIJigsawPuzzle>() && !MapPopManager.IsAnythingOpen() && Aim.At("UIHud/m_buttonPuzzle") is [var entry] && HudManager.Instance!.IsShowOver)
                game.Tap(Aim.PointOf(entry));
            Assert.True(game.ErrorLines.Count == 0, string.Join("\n", game.ErrorLines));
        }
    });

    [Fact]
    public void Pieces_fly_to_a_counter_in_place_of_the_stars() => Fresh.Game(static game =>
    {
        Start(game);
        Assert.Equal("20", game.TextOf("UIResPanel/ButtonBlock"));
        game.Back();
        game.RunUntil(static () => HudManager.Instance is { IsShowOver: true });
        Assert.NotEmpty(Aim.At("UIResPanel/ButtonStar"));
        // The reward is given in the village, where the counter of stars stands.
        GameRewardManager.Instance!.Append(MergeReward.RewardType.Puzzle, 3, "Test").Show(UIWindowManager.WindowMode.Pop);
        game.Seconds(2);
        game.Tap("UINewItem/Board");
        game.RunUntil(static () => Aim.At("UIResPanel/ButtonBlock").Count > 0);
        // The counter has the new total as soon as it appears: 20 pieces of the start and 3 of the
        // reward.
        Assert.Equal("23", game.TextOf("UIResPanel/ButtonBlock"));
        game.RunUntil(static () => Aim.At("UIResPanel/ButtonStar").Count > 0);
        Assert.Empty(Aim.At("UIResPanel/ButtonBlock"));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void More_hints_come_for_ads_and_diamonds() => Fresh.Game(static game =>
    {
        StandIns.Mode = StandIns.Answer.Plays;
        Start(game);
        // Takes away the 3 hints of a new player, so the first tap for a hint has to offer more.
        Jigsaws.AddHelpCount(-3);
        LocalUser.Current.Diamond = 19;
        // This one tap has to bring at least five pieces: the loop lays 1 + 1 + 3 = 5 and draws no
        // others.
        game.Tap($"{Table}/m_buttonCreate_1");
        game.Seconds(2);
        foreach ((string button, int hints) in new[] { ("m_buttonAds", 1), ("m_buttonAds", 1), ("m_buttonBuy", 3) })
        {
            game.Tap($"{Table}/m_buttonTip");
            game.RunUntil(static () => Windows.IsActive<UIGetPuzzleHelp>());
            game.Seconds(1);
            // The third time the button for ads must be gone, which leaves only the purchase.
            Assert.Equal(button == "m_buttonAds", Aim.At("UIGetPuzzleHelp/m_buttonAds").Count > 0);   // two on a day
            game.Tap($"UIGetPuzzleHelp/{button}");
            if (button == "m_buttonAds")
            {
                game.Seconds(7);
                game.Tap("UIMockADS/CancelBtn");
            }
            game.RunUntil(static () => Windows.CurrentPop == null);
            game.Seconds(1);
            Assert.Equal($"{hints}", game.TextOf($"{Table}/m_panelHelp"));
            // All hints are used up, because the window with the offers opens only when none is
            // left.
            for (int i = 0; i < hints; i++)
            {
                game.Tap($"{Table}/m_buttonTip");
                game.Seconds(1);
            }
        }
        // Each of the five hints laid a piece, and one purchase for 10 took the diamonds from 19
        // to 9.
        Assert.Equal((5, 9), (Puzzle.finishedGrids.Count, LocalUser.Current.Diamond));
        game.Tap($"{Table}/m_buttonTip");
        game.Seconds(1);
        game.Tap("UIGetPuzzleHelp/m_buttonBuy");   // the next ones cost more than he has
        game.RunUntil(static () => Windows.IsActive<UIShop>());
        // A purchase he can't pay leads to the shop and must change neither hints nor diamonds.
        Assert.Equal((0, 9), (Jigsaws.GetHelpCount(), LocalUser.Current.Diamond));
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>Who has no energy left may have pieces. Nothing moves while he taps: the board looks for it when he gets something.</summary>
    [Fact]
    public void The_board_leads_to_the_jigsaw_when_energy_has_run_out() => Fresh.Game(static game =>
    {
        Start(game);
        game.Back();
        game.RunUntil(static () => HudManager.Instance is { IsShowOver: true });
        game.OpenBoard();
        game.Seconds(2);
        Assert.Empty(Aim.At("UIMergeTop/PuzzleItem"));
        HeartManager.UseHeart("Test", HeartManager.heartCount, refresh: true);
        game.Seconds(2);
        // Running out of energy is not enough to bring the item; the message below makes the board
        // look again.
        Assert.Empty(Aim.At("UIMergeTop/PuzzleItem"));
        MessageCenter.SendMessage(MessageName.ON_STAR_ADD);
        game.Seconds(2);
        // The mark shows the pieces in stock, here the 20 of the start.
        Assert.Equal("20", game.TextOf("UIMergeTop/PuzzleItem/Mark"));
        game.Tap("UIMergeTop/PuzzleItem");
        // Waits for both, since the window may be there before the board has stopped.
        game.RunUntil(static () => Windows.IsActive<UIJigsawPuzzle>() && !MergeLogic.Instance!.IsPlaying);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void All_paintings_are_there_with_their_pieces() => Fresh.Game(static game =>
    {
        game.Login();
        JigsawPuzzleSettingData table = JigsawPuzzleSettingData.Instance;
        Jigsaws.LoadAlbum();
        foreach (JigsawPuzzleSettingData.PuzzleConfig config in table.puzzleConfigs.Concat(table.petPuzzleConfigs))
        {
            Jigsaws.LoadPicture(config);
            // Loading goes on over several frames, and sprites asked for earlier would be missing.
            game.RunUntil(() => GameBundleManager.HasLoaded($"jigsaw/{config.source}"));
            string[] names = [config.source, JigsawPuzzleManager.SmallSpriteOf(config), .. Enumerable.Range(0, config.Count).Select(block => JigsawPuzzleManager.SpriteOf(config, block))];
            Assert.DoesNotContain(names, static name => GameBundleManager.GetSprite(name) == null);
            // Pieces count from 0, so the number Count must not exist. If it did, the rows and
            // columns in the table would be too few for the painting.
            Assert.Null(GameBundleManager.GetSprite(JigsawPuzzleManager.SpriteOf(config, config.Count)));
        }
        Jigsaws.DropPictures();
        // Dropping the pictures has to release their sprites.
        Assert.Null(GameBundleManager.GetSprite(table.puzzleConfigs[0].source));
        // Each pet that promises a jigsaw has to name one that the table knows, or the reward
        // would lead nowhere.
        Assert.All(PetConfig.Instance.items.SelectMany(static pet => pet.levels).SelectMany(static level => level.rewards).Where(static reward => reward.type == MergeReward.RewardType.PetPuzzle),
            reward => Assert.Contains(table.petPuzzleConfigs, puzzle => puzzle.id == reward.petPuzzleId));
    });
}
