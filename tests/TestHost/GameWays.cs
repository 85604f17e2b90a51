using System.Numerics;
using Pebblewick.Engine;

namespace Pebblewick.TestHost;

/// <summary>The ways through the real game that many tests go, as a player would.</summary>
public static class GameWays
{
    /// <summary>In pixels: nobody hits the very middle.</summary>
    static readonly Vector2 s_slip = new(6, -5);

    /// <summary>From the start of the program to the login.</summary>
    /// <param name="learns">With the tutorials, which are in the way of all other tests.</param>
    /// <param name="hasEvents">With the live events, whose windows come by themselves from some levels on.</param>
    /// <param name="hasOffers">With the offers, little games and pets, which open windows by themselves, too.</param>
    public static void Login(this TestGame game, bool learns = false, bool hasEvents = false, bool hasOffers = false)
    {
        game.Host.FramesPerDrawing = TestGame.Unseen;
        game.Host.Scene.Load("Start");
        game.RunUntil(static () => UIWindowManager.Instance?.IsActive<UILogin>() == true);
        LocalUser.Current.CloseFTUE = !learns;
        const int never = 999;
        if (!hasOffers)
        {
            StartGiftSettingData.Instance.openLevel = EnergyGiftSettingData.Instance.openLevel = never;
            PetConfig.Instance.openLevel = never;
            LittleGameSettingData.Instance.configs.Clear();
        }
        if (hasEvents)
            return;
        CardSettingData.Instance.openLevel = JigsawPuzzleSettingData.Instance.openLevel = never;
        LocalRankingSettingData.Instance.rankingSkins.Clear();
        WeekChallengeSettingData.Instance.OpenLevel = BattlePassSettingData.Instance.OpenLevelB = PiggyBankSettingData.Instance.OpenLevel = never;
        RewardCalenderSettingData.Instance.openLevel = InfiniteRewardSettingData.Instance.openLevel = TaskDailyRewardSettingData.Instance.openLevel = never;
    }

    /// <summary>Does what the finger of a tutorial shows.</summary>
    /// <returns>Whether there is one.</returns>
    public static bool DoAsTold(this TestGame game)
    {
        if (!Windows.IsActive<UIFtue>())
            return false;
        UIFtue lesson = Windows.Get<UIFtue>();
        if (lesson.DragPoints is (var from, var to))
            DragAsTold(game, from, to);
        else if (lesson.ClickPoint is { } point)
            game.Tap(point + s_slip);
        else if (FtueManager.GetCurrentBehaviour() is WaitingTap { m_tmpClick: WaitingTap.ClickType.ClickAny })
            game.Tap(new Vector2(10, 10));   // anywhere
        else
            return false;
        return true;
    }

    static void DragAsTold(TestGame game, Vector2 from, Vector2 to)
    {
        if (from != to)
        {
            game.Drag(from, to);
            return;
        }
        game.Press(from);
        game.Seconds(2);
        game.Release(from);
    }

    /// <summary>Whether a village is there and stays. The board may lie over it.</summary>
    public static bool IsVillageReady() => GameApp.Instance is { CurentState: MapState { IsComplete: true }, Flow: GameApp.AppFlow.Normal };

    /// <summary>From the login to the village, when everybody has said his welcome.</summary>
    public static void EnterVillage(this TestGame game)
    {
        game.Tap("UILogin/BtnLogin");
        game.RunUntil(IsVillageReady);
        game.Seconds(1);
        game.RunUntil(() => !game.EndStory() && HudManager.Instance is { IsShowOver: true });
    }

    /// <summary>Looks at the pictures with which a village begins, and lets nobody talk for long.</summary>
    /// <returns>Whether there was a story.</returns>
    public static bool EndStory(this TestGame game)
    {
        string? way = Array.Find(["UIDialog/TextButtonBegin", "UIDialog/m_buttonSkip"], static button => Aim.At(button).Count > 0);
        if (way == null)
            return false;
        game.Tap(way);
        game.Seconds(.5f);
        return true;
    }

    /// <summary>Says yes when the store asks whether it shall be this one today.</summary>
    /// <param name="seconds">0 for a test that counts the frames itself. The answer is heard when the question has gone.</param>
    public static void Agree(this TestGame game, float seconds = 1)
    {
        if (!Windows.IsActive<UIMessageBox>())
            return;
        game.Seconds(1);
        game.Find("UIMessageBox/ButtonRight").Get<Button>()!.Click();
        game.Seconds(seconds);
    }

    /// <summary>Closes the window that came by itself, if there is one.</summary>
    public static void AnswerPop(this TestGame game)
    {
        if (Windows.IsActive<UINewItem>())   // also over a pop that waits for it
            game.Tap(new Vector2(540, 300));
        else if (Windows.CurrentPop is NewContainerWindow producer)
            game.Tap(producer.Name + "/UpBtn");
        else if (Windows.CurrentPop is UILocalRankingA2 { Ranking: { } ranking } && ranking.IsUserWin())
            game.Tap("UILocalRankingA2/BtnClaim");   // it stays until something was chosen
        else if (Windows.CurrentPop != null)
            game.Back();
    }

    /// <summary>Answers all that opens by itself until something has come.</summary>
    public static void AnswerUntil(this TestGame game, Func<bool> done)
    {
        for (int i = 0; i < 200 && !done(); i++)
        {
            game.AnswerPop();
            game.Seconds(1 / Time.Scale);
        }
        if (!done())
            throw new TimeoutException($"Nothing came of it; {Windows.CurrentPop?.Name} is open. Errors: {string.Join('\n', game.ErrorLines)}");
    }

    /// <summary>Goes on with taps until no more windows come by themselves.</summary>
    /// <param name="last">One that stays open.</param>
    /// <returns>Those that came.</returns>
    public static List<string> AnswerAll(this TestGame game, UIWindowManager.UIWindow? last = null)
    {
        const int calm = 6, most = 150;
        List<string> windows = [];
        for (int quiet = 0, all = 0; quiet < calm && all < most; quiet++, all++)
        {
            game.Seconds(1);
            if (Windows.CurrentPop is not { } window || window == last)
                continue;
            quiet = 0;
            if (windows.LastOrDefault() != window.Name)
                windows.Add(window.Name);
            if (Windows.IsActive<UINewItem>())
                game.Tap("UINewItem/Board");
            else
                game.Back();
        }
        return windows;
    }

    /// <summary>How many icons are on their way to a counter.</summary>
    public static int FlyingIcons(this TestGame game)
    {
        Transform icons = game.Find("UIResPanel/ResFlyParent").Transform;
        return Enumerable.Range(0, icons.Count).Count(i => icons[i].Object.ActiveSelf);
    }

    /// <summary>From the start of the program to the board.</summary>
    public static void EnterBoard(this TestGame game)
    {
        game.Login();
        game.EnterVillage();
        game.OpenBoard();
    }

    /// <summary>From the village to the board.</summary>
    public static void OpenBoard(this TestGame game)
    {
        game.Tap("UIHud/m_buttonMerge");
        game.RunUntil(static () => MergeLogic.Instance is { IsPlaying: true });
        game.Seconds(1);
    }
}
