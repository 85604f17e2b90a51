using Pebblewick.TestHost;

namespace Pebblewick.Tests.Settings;

public class RateUsTests
{
    [Theory]
    [InlineData(4, 4, 1, 1)]
    [InlineData(5, 5, 1, 0)]
    [InlineData(0, 0, 1, 1)]
    public void Whoever_gives_five_stars_is_asked_for_a_review(int stars, int kept, int index, int never) => Fresh.Game((stars, kept, index, never), static (game, test) =>
    {
        game.Login();
        game.EnterVillage();
        Windows.Pop<UIRateUs>();
        game.Seconds(4);
        if (test.stars > 0)
            game.Tap($"UIRateUs/starbg{test.stars - 1}");
        else
            game.Tap("UIRateUs/CloseBtn1");
        game.Seconds(1);
        game.Tap("UIRateUs/RateBtn1");
        game.Seconds(1);
        Assert.False(Windows.IsActive<UIRateUs>());
        Assert.Equal((test.kept, test.index, test.never), (RateUsManager.RateStar, RateUsManager.RateIndex, RateUsManager.RatedUser));
    });
}
