/*
 * Plays the first hour in sessions that share nothing but a saved disk and the set of waiting
 * steps met so far. A session loads the disk, plays until it meets a waiting step that is not in
 * the set, closes the game there and saves the disk again. The session that meets no new step must
 * leave the player free, and it adds the end marker that stops the loop.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;
using static Pebblewick.Tests.Tutorial.Pupil;

namespace Pebblewick.Tests.Tutorial;

/// <summary>A first hour in many sessions.</summary>
public class FirstHourRestartTests
{
    /// <summary>
    /// Kept in the same set as the steps, whose keys are two numbers such as "2 5", so it can't be
    /// mistaken for one.
    /// </summary>
    const string End = "the end";

    /// <summary>The next start shows again what was not shown to the end.</summary>
    [Fact]
    public void Closed_at_each_step_the_game_leads_on_at_the_next_start()
    {
        Dictionary<string, byte[]> disk = [];
        HashSet<string> met = [];
        for (int session = 0; session < 20 && !met.Contains(End); session++)
            Fresh.Game((disk, met), static (game, known) =>
            {
                game.Platform.Data.CopyFrom(known.disk);
                // Each session adds one entry to the set, so the advance differs from session to
                // session: with three entries it is 3 * 3600 = 10800.
                game.Platform.Clock.Advance(known.met.Count * 3600);
                EnterMap(game);
                var dice = new Random(known.met.Count);
                bool isNew = false;
                for (int i = 0; i < 200 && !isNew && !IsOver; i++)
                {
                    // Add returns false for a step that an earlier session has met, so this
                    // session plays on past it and stops only at a new one.
                    if (FtueManager.GetCurrentBehaviour() is WaitingStep and not Sys_DelayTime and var step)
                        isNew = known.met.Add($"{Tutorials.getCurrentFtue()!.id} {Tutorials.getCurrentFtue()!.Behaviours.IndexOf(step)}");
                    if (!isNew)
                        Play(game, dice);
                }
                if (!isNew)
                {
                    ExpectFree(game);
                    known.met.Add(End);
                }
                // The close is handled in the next frame, and the disk is copied after that, so
                // that it holds what the game writes up to its end.
                game.Platform.Input.Add(new(InputKind.Close));
                game.Frame();
                Assert.Empty(game.ErrorLines);
                game.Platform.Data.CopyTo(known.disk);
            });
        Assert.Contains(End, met);
        Assert.Equal(8, met.Count);   // the seven steps that wait for the player, and the end
    }
}
