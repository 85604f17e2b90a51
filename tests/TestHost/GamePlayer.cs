using Pebblewick.Engine;

namespace Pebblewick.TestHost;

/// <summary>
/// Plays the whole game by chance, with all its windows, as a restless child would: it taps, drags, presses Escape, pulls at the window and
/// closes or kills it at any moment, while the clock of the machine goes where it likes. It stops at an error line, at a board that shows
/// something else than it holds, at one that takes no merge any more, at counters that stay behind, and when a start finds something else than was saved.
/// </summary>
public sealed partial class GamePlayer
{
    /// <summary>Between them the game is started anew.</summary>
    const int Sessions = 4;

    const int ToldSteps = 12;

    /// <summary>From here on nearly everything is open.</summary>
    const int LateLevel = 8;

    const float Frame = 1 / 30f;

    /// <summary>Seconds after which nothing may be in the way any more, and after which all rewards have landed.</summary>
    const float Patience = 120, LongestFlight = 30;

    const string Stars = "UIResPanel/TextStarCount", Diamonds = "UIResPanel/TextDiamondCount";

    readonly TestGame m_game;
    readonly Random m_dice;
    readonly Queue<string> m_story = [];
    readonly (int Weight, Action Do)[] m_steps;

    GamePlayer(TestGame game, int seed)
    {
        (m_game, m_dice) = (game, new(seed));
        game.Step = Frame;
        game.Host.FramesPerDrawing = TestGame.Unseen;
        Engine.Dice.Seed(seed);
        Action[] steps = [TapCell, TapCell, TapButton, TapTwo, TapAnywhere, Merge, DragCell, DragAnywhere, Serve, PressBack, Resize, Minimize, SetClock, Wait, Jump, Advance];
        m_steps = [.. steps.Select(step => (m_dice.Next(1, 20), step))];   // everybody has other habits
    }

    static MergeLogic? Board => MergeLogic.Instance;

    static TestDevice Device => ((TestPlatform)Host.Current.Platform).Device;

    public static void Play(int seed, int steps)
    {
        Dictionary<string, byte[]> disk = [];
        string[] wealth = [""];
        for (int session = 0; session < Sessions; session++)
            Fresh.Game((seed, session, steps / Sessions, disk, wealth), static (game, play) => Play(game, play.seed, play.session, play.Item3, play.disk, play.wealth));
    }

    /// <param name="wealth">What the player had when the game was saved last.</param>
    static void Play(TestGame game, int seed, int session, int steps, Dictionary<string, byte[]> disk, string[] wealth)
    {
        game.Platform.Data.CopyFrom(disk);
        var player = new GamePlayer(game, seed * Sessions + session);
        game.Platform.Clock.UtcNow += TimeSpan.FromHours(session + (player.m_dice.Next(3) == 0 ? player.m_dice.Next(-60, 500) : 0));
        if (session == 0 && seed % 2 == 0)
            BeginLate(game, LateLevel + seed % 50);
        else
            game.Host.Scene.Load("Opening");
        if (wealth[0].Length > 0)
        {
            game.RunUntil(static () => UIWindowManager.Instance?.IsActive<UILogin>() == true);
            if (Wealth != wealth[0])
                player.Fail($"{wealth[0]} were saved, and {Wealth} found");
        }
        byte[] saved = [];
        game.Platform.Data.Changed = () =>
        {
            if (!LocalUser.Current.Loaded || !game.Platform.Data.Exists("save") || game.Platform.Data.Read("save") is var now && now.AsSpan().SequenceEqual(saved))
                return;
            (saved, wealth[0]) = (now, Wealth);
        };
        for (int i = 0; i < steps; i++)
            player.Step();
        if (session == Sessions - 1 || player.m_dice.Next(2) == 0)
            player.ExpectMerge();
        if (player.m_dice.Next(2) == 0)
            player.Close();
        game.Platform.Data.Changed = null;
        game.Platform.Data.CopyTo(disk);
    }

    /// <summary>As somebody for whom all is open.</summary>
    static void BeginLate(TestGame game, int level)
    {
        DB.SetBool("UpgradeNoFtue", true);
        game.Login(hasEvents: true, hasOffers: true);
        game.EnterVillage();
        LocalUser user = LocalUser.Current;
        user.AddDiamond(5000, "Test");
        user.AddStar(5000, "Test", refresh: true);
        user.AddTileCoin(500, "Test");
        while (user.MergeLevel < level)
            user.AddMergeExp(MergeLevelManager.Instance!.GetLevelExp(user.MergeLevel) - user.MergeExp, "Test", refresh: true);
    }

    static string Wealth
    {
        get
        {
            LocalUser user = LocalUser.Current;
            return $"level {user.MergeLevel}, {user.MergeExp} experience, {user.Diamond} diamonds, {user.Star} stars, {user.TileCoin} coins, "
                + $"{JigsawPuzzleManager.Instance?.GetBlockCount()} pieces, {JigsawPuzzleManager.Instance?.GetHelpCount()} hints";
        }
    }

    void Step()
    {
        if (m_dice.Next(2) == 0 && DoAsTold())
        {
            Check();
            return;
        }
        int left = m_dice.Next(m_steps.Sum(static step => step.Weight));
        Array.Find(m_steps, step => (left -= step.Weight) < 0).Do();
        Run(m_dice.Next(8));
        Check();
    }

    /// <summary>Half of the time it listens to a tutorial.</summary>
    bool DoAsTold()
    {
        if (FtueManager.Instance is not { IsRunning: true })
            return false;
        Tell($"do as tutorial {FtueManager.Instance.getCurrentFtue()!.id} tells at {FtueManager.GetCurrentBehaviour().GetType().Name}");
        return m_game.DoAsTold();
    }

    void Check()
    {
        if (m_game.ErrorLines is [var error, ..])
            Fail(error);
        if (Board != null && BoardAccount.FindMiscount() is { } miscount)
            Fail(miscount);
    }

    void Fail(string what) => throw new InvalidOperationException($"{what}, after: {string.Join("; ", m_story)}.");

    void Tell(string step)
    {
        m_story.Enqueue(step);
        if (m_story.Count > ToldSteps)
            m_story.Dequeue();
    }

    void Run(int frames) => m_game.Frame(frames);

    void Send(InputEvent e) => m_game.Platform.Input.Add(e);

    /// <summary>Puts two equal items on the board, and merges them by finger when no window is in the way.</summary>
    void ExpectMerge()
    {
        Resize(1080, 2400);
        LocalUser.Current.CloseFTUE = true;   // no other tutorial begins
        for (int calm = 0, passed = 0; calm < 3; calm = IsFree() ? calm + 1 : 0, passed++)   // the next window may come by itself
        {
            if (passed > Patience)
                Fail($"the board takes no touch: {Obstacle()}");
            if (!IsFree() && (m_dice.Next(3) == 0 || !DoAsTold()))   // a window may be in the way of what is told
                Leave();
            Run((int)(1 / Frame));
        }
        ExpectPicture();
        if (BoardGrid.Cells.Where(static cell => Board!.GetMergeItem(cell) is null or { IsFree: true }).Take(2).ToArray() is not [var from, var to])
            return;
        foreach (Position cell in (ReadOnlySpan<Position>)[from, to])
        {
            Board!.SetMergeItem(cell, 4, 0);
            Board.mergeView.RefreshItem(cell);
        }
        Drag(from, to, isCalm: true);
        if (Board!.GetMergeItem(to)?.Id != 401)
            Fail($"{from} and {to} did not merge: {Obstacle()}");
        Check();
    }

    static bool IsFree() => GameApp.Instance?.CanControl() == true && Board is { IsPlaying: true } && UIWindowManager.Instance!.IsNoUIWindows();

    static string Obstacle() => $"{GameApp.Instance?.CurentState?.GetType().Name} {GameApp.Instance?.Flow}, windows {string.Join(' ', Windows().Select(static window => window.Name))}, "
        + $"flow {GameApp.Instance?.GlobalFlowManager.IsRunning()}, can save {GameApp.Instance?.CanSaveGame()}";

    /// <summary>Goes on from wherever the player is: closes a window, or starts the game.</summary>
    void Leave()
    {
        if (Aim.At("SkipBtn") is [var story, ..])
            Touch("tap SkipBtn", Aim.PointOf(story));
        else if (Aim.At("UILogin/BtnLogin") is [var login, ..])
            Touch("tap BtnLogin", Aim.PointOf(login));
        else if (Windows() is { Count: > 0 } windows)
        {
            if (m_dice.Next(2) == 0)   // some want an answer
                PressBack();
            Run(5);
            TapButton(windows[m_dice.Next(windows.Count)].transform.Object);
        }
        else if (Aim.At("UIHud/m_buttonMerge") is [var merge, ..])
            Touch("tap m_buttonMerge", Aim.PointOf(merge));
        else
            PressBack();   // leaves a little game
    }

    /// <summary>All that are open over the board.</summary>
    static List<UIWindowManager.UIWindow> Windows() => [.. UIWindowManager.Instance?.GetUIWindows().Where(static window => window is { IsHud: false, Activite: true }) ?? []];

    /// <summary>Rewards may be on their way for a while. Then counters show what the player has.</summary>
    void ExpectCounters()
    {
        for (float passed = 0; !AreCounted(); passed += 1)
        {
            if (passed > LongestFlight)
            {
                if (Windows().Count > 0)   // one that still holds them
                    return;
                Fail($"counters show {m_game.TextOf(Stars)} stars of {LocalUser.Current.Star} and {m_game.TextOf(Diamonds)} diamonds of {LocalUser.Current.Diamond}: {Obstacle()}");
            }
            Run((int)(1 / Frame));
        }
    }

    /// <summary>Also where there are no counters.</summary>
    bool AreCounted() => !GameWays.IsVillageReady() || Aim.At(Stars).Count == 0
        || m_game.TextOf(Stars) == $"{LocalUser.Current.Star}" && m_game.TextOf(Diamonds) == $"{LocalUser.Current.Diamond}";

    /// <summary>Closes the window, perhaps with an item in the hand, and looks into the save.</summary>
    void Close()
    {
        if (m_dice.Next(2) == 0 && AnyCell() is { } cell)
        {
            Send(new(InputKind.FingerDown, Position: BoardHand.Over(cell.x, cell.y)));
            Run(1);
            Send(new(InputKind.FingerMove, Position: AnyPoint()));
            Run(1);
        }
        Send(new(InputKind.Close));
        Run(1);
        // A tutorial that is broken off begins anew, with the board as it was then.
        if (GameApp.Instance is { Flow: GameApp.AppFlow.Normal, CurentState: MapState { IsComplete: true } } && FtueManager.Instance is { IsRunning: false })
            ExpectSave();
    }

    void ExpectSave()
    {
        UserMergeData stored = SafeFile.Read(m_game.Platform.Data, "save", static bytes =>
            GameSerialization.FromEngineJson<UserMergeData>(DB.ReadFromRaw(bytes, UserMergeData.TAG, ""))!)!;
        foreach (Position cell in BoardGrid.Cells)
        {
            if (stored[cell]?.ToString() != Board!.GetMergeItem(cell)?.ToString())
                Fail($"{cell} holds {Board.GetMergeItem(cell)} and was saved as {stored[cell]}");
        }
    }
}
