using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class GamePlayerTests
{
    /// <summary>Many more are played by <c>dotnet run -c Release --project bench -- windows 100</c>.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Whatever_is_tapped_or_closed_and_when_the_board_takes_the_next_merge(int seed) => GamePlayer.Play(seed, steps: 400);
}
