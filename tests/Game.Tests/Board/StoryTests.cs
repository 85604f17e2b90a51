using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>The content of the board as players meet it.</summary>
public class StoryTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void The_story_goes_on_every_day_until_it_is_told(int seed) => Fresh.Game(seed, static (game, seed) =>
    {
        Engine.Dice.Seed(seed);
        var player = new StoryPlayer(game);
        for (int day = 1; day <= 7; day++)
        {
            int served = player.Served;
            player.PlayDay();
            Assert.True(player.Served > served || StoryPlayer.Orders.Count == 0, $"Nothing was served on day {day}.");
        }
        Assert.Empty(StoryPlayer.Orders);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void The_first_energy_brings_orders_and_a_second_producer() => Fresh.Game(static game =>
    {
        var player = new StoryPlayer(game);
        int steps = 0;
        for (; player.Served == 0; steps++)
            Assert.True(player.Step());
        Assert.InRange(steps, 1, 5);
        while (player.Step()) { }
        Assert.InRange(player.Served, 5, 20);
        int producers = TestBoard.Items().Where(static item => MergeDataManager.Instance!.GetContainerConfig(item / 100, item % 100) != null).Select(static item => item / 100).Distinct().Count();
        Assert.InRange(producers, 2, 3);
    });
}
