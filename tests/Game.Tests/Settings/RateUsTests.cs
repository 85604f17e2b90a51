/*
 * These tests play the rating question from the village and then read what RateUsManager has
 * stored. The first question is due at one merge level and the next step at a later one: a guest
 * book, or a review through the store plugin. RateIndex tells how far a player has come, and
 * RatedUser is 1 once he is not to be asked again at all. DetectPopRateUs has to run after the
 * level is set, because it decides at that moment whether anything opens.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Settings;

public class RateUsTests
{
    /// <param name="way">What the player taps; nothing for the back key, which is no answer.</param>
    [Theory]
    [InlineData("starbg3 RateBtn1", 4, 1)]
    [InlineData("starbg4 RateBtn1", 5, 0)]
    [InlineData("RateBtn1 starbg0 RateBtn1", 1, 1)]   // no star is no answer
    [InlineData("CloseBtn1 CloseBtn1", 0, 1)]   // the first tap only asks whether that is meant
    [InlineData("", 0, 0)]
    public void Whoever_answers_the_question_is_not_asked_again(string way, int stars, int never) => Fresh.Game((way, stars, never), static (game, test) =>
    {
        game.Login();
        game.EnterVillage();
        // The level is set by hand after entering the village, and the question is then triggered
        // by hand as well, so the test needs no play to reach it.
        LocalUser.Current.MergeLevel = MergeAppSettingData.Instance.firstRateUsLevel;
        RateUsManager.DetectPopRateUs();
        game.RunUntil(static () => Windows.IsActive<UIRateUs>());
        Assert.NotNull(SceneObject.FindActive("Star4"));
        game.Seconds(4);
        if (test.way.Length == 0)
            game.Back();
        foreach (string button in test.way.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            // Checked before each tap, so in the rows with several taps the window must survive
            // the first one: RateBtn1 without a star, or the first CloseBtn1.
            Assert.True(Windows.IsActive<UIRateUs>());
            game.Tap($"UIRateUs/{button}");
            game.Seconds(.6f);
        }
        game.Seconds(1);
        Assert.False(Windows.IsActive<UIRateUs>());
        bool isAnswered = test.way.Length > 0;
        // The stars count from zero, so starbg3 gives 4 and starbg0 gives 1. An answer moves the
        // index to 1. RatedUser stays 0 for five stars, because that player still has the second
        // step ahead; four stars or a confirmed close set it to 1.
        Assert.Equal((test.stars, isAnswered ? 1 : 0, test.never), (RateUsManager.RateStar, RateUsManager.RateIndex, RateUsManager.RatedUser));
        RateUsManager.DetectPopRateUs();
        game.Seconds(3);
        // The level has not changed since the first question, so only the stored answer can keep
        // the window away. After the back key nothing was stored, and it opens again.
        Assert.Equal(!isAnswered, Windows.IsActive<UIRateUs>());
    });

    /// <summary>A player who gave five stars, at the level of the second question.</summary>
    static void AskForReview(TestGame game)
    {
        game.Login();
        game.EnterVillage();
        // Answer stores the five stars without the window, which takes the index to 1. It has to
        // come before the second detection, which goes on from that index.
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
        AskForReview(game);
        Assert.Equal(1, RateUsManager.RateIndex);
        if (signs)
        {
            game.Tap("UIGuestBook/ButtonSign");
            game.Seconds(1);
            Assert.Equal(LocalUser.Current.NickName, game.TextOf("UIGuestBook/Signature"));
            // Nothing is tapped after signing, so the book has to close by itself within this
            // time.
            game.Seconds(4);
        }
        else
            game.Back();
        game.Seconds(1);
        // Leaving by the back key uses up the step just as signing does: the index goes from 1 to
        // 2 either way, and the detection below finds nothing more to open.
        Assert.Equal((null, 2), (Windows.CurrentPop, RateUsManager.RateIndex));
        RateUsManager.DetectPopRateUs();
        game.Seconds(3);
        Assert.Null(Windows.CurrentPop);
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>Also where the store has a page of the game: the review comes over the game, and nobody has to leave it.</summary>
    [Fact]
    public void A_store_gets_its_review_without_a_further_question() => Fresh.Game(static game =>
    {
        int reviews = 0;
        // The plugin stands for the store's own review. It counts its calls and reports success at
        // once.
        GpInAppRate.Plugin = onResult =>
        {
            reviews++;
            onResult(true);
        };
        game.Login();
        game.EnterVillage();
        GameApp.Instance!.Project!.rateUs_Url = "https://store.test/pebblewick";
        RateUsManager.Answer(5);
        LocalUser.Current.MergeLevel = MergeAppSettingData.Instance.secondRateUsLevel;
        // The second round must not reach the plugin again, hence one review after two detections.
        for (int i = 0; i < 2; i++)
        {
            RateUsManager.DetectPopRateUs();
            game.Seconds(3);
        }
        Assert.Equal((1, 2, null), (reviews, RateUsManager.RateIndex, Windows.CurrentPop));
        // The project has a store page here, so an empty list shows that the plugin was used in
        // place of the page.
        Assert.Empty(game.Platform.Opened);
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
        // A success would have taken the index to 2. After a failure it stays at 1 and RatedUser
        // at 0, which is the state from which the second step is due.
        Assert.Equal((1, 0), (RateUsManager.RateIndex, RateUsManager.RatedUser));
    });
}
