using Pebblewick.TestHost;

namespace Pebblewick.Tests.LiveOps;

public class InfiniteRewardTests
{
    [Fact]
    public void Without_offers_the_tide_goes_on_for_ads_and_begins_anew() => Fresh.Game(static game =>
    {
        game.Platform.Clock.UtcNow = new(2027, 1, 8, 9, 0, 0, DateTimeKind.Utc);
        StandIns.Mode = StandIns.Answer.Plays;
        LiveMonthTests.Enter(game);
        game.RunUntil(static () => GameApp.Ads is { IsInitialized: true } && GameBundleManager.HasLoaded("ui/ui_infinitereward"));
        InfiniteRewardSettingData table = InfiniteRewardSettingData.Instance;
        table.purchaseConfigs.Clear();
        table.configs.AddRange(Enumerable.Range(1, 4).Select(static count =>
            new InfiniteRewardSettingData.InfiniteReward { rewards = [new() { type = MergeReward.RewardType.Diamond, count = count }] }));
        Assert.Equal([false, false, true, false, false, false, true], Enumerable.Range(0, 7).Select(static i => InfiniteRewardManager.GetInfiniteRewardItem(i).IsForAd));

        int diamonds = LocalUser.Current.Diamond;
        Windows.Pop<UIInfiniteReward>();
        game.Seconds(1);
        foreach ((string button, int got) in new[] { ("GetButton", 1), ("GetButton", 3), ("AdsButton", 3) })
        {
            game.Tap($"UIInfiniteReward/Reward0/{button}");
            if (button == "GetButton")
                OpenCrate(game);
            Assert.Equal(got, LocalUser.Current.Diamond - diamonds);
        }
        game.Seconds(6);
        game.Tap("UIMockADS/CancelBtn");
        OpenCrate(game);
        Assert.Equal((6, 3), (LocalUser.Current.Diamond - diamonds, InfiniteRewardManager.GotRewardCount));
        Assert.Empty(game.ErrorLines);
    });

    static void OpenCrate(TestGame game)
    {
        game.RunUntil(static () => Windows.IsActive<UINewItem>());
        for (; Windows.IsActive<UINewItem>(); game.Seconds(1))
            game.Tap("UINewItem/Board");
        game.Seconds(2);
    }
}
