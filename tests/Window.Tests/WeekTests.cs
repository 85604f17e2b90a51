/*
 * Checks that a weekly goal reached at the merge board is announced there and saved as finished.
 */
namespace Pebblewick.Window.Tests;

/// <summary>Live events that are told at the board.</summary>
public sealed class WeekTests : Journey
{
    [WindowFact]
    public void Emil_ticks_off_what_was_asked_for()
    {
        Begin(level: 14);
        const string key = "WeekChallengeDayData";
        WeekChallengeManager.DayData day = Day();
        // The count is set beforehand, so the script needs only one drag at the board for the game
        // to notice the goal.
        day.mergeCount = 1000;
        Change(() => ArchiveLoader.Save(key, day));
        Play("""
            tap UILogin/BtnLogin
            until UIHud
            answer all
            tap m_buttonMerge
            until UIMergeBottom
            answer all
            drag dairy_0 dairy_0
            until FinishTaskBoard
            wait .8
            shot 18-week.png
            until no FinishTaskBoard
            """);
        Assert.Single(Day().finishIndex);

        // Reads the save anew at each call, so the last check sees what the game wrote and not the
        // object changed above.
        WeekChallengeManager.DayData Day() => GameSerialization.FromEngineJson<WeekChallengeManager.DayData>(Stored(key, ""))!;
    }
}
