using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class BoardPlayerTests
{
    /// <summary>Many more are played by <c>dotnet run -c Release --project bench -- play 1000</c>.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Whatever_a_finger_does_nothing_is_lost_and_the_game_goes_on(int seed) => Fresh.Game(seed, static (game, seed) => BoardPlayer.Play(game, seed, steps: 1500));
}
