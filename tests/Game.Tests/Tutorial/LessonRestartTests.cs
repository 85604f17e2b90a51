/*
 * Breaks lessons off and starts the game again from the files that were on its disk. The state
 * goes from one Fresh.Game to the next only through dictionaries of file contents, copied out of
 * the platform's data and back in before the player is prepared. That order matters, since Prepare
 * marks the other lessons as finished only where there is no save yet. Start, Follow and
 * ExpectFree come from Pupil.
 */
using Pebblewick.TestHost;
using static Pebblewick.Tests.Tutorial.Pupil;

namespace Pebblewick.Tests.Tutorial;

/// <summary>Tutorials that were broken off.</summary>
public class LessonRestartTests
{
    /// <summary>Killed or closed at any step, the game is free at the next start, and the lesson still to come.</summary>
    [Theory]
    [InlineData(FirstHour)]
    [MemberData(nameof(LaterLessons), MemberType = typeof(Pupil))]
    public void Ended_at_any_step_the_game_starts_free_and_tells_the_lesson_again(int first)
    {
        // The key is the lesson with the bytes of its save, so a state that several steps share is
        // replayed just once.
        Dictionary<string, (int Lesson, Dictionary<string, byte[]> Files)> disks = [];
        Fresh.Game((first, disks), static (game, it) =>
        {
            Start(game, it.first);
            // The first hour is a chain of lessons with pauses between them, so a moment without a
            // lesson doesn't end it as it ends a later one.
            Follow(game, it.first == FirstHour ? static () => IsOver : static () => !Tutorials.IsRunning, () =>
            {
                Keep();
                Minimise(game, 0);   // saves as closing does
                Keep();
            });

            void Keep()
            {
                if (Tutorials.getCurrentFtue() is { id: var lesson })
                    it.disks.TryAdd($"{lesson} {Convert.ToHexString(game.Platform.Data.Read("save"))}", (lesson, game.Platform.Data.List("").ToDictionary(static name => name, game.Platform.Data.Read)));
            }
        });
        foreach ((int lesson, Dictionary<string, byte[]> files) in disks.Values)
            Fresh.Game((first, lesson, files), static (game, it) =>
            {
                game.Platform.Data.CopyFrom(it.files);
                Start(game, it.first);
                // A lesson may be marked as finished before its last step, but then it has to be
                // running again by now.
                Assert.True(!Tutorials.IsFinishedFTUE(it.lesson) || Tutorials.getCurrentFtue()?.id == it.lesson);
                // Follow would take a later lesson that hasn't begun for one that is over.
                game.RunUntil(() => Tutorials.IsRunning);
                Follow(game, it.first == FirstHour ? static () => IsOver : static () => !Tutorials.IsRunning, static () => { });
                ExpectFree(game);
            });
    }

    /// <summary>The bag, and holding a producer.</summary>
    [Theory]
    [InlineData(7)]
    [InlineData(9)]
    public void Who_was_away_during_a_lesson_is_told_it_at_the_next_start(int lesson)
    {
        Dictionary<string, byte[]> disk = [];
        Fresh.Game((lesson, disk), static (game, it) =>
        {
            Prepare(game, it.lesson);
            game.RunUntil(static () => Tutorials.IsRunning);
            // Nobody touches anything, so the lesson has to give up by itself within this time.
            game.Seconds(100);
            ExpectFree(game);
            game.Platform.Data.CopyTo(it.disk);
        });
        Fresh.Game((lesson, disk), static (game, it) =>
        {
            game.Platform.Data.CopyFrom(it.disk);
            Prepare(game, it.lesson);
            game.RunUntil(static () => Tutorials.IsRunning);
            Assert.Equal(it.lesson, Tutorials.getCurrentFtue()!.id);
        });
    }
}
