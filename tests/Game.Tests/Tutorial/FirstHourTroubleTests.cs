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
}
