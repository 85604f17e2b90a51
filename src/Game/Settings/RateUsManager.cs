namespace Pebblewick;

/// <summary>
/// Asks for a rating twice: at one level for stars, and at a later one those who gave five for a review. Nobody else is asked again.
/// </summary>
public static class RateUsManager
{
    const string PopName = "UIRateUs";
    const int AllStars = 5;

    /// <summary>What is still to ask.</summary>
    enum Step { Stars, Review, Nothing }

    static LocalUser Player => LocalUser.Current;
    static MergeAppSettingData Settings => MergeAppSettingData.Instance;

    /// <summary>0 when the player closed the question.</summary>
    public static int RateStar { get => DB.GetInt("RateStar"); private set => DB.SetInt("RateStar", value); }

    /// <summary>0 before the answer, 1 until the review, and then 2.</summary>
    public static int RateIndex { get => DB.GetInt("RateIndex"); private set => DB.SetInt("RateIndex", value); }

    /// <summary>1 for who is never asked again.</summary>
    public static int RatedUser { get => DB.GetInt("RatedUser"); private set => DB.SetInt("RatedUser", value); }

    /// <summary>Looks whether the next question is due.</summary>
    public static void DetectPopRateUs()
    {
        if (!ModuleSwitch.Instance.RateUs.IsActive() || RatedUser == 1)
            return;
        switch ((Step)RateIndex)
        {
            case Step.Stars when Player.MergeLevel >= Settings.firstRateUsLevel:
                Ask(static () => Windows.Pop<UIRateUs>());
                break;
            case Step.Review when Player.MergeLevel >= Settings.secondRateUsLevel:
                Ask(CommitRateUsByGPReview);
                break;
        }
    }

    static void Ask(Action action)
    {
        MapPopManager.Add(PopName).SetPriority(MapPopManager.PopPriority.Normal).SetCondition(static () => true).SetPlace(MapPopManager.PopPlace.OnlyMap).SetPop(action);
        MapPopManager.CheckPopWindow();
    }

    public static void Answer(int stars)
    {
        (RateStar, RateIndex) = (stars, (int)Step.Review);
        if (stars < AllStars)
            RatedUser = 1;
        else
            GameApp.Ads?.ExtendInsertAdPlayTime();
    }

    public static void EndAsking() => RatedUser = 1;

    public static void GoToStore()
    {
        EndAsking();
        EndReview();
        Browser.Open(GameApp.Instance?.Project?.rateUs_Url ?? "");
    }

    static void CommitRateUsByGPReview() => GpInAppRate.LaunchReview(static isDone =>
    {
        if (isDone)
            EndReview();
    });

    static void EndReview()
    {
        RateIndex = (int)Step.Nothing;
        ShuShuSDK.Track_RateUs("2");
    }
}
