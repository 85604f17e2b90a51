/*
 * Plays one lesson from the game's settings after sending the targets of its steps to an empty
 * cell or a path that leads nowhere. The game is first brought to the village or the board, then
 * the steps are changed in place, and only then is the lesson started. Taps in a corner and
 * passing seconds are all that can move it on from there. At the end the player must have the game
 * back, with errors allowed.
 */
using System.Numerics;
using Pebblewick.TestHost;
using static Pebblewick.Tests.Tutorial.Pupil;

namespace Pebblewick.Tests.Tutorial;

/// <summary>Tutorials that don't find what they speak of.</summary>
public class BlindLessonTests
{
    /// <summary>Steps whose thing isn't there lead on, or end the lesson after a while.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [MemberData(nameof(LaterLessons), MemberType = typeof(Pupil))]
    public void A_lesson_that_finds_nothing_to_point_at_ends(int lesson) => Fresh.Game(lesson, static (game, lesson) =>
    {
        game.Login();
        game.EnterVillage();
        if (lesson is not (1 or 5))
            game.OpenBoard();
        FtueManager.Ftue blind = FtueSettingData.Instance.ftueSettings.SelectMany(static group => group.Ftues).First(ftue => ftue.id == lesson);
        Position nowhere = new(0, 0);
        // Emptying the cell makes the position a real one with nothing on it. Without a board
        // there is no cell to empty, and the line does nothing.
        MergeLogic.Instance?.userMergeData[nowhere] = null;
        foreach (FtueManager.IFtueBehaviour step in blind.Behaviours)
        {
            // Converting the lists entry by entry keeps their length, so a mask with two targets
            // still looks for two and finds neither.
            if (step is UpdateMask mask)
                (mask.itemPosList, mask.uiItemPahtList) = (mask.itemPosList.ConvertAll(_ => nowhere), mask.uiItemPahtList.ConvertAll(static _ => "gone"));
            else if (step is ShowClickFinger click)
                (click.pos, click.aimObjPath) = (nowhere, "gone");
            else if (step is ShowDragFinger drag)
                (drag.from, drag.to) = (nowhere, nowhere);
            else if (step is WaitingTap tap)
                tap.objectPath = "gone";
            else if (step is WaitingMerge merge)
                (merge.from, merge.to) = (nowhere, nowhere);
            else if (step is WaittingGenerate producer)
                (producer.pos, producer.id) = (nowhere, -1);
        }
        Tutorials.Play(blind);
        // Gives the lesson at most 100 rounds of a tap and a second, so one that hangs reaches the
        // check below instead of looping forever.
        for (int i = 0; i < 100 && Tutorials.IsRunning; i++)
        {
            game.Tap(new Vector2(10, 10));
            game.Seconds(1);
        }
        ExpectFree(game, hasErrors: true);
    });
}
