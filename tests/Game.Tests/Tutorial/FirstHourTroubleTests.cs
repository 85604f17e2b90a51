/*
 * Disturbs the first hour at every step and checks that it can still be played to its end. One
 * test leaves the disturbance to Follow, while the other opens a message box whenever the current
 * step changes, answers it and then goes on with the lesson. Both finish with the story over and
 * the player free.
 */
using System.Numerics;
using Pebblewick.TestHost;
using static Pebblewick.Tests.Tutorial.Pupil;

namespace Pebblewick.Tests.Tutorial;

/// <summary>What happens to people in their first hour.</summary>
public class FirstHourTroubleTests
{
    [Theory]
    [InlineData(Trouble.Resized)]
    [InlineData(Trouble.Minimised)]
    [InlineData(Trouble.LeftForADay)]
    [InlineData(Trouble.EscapePressed)]
    public void Trouble_at_each_step_does_not_end_the_first_hour(Trouble trouble) => Fresh.Game((int)trouble, static (game, trouble) =>
    {
        EnterMap(game);
        Follow(game, (Trouble)trouble, static () => IsOver);
        ExpectFree(game);
    });

    /// <summary>Such as that of a full disk.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_message_can_be_answered_at_each_step(bool byKey) => Fresh.Game(byKey, static (game, byKey) =>
    {
        EnterMap(game);
        UIMessageBox message = Windows.Get<UIMessageBox>();
        FtueManager.IFtueBehaviour? last = null;
        for (int i = 0; i < 200 && !IsOver; i++)
        {
            // The pattern also matches null, so a message comes up in the gap after a lesson too,
            // but not before the first step, when last is null as well.
            if (FtueManager.GetCurrentBehaviour() is var step && step != last)
            {
                last = step;
                message.SetLeftButton(null).SetRightButton(null).ShowMessage();
                game.Seconds(1);
                // The answer must reach the message although a lesson may hold the input at that
                // moment, be it by the back key or by a tap on the button.
                if (byKey)
                    game.Back();
                else
                    game.Tap("UIMessageBox/ButtonRight");
                game.Seconds(.5f);
                Assert.False(message.Activite, $"It stays at {step.DumpLogic()}.");
            }
            // Tries one thing per round: ending the story, then doing what the lesson shows, and a
            // tap in the corner only if neither applied.
            if (!game.EndStory() && !game.DoAsTold())
                game.Tap(new Vector2(10, 10));
            game.Seconds(.5f);
        }
        Assert.True(IsOver);
        ExpectFree(game);
    });
}
