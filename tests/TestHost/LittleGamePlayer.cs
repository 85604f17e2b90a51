namespace Pebblewick.TestHost;

/// <summary>Goes to the board of a little game, plays there and comes back.</summary>
public static class LittleGamePlayer
{
    /// <summary>Of a game that was entered.</summary>
    public const int HoursLeft = 5;

    static LittleMergeLogic Board => LittleMergeLogic.Instance!;
    static MergeDataManager Catalogue => MergeDataManager.Instance!;

    static bool IsCalm => Board.TakesTouches && !PerformanceManager.HasPerformance();

    /// <summary>All that the player has there, on the board and beside it.</summary>
    public static IEnumerable<int> Items()
    {
        LittleAreaArchive area = LittleGameManager.Instance!.GameCtrl!.AreaArchive;
        return [.. BoardGrid.Cells.Select(cell => area[cell] is { } item ? item.Id * 10 + item.lockLevel : 0).Where(static item => item != 0), .. area.rewardItems];
    }

    /// <summary>From the start of the program to the board of a certain game, as a player comes there.</summary>
    public static void EnterLittleGame(this TestGame game, string name, int mergeLevel = 8)
    {
        game.Login(hasOffers: true);
        LocalUser.Current.MergeLevel = mergeLevel;
        DB.SetString("ActiveLittleGame", name);
        DB.SetString("LittleGameArchive_" + name, $$"""{"endTicks":{{GameApp.WaitTime.AddHours(HoursLeft).Ticks}}}""");
        LittleGameManager.Instance!.TryCreateGameCtrl();
        game.RunUntil(static () => LittleGameManager.Instance.IsActive);
        game.EnterVillage();
        game.AcceptLittleGame();
    }

    /// <summary>From the invitation, which comes by itself, to the board.</summary>
    public static void AcceptLittleGame(this TestGame game)
    {
        game.AnswerUntil(Windows.IsActive<UILittleGameStart>);
        game.Seconds(1);
        game.Tap("UILittleGameStart/m_buttonOk");
        game.RunUntil(static () => LittleMergeLogic.Instance is { IsPlaying: true });
        game.Seconds(2);
    }

    /// <summary>Back to the village.</summary>
    public static void LeaveLittleGame(this TestGame game)
    {
        game.Tap(UIWindowManager.Instance!.GetUIWindows().OfType<LittleGameMenu>().Single().Name + "/m_buttonBack");
        game.Seconds(3);
    }

    /// <summary>Answers what opens by itself, and waits until all shows have ended.</summary>
    public static void LookOn(this TestGame game) => game.AnswerUntil(static () => IsCalm);

    /// <summary>Merges once or makes something, when all that came before is over. Otherwise the producers rest for a minute.</summary>
    public static void PlayLittleGame(this TestGame game)
    {
        game.AnswerUntil(static () => Windows.IsActive<UILittleGameFinish>() || IsCalm);
        if (Act())
            return;
        game.Platform.Clock.Advance(60);
        game.Seconds(1);
    }

    /// <summary>Merges what can be merged, and makes new things when nothing can.</summary>
    /// <returns>False when there is nothing to do but to wait.</returns>
    public static bool Act()
    {
        foreach (Position from in BoardGrid.Cells)
        {
            if (Board.GetMergeItem(from) is not { IsFree: true } item || item.mergeLevel >= Catalogue.GetGroupMaxLevel(item.groupId))
                continue;
            foreach (Position to in BoardGrid.Cells)
            {
                if (to == from || Board.GetMergeItem(to) is not { } other || other.Id != item.Id || other.GetLockType() > UserMergeData.LockType.WeakLock)
                    continue;
                Board.MergeItem(from, to);
                return true;
            }
        }
        foreach (Position cell in BoardGrid.Cells)
        {
            if (Board.GetMergeItem(cell) is { IsFree: true } item
                && (Catalogue.GetCollectConfig(item.groupId, item.mergeLevel) != null ? Board.CollectItem(cell) : Board.ContainerProduce(cell)))
                return true;
        }
        return Board.GameCtrl is LittleGameCtrl_Ball { GoalStep: 0 } ball && ball.OpenBubble();
    }
}
