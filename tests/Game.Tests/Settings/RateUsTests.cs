using System.Numerics;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Settings;

public class RateUsTests
{
    /// <param name="way">What the player taps; nothing for the back key.</param>
    [Theory]
    [InlineData("starbg3 RateBtn1", 4, 1)]
    [InlineData("starbg4 RateBtn1", 5, 0)]
    [InlineData("RateBtn1 starbg0 RateBtn1", 1, 1)]   // no star is no answer
    [InlineData("CloseBtn1", 0, 1)]
    [InlineData("", 0, 1)]
    public void Whoever_answers_or_closes_the_question_is_not_asked_again(string way, int stars, int never) => Fresh.Game((way, stars, never), static (game, test) =>
    {
        game.Login();
        game.EnterVillage();
        LocalUser.Current.MergeLevel = MergeAppSettingData.Instance.firstRateUsLevel;
        RateUsManager.DetectPopRateUs();
        game.RunUntil(static () => Windows.IsActive<UIRateUs>());
        game.Seconds(4);
        if (test.way.Length == 0)
            game.Back();
        foreach (string button in test.way.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            Assert.True(Windows.IsActive<UIRateUs>());
            game.Tap($"UIRateUs/{button}");
            game.Seconds(.6f);
        }
        game.Seconds(1);
        Assert.False(Windows.IsActive<UIRateUs>());
        Assert.Equal((test.stars, 1, test.never), (RateUsManager.RateStar, RateUsManager.RateIndex, RateUsManager.RatedUser));
        RateUsManager.DetectPopRateUs();
        game.Seconds(3);
        Assert.False(Windows.IsActive<UIRateUs>());
    });

    /// <summary>A player who gave five stars, at the level of the second question.</summary>
    static void AskForReview(TestGame game, string storePage, MergeReward? reward = null)
    {
        game.Login();
        game.EnterVillage();
        MergeAppSettingData.Instance.rateReward = reward;
        GameApp.Instance!.Project!.rateUs_Url = storePage;
        RateUsManager.Answer(5);
        LocalUser.Current.MergeLevel = MergeAppSettingData.Instance.secondRateUsLevel;
        RateUsManager.DetectPopRateUs();
        game.RunUntil(static () => Windows.CurrentPop != null);
        game.Seconds(1);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_gave_all_stars_may_sign_the_guest_book_once(bool signs) => Fresh.Game(signs, static (game, signs) =>
    {
        AskForReview(game, "");
        Assert.Equal(1, RateUsManager.RateIndex);
        if (signs)
        {
            game.Tap("UIGuestBook/ButtonSign");
            game.Seconds(1);
            Assert.Equal(LocalUser.Current.NickName, game.TextOf("UIGuestBook/Signature"));
            game.Seconds(4);
        }
        else
            game.Back();
        game.Seconds(1);
        Assert.Equal((null, 2), (Windows.CurrentPop, RateUsManager.RateIndex));
        RateUsManager.DetectPopRateUs();
        game.Seconds(3);
        Assert.Null(Windows.CurrentPop);
        Assert.Empty(game.ErrorLines);
    });

    [Theory]
    [InlineData("RateBtn2", 0, 1)]
    [InlineData("RateBtn3", 20, 1)]
    [InlineData("CloseBtn2", 0, 0)]
    [InlineData("CloseBtn3", 20, 0)]
    public void A_store_gets_its_reviews_and_the_way_there_is_paid_once(string button, int reward, int pages) => Fresh.Game((button, reward, pages), static (game, test) =>
    {
        AskForReview(game, "https://store.test/pebblewick", test.reward > 0 ? new() { type = MergeReward.RewardType.Diamond, count = test.reward } : null);
        int diamonds = LocalUser.Current.Diamond;
        Vector2 place = game.ScreenPoint($"UIRateUs/{test.button}");
        game.Tap(place);
        game.Tap(place);   // in a hurry
        game.Seconds(1);
        Assert.Equal((test.pages, 1), (game.Platform.Opened.Count, RateUsManager.RatedUser));
        Assert.Equal(test.pages * test.reward, LocalUser.Current.Diamond - diamonds);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_review_that_fails_is_asked_for_again() => Fresh.Game(static game =>
    {
        GpInAppRate.Plugin = static onResult => onResult(false);
        game.Login();
        game.EnterVillage();
        RateUsManager.Answer(5);
        LocalUser.Current.MergeLevel = MergeAppSettingData.Instance.secondRateUsLevel;
        RateUsManager.DetectPopRateUs();
        game.Seconds(3);
        Assert.Equal((1, 0), (RateUsManager.RateIndex, RateUsManager.RatedUser));
    });
}
