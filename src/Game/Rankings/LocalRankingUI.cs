using static Pebblewick.AllLocalRankingManager;

namespace Pebblewick;

/// <summary>
/// How a ranking shows itself: what its button opens, and what comes by itself. Where others take part, a notice tells that a level begins;
/// a round with a time waits for the player to say that he is ready.
/// </summary>
public sealed class LocalRankingUI(LocalRankingManager ranking)
{
    /// <summary>Why a level begins: the ranking is new, the last level was won, or others have won it.</summary>
    public enum ENoticeType { Start, LevelUp, Failed }

    const int NoticeOrder = 100, WindowOrder = 500;

    /// <summary>The name of its buttons.</summary>
    public static string EntryOf(EActivityType type) => "ButtonLocalRanking" + type;

    /// <summary>The text that tells what brings points.</summary>
    public string HintKey => $"{ranking.ActivityType}_{(ranking.ActivityType == EActivityType.B2 ? "UI_Desc" : "Tips")}_{(int)(ranking.Skin?.scoreType ?? 0)}";

    /// <summary>The player's points and those of the level, where it is won by them.</summary>
    public string GetMark() => ranking.HasRounds ? "" : $"{ranking.GetSelf()!.score}/{ranking.GetCurrentLevelMaxScore()}";

    /// <summary>Shows on a button what is counted there, and the player's place. A round has no end of points to come nearer to.</summary>
    public void DrawCard(SceneObject card)
    {
        card.Find("Progress")!.SetActive(!ranking.HasRounds);
        if (ranking.HasRounds && card.Find("RoomWithoutBar") is { } room)
            card.Find("Icon")!.Rect.AnchoredPosition = room.Rect.AnchoredPosition;
        card.Find("IconSub")!.Get<Image>()!.SetSprite(ranking.GetSkinImage("pionts"));
        card.Find("RankTxt")!.Get<Label>()!.Text = $"{Math.Max(1, ranking.Place)}";
    }

    bool HasNotice => ranking.UserCount > 1;

    /// <summary>A level was won and the next one waits. Meanwhile the player may have begun it, or another ranking may run.</summary>
    bool IsLevelNew => ranking.GetCurrentLevel() > 0 && !ranking.IsUserWinAll() && !(ranking.HasRounds && ranking.HasConfirmStart);

    /// <summary>The player looks at where all stand.</summary>
    public bool IsOpen => Windows.CanOpen && Windows.CurrentPop is LocalRankingPage page && page.Ranking == ranking;

    public void ShowUI()
    {
        switch (ranking.ActivityType)
        {
            case EActivityType.A1: Windows.Pop<UILocalRankingA1>(); break;
            case EActivityType.A2: Windows.Pop<UILocalRankingA2>(); break;
            case EActivityType.B1: Windows.Pop<UILocalRankingB1>(); break;
            case EActivityType.B2: Windows.Pop<UILocalRankingB2>(); break;
            case EActivityType.B3: Windows.Pop<UILocalRankingB3>(); break;
        }
    }

    public void ShowUIHelp() => Windows.Show<UILocalRankingHelp>(window => window.Ranking = ranking);

    public void ClickHUD()
    {
        if (ranking.IsUserWinAll())
            return;
        if (ranking.HasConfirmStart)
            ShowUI();
        else
            ShowNotice(ranking.GetCurrentLevel() == 0 ? ENoticeType.Start : ENoticeType.LevelUp);
    }

    /// <summary>Tells that it has begun. Who isn't ready is asked again at the next start.</summary>
    public void DoStartPopUp()
    {
        if (HasNotice)
            Queue("Start", NoticeOrder, () => !ranking.CurrentData.hasPopUpStart, () => ShowNotice(ENoticeType.Start));
        else
            Queue("Start", WindowOrder, () => !ranking.CurrentData.hasPopUpStart, ShowUI);
    }

    /// <summary>Opens the ranking as soon as the player has nothing else before him; where a notice tells of new levels, only for a result.</summary>
    public void DoAutoPopUI() => Queue("", WindowOrder, () => !HasNotice || ranking.IsUserWin() || ranking.IsRoundTimeout, ShowUI);

    /// <summary>Opens the ranking when the window that has taken the place of its notice is closed.</summary>
    public void ShowUILater() => Queue("Later", WindowOrder, static () => true, ShowUI);

    /// <param name="hasWon">Whether the last level has brought something. Who was second in a duel isn't told that he was first.</param>
    public void ShowUILevelUp(bool hasWon)
    {
        ENoticeType type = hasWon || ranking.ActivityType != EActivityType.B1 ? ENoticeType.LevelUp : ENoticeType.Failed;
        if (!HasNotice)
            DoAutoPopUI();
        else if (!Windows.CanOpen || Windows.CurrentPop != null)   // something else has come meanwhile
            Queue("LevelUp", NoticeOrder, () => IsLevelNew, () => ShowNotice(type));
        else if (IsLevelNew)
            ShowNotice(type);
    }

    public void ShowUIRobotWin() => ShowNotice(ENoticeType.Failed);

    void ShowNotice(ENoticeType type)
    {
        if (ranking.ActivityType == EActivityType.B1)
            Windows.Pop<UILocalRankingB1_Notice>(window => window.SetType(ranking, type));
        else
            Windows.Pop<UILocalRankingNotice>(window => window.SetType(ranking, type));
    }

    MapPopManager.PopItem Queue(string what, int order, Func<bool> isDue, Action pop) => MapPopManager.Add($"UILocalRanking{ranking.ActivityType}{what}")
        .SetPlace(MapPopManager.PopPlace.AnyWhere)
        .SetPriority(MapPopManager.PopPriority.High)
        .SetOrder(order)
        .SetCondition(() => ranking.IsActive && isDue())
        .SetPop(pop);
}
