using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>Which little game there is, and how it comes.</summary>
public class LittleGameTurnTests
{
    static LittleGameCtrl Game => LittleGameManager.Instance!.GameCtrl!;

    static readonly DateTime s_first = new(2026, 1, 5);

    [Theory]
    [InlineData(-1, null, 0)]
    [InlineData(0, "First", 72)]
    [InlineData(71, "First", 1)]
    [InlineData(72, null, 0)]
    [InlineData(96, "Second", 48)]
    [InlineData(144, "First", 72)]
    public void Little_games_take_turns(int hour, string? name, int left)
    {
        var table = new LittleGameSettingData
        {
            startYear = 2026, startMonth = 1, startDay = 5,
            configs =
            [
                new LittleGameConfig_MergeChain { name = "First", active = true, duration = 72, interval = 24 },
                new LittleGameConfig_MergeChain { name = "Off", duration = 9 },
                new LittleGameConfig_MergeChain { name = "Late", active = true, openLevel = 9, duration = 9 },
                new LittleGameConfig_MergeChain { name = "Second", active = true, duration = 48 },
            ],
        };
        (LittleGameConfig? config, TimeSpan time) = LittleGameManager.GetActiveConfig(table, 8, s_first.AddHours(hour));
        Assert.Equal((name, TimeSpan.FromHours(left)), (config?.name, time));
    }

    [Theory]
    [InlineData("ui/ui_football")]
    [InlineData("ui/ui_littlegame")]
    public void A_game_whose_pictures_are_damaged_comes_when_they_are_whole_again_with_all_that_the_player_had(string bundle) => Fresh.Game(bundle, static (game, bundle) =>
    {
        const string name = "Football";
        string file = "bundles/" + bundle;
        byte[] whole = game.Platform.Package.Read(file);
        game.Platform.Package.Write(file, [1, 2, 3]);
        game.Login(hasOffers: true);
        LocalUser.Current.MergeLevel = 8;
        DB.SetString("ActiveLittleGame", name);
        DB.SetInt("LittleGameHeartCount" + name, 130);
        DB.SetString("LittleGameArchive_" + name, $$"""{"endTicks":{{GameApp.WaitTime.AddHours(LittleGamePlayer.HoursLeft).Ticks}},"level":3}""");
        LittleGameManager.Instance!.TryCreateGameCtrl();
        game.EnterVillage();
        for (int i = 0; i < 20; i++)
        {
            game.AnswerPop();
            game.Seconds(1);
        }
        game.Tap("UIMessageBox/ButtonCenter");
        Assert.Empty(Aim.At("UIHud/m_buttonLittleGame"));
        game.Platform.Package.Write(file, whole);
        MapState.TryLoadBundle();   // as for each new level
        game.RunUntil(static () => Aim.At("UIHud/m_buttonLittleGame").Count > 0 || Windows.IsActive<UILittleGameStart>(), 130);
        Assert.Equal((130, "4"), (Game.Heart.HeartCount, ((LittleGameCtrl_Levels)Game).GetLevelStr()));
        game.AcceptLittleGame();
        game.PlayLittleGame();
    });

    [Fact]
    public void A_game_that_arrives_late_hears_of_the_day_and_has_its_full_time() => Fresh.Game(static game =>
    {
        game.Login(hasOffers: true);
        LocalUser.Current.MergeLevel = 8;
        LittleGameManager games = LittleGameManager.Instance!;
        for (int i = 0; i < 3; i++)
            games.TryCreateGameCtrl();
        Assert.False(games.IsActive);
        DB.SetInt("LittleGameHeartAdsTimes" + LittleGameManager.GetActiveConfig().Config!.name, 2);
        games.PerDayLogic();
        game.RunUntil(static () => LittleGameManager.Instance!.IsActive);
        Assert.Equal(ShowResult.AdsNotFill, Game.Heart.GetAdsResult());
        Assert.Equal(LittleGameManager.GetActiveConfig().Config, Game.Config);
        game.EnterVillage();
        game.AnswerUntil(Windows.IsActive<UILittleGameStart>);
    });

    [Fact]
    public void A_game_that_ends_on_a_journey_west_does_not_begin_again_for_the_rest_of_the_day() => Fresh.Game(static game =>
    {
        game.Login(hasOffers: true);
        LocalUser.Current.MergeLevel = 8;
        CountDownManager.Instance!.StartWork();
        LittleGameManager games = LittleGameManager.Instance!;
        games.TryCreateGameCtrl();
        game.RunUntil(() => games.IsActive);
        (LittleGameConfig? first, TimeSpan left) = LittleGameManager.GetActiveConfig();
        game.Platform.Clock.Advance((float)left.TotalSeconds - 600);
        game.Platform.Clock.Zone -= TimeSpan.FromHours(9);
        game.Platform.Clock.Advance(1200);
        game.Seconds(1);
        Assert.Equal((first, true), (LittleGameManager.GetActiveConfig().Config, Game.IsOver));
        games.Settlement([]);
        game.Seconds(10);
        Assert.False(games.IsActive);
        for (int hour = 0; hour < 40 && !games.IsActive; hour++)
        {
            game.Platform.Clock.Advance(3600);
            game.Seconds(2);
        }
        Assert.NotEqual(first, Game.Config);
    });
}
