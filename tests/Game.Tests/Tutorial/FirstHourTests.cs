/*
 * Plays the first lessons in fresh games and checks what they leave behind on the board, on the
 * map and on the screen. Some tests do what the lesson asks, with dice that vary the play, while
 * others drive the game by hand to reach one moment and look at it closely. Most waiting is done
 * by polling the tutorial state between short stretches of game time, so the order of taps and
 * waits matters.
 */
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;
using static Pebblewick.Tests.Tutorial.Pupil;

namespace Pebblewick.Tests.Tutorial;

/// <summary>The first tutorials, which follow each other from the village to the first building and back to the board.</summary>
public class FirstHourTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void Somebody_who_follows_the_finger_merges_serves_builds_and_comes_back(int seed) => Fresh.Game(seed, static (game, seed) =>
    {
        // The seed fixes the dice, which Play and Reshape share, so a failing run can be repeated
        // with the same number.
        var dice = new Random(seed);
        EnterMap(game);
        for (int i = 0; i < 200 && !IsOver; i++)
        {
            Play(game, dice);
            if (dice.Next(10) == 0)
                Reshape(game, dice);
        }
        Assert.True(IsOver, $"It stops at {Tutorials.getCurrentFtue()?.id} {FtueManager.GetCurrentBehaviour().DumpLogic()}.");
        ExpectFree(game);
        Assert.True(MergeLogic.Instance!.IsPlaying);
        // A building without an archive gives null here, which fails the check just as a wrong
        // level does.
        Assert.Equal(1, GameMapLogic.Instance!.buildingManager.GetArchive(1)?.level);
    });

    /// <summary>Many more are played by <c>dotnet run -c Release --project bench learn 20</c>.</summary>
    [Fact]
    public void Somebody_who_knows_nothing_meets_all_lessons_of_the_first_hour()
    {
        List<string> met = [];
        Fresh.Game(met, static (game, met) => Newcomer.Learn(game, seed: 1, met));
        Assert.Equal(9, met.Count);
    }

    /// <summary>The board is free for a moment after the first order.</summary>
    [Fact]
    public void The_basket_is_taught_where_the_player_has_put_it() => Fresh.Game(static game =>
    {
        // The lesson after merge, merge + 1 = 3, is the one about the basket.
        const int merge = 2, basket = 303;
        EnterMap(game);
        // Waits for both, because a lesson can count as finished while its last steps are still
        // running.
        while (!Tutorials.IsFinishedFTUE(merge) || Tutorials.IsRunning)
        {
            if (!game.EndStory())
                game.DoAsTold();
            // The steps are short so that the loop ends within the moment in which the board is
            // free, before the next lesson takes hold.
            game.Seconds(.1f);
        }
        game.Drag(BoardHand.Over(3, 5), BoardHand.Over(3, 6));
        // Proves that the drag has moved the only basket, since otherwise the lesson would be
        // tested with the basket in its usual place.
        Assert.Equal([new(3, 6)], MergeLogic.Instance!.GetMergeBlock([basket]));
        // Counted after the move and before the lesson, so that the one cell missing later is what
        // came out of the basket.
        int room = MergeLogic.Instance.GetEmptyAreaCount();
        Follow(game, static () => Tutorials.IsFinishedFTUE(merge + 1) && !Tutorials.IsRunning, static () => { });
        Assert.Equal(room - 1, MergeLogic.Instance.GetEmptyAreaCount());
        ExpectFree(game);
    });

    [Fact]
    public void The_story_begins_when_the_village_and_its_buttons_are_there() => Fresh.Game(static game =>
    {
        game.Login(learns: true);
        game.Tap("UILogin/BtnLogin");
        // The loading screen has to be seen first: before it appears, the wait for its end would
        // be over at once.
        game.RunUntil(IsLoading);
        game.RunUntil(static () => !IsLoading());
        Assert.False(Windows.IsActive<UIDialog>());
        game.RunUntil(static () => HudManager.Instance!.IsShowOver);
        game.RunUntil(static () => Windows.IsActive<UIDialog>());
        Assert.False(HudManager.Instance!.IsActive);

        // The pattern is false both for a screen that isn't found and for one that is there but
        // inactive.
        static bool IsLoading() => GlobalVars.uiNormalRenderNode!.Find("UILoading(Clone)") is { ActiveInHierarchy: true };
    });

    [Fact]
    public void In_a_window_of_another_size_the_finger_stays_on_what_is_lifted() => Fresh.Game(static game =>
    {
        EnterMap(game);
        game.RunUntil(static () => Aim.At("UIDialog/TextButtonBegin").Count > 0);
        game.Tap("UIDialog/TextButtonBegin");
        game.RunUntil(static () => Aim.At("UIDialog/m_buttonSkip").Count > 0);
        game.Tap("UIDialog/m_buttonSkip");
        game.RunUntil(static () => FtueManager.GetCurrentBehaviour() is WaitingClick);
        // Covers a narrow, a wide and two tall windows. The loop goes on in the same game, so each
        // size is reached from the one before.
        foreach ((int width, int height) in (ReadOnlySpan<(int, int)>)[(400, 890), (2000, 1300), (540, 1200), (1080, 2400)])
        {
            game.Resize(width, height);
            game.Seconds(2);
            Vector2 button = game.ScreenPoint("LightPanel/m_buttonMerge"), corner = new(width, 0);
            // The smaller ratio rules, so the layout fits both ways. At 2000 by 1300 it is
            // min(1.85, 0.54) = 0.54, which puts the button about 100 to the left of the corner
            // and 109 from it in height.
            float pixel = Math.Min(width / 1080f, height / 2400f);
            Assert.InRange(Vector2.Distance(button, corner + new Vector2(-185, 201) * pixel), 0, 3);
            Assert.InRange(Vector2.Distance(button, Aim.PointOf(game.Find("UIFtue/FingerClick"))), 0, 3);
        }
        Assert.Empty(game.ErrorLines);
    });
}
