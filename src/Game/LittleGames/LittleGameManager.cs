using static Pebblewick.CountDownManager.CountDownType;

namespace Pebblewick;

/// <summary>
/// The little games that come and go: which one has its turn, from its opening to its settlement. One that has begun runs to its end, whatever
/// the table says meanwhile.
/// </summary>
public sealed class LittleGameManager
{
    /// <summary>The windows of all games. Each brings its own pictures besides.</summary>
    public const string Bundle = "ui/ui_littlegame";

    const string KEY_ACTIVE_GAME = "ActiveLittleGame", MissedDayKey = "LittleGameMissedDay", Retry = "TryCreateGameCtrl";

    /// <summary>So many hearts are many. With fewer a visit isn't worth while.</summary>
    const int ManyHearts = 11;

    /// <summary>Seconds until pictures that could not be had are asked for again.</summary>
    const float RetrySeconds = 60;

    /// <summary>The game that was settled, until its windows are gone.</summary>
    LittleGameCtrl? m_settled;

    bool m_isCreating;

    public LittleGameManager()
    {
        Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：LittleGameManager");
        TryCreateGameCtrl();
    }

    public static LittleGameManager? Instance { get; private set; }

    /// <summary>Null while there is none, or while its pictures are on their way.</summary>
    public LittleGameCtrl? GameCtrl { get; private set; }

    public bool IsActive => GameCtrl != null;

    /// <summary>Whether the player can go there.</summary>
    public static bool IsOpenAble() => Instance is { IsActive: true } && GameBundleManager.HasLoaded(Bundle);

    /// <summary>The name of the one that has begun and is not settled yet.</summary>
    static string ActiveGame { get => DB.GetString(KEY_ACTIVE_GAME); set => DB.SetString(KEY_ACTIVE_GAME, value); }

    static LittleGameSettingData Table => LittleGameSettingData.Instance;

    /// <summary>Begins the game whose turn it is, if there is none.</summary>
    public void TryCreateGameCtrl() => CreateGameCtrl().Forget(nameof(LittleGameManager));

    /// <summary>The game whose turn it is, and how long it still runs.</summary>
    public static (LittleGameConfig? Config, TimeSpan Left) GetActiveConfig()
    {
        DateTime now = GameApp.CalendarTime;
        (LittleGameConfig? config, TimeSpan left) = GetActiveConfig(Table, LocalUser.Current.MergeLevel, now);
        return (config, GameApp.TimeUntil(now + left));
    }

    public static (LittleGameConfig? Config, TimeSpan Left) GetActiveConfig(LittleGameSettingData table, int mergeLevel, DateTime now)
    {
        List<LittleGameConfig> games = table.configs.FindAll(game => game.active && game.openLevel <= mergeLevel);
        int cycle = games.Sum(static game => game.duration + game.interval);
        if (cycle == 0)
            return default;
        double hours = (now - new DateTime(table.startYear, table.startMonth, table.startDay)).TotalHours;
        if (hours < 0)
            return default;
        double at = hours % cycle;
        foreach (LittleGameConfig game in games)
        {
            if (at < game.duration)
                return (game, TimeSpan.FromHours(game.duration - at));
            at -= game.duration + game.interval;
            if (at < 0)
                return default;
        }
        return default;
    }

    public static LittleGameCtrl GetGameCtrl(LittleGameConfig config) => config switch
    {
        LittleGameConfig_MergeChain chain => new LittleGameCtrl_MergeChain(chain),
        LittleGameConfig_CollectItem things => new LittleGameCtrl_CollectItem(things),
        LittleGameConfig_Ball ball => new LittleGameCtrl_Ball(ball),
        _ => throw new ArgumentException($"{config.name} is played in no way that there is."),
    };

    /// <summary>There is a game with hearts enough for a visit.</summary>
    public static bool HasManyHearts() => IsOpenAble() && Instance!.GameCtrl is { IsOver: false, Heart.HeartCount: >= ManyHearts };

    /// <summary>Leads from the board of the map to the one of the game. Its time may end on the way, and then the player stays on the map.</summary>
    public static void GoThere()
    {
        if (Instance?.GameCtrl is not { } game)
            return;
        MergeLogic.Instance!.HideMergeArea(showHud: false, () =>
        {
            game.EnterGame();
            if (GameScreens.Current == GameScreen.Map)
                HudManager.Instance?.Show(null);
        });
    }

    public void Update() => GameCtrl?.Heart.Update();

    public void SaveUserData() => GameCtrl?.SaveArchive();

    /// <summary>A game that is still on its way hears of the day when it is there.</summary>
    public void PerDayLogic()
    {
        if (GameCtrl == null)
            DB.SetBool(MissedDayKey, true);
        else
            GameCtrl.PerDayLogic();
    }

    /// <summary>Pays what is left of the game and ends it. The next one may begin at once.</summary>
    public void Settlement(List<MergeReward> rewards)
    {
        if (GameCtrl is not { } game)
            return;
        game.Settlement(rewards);
        ActiveGame = "";
        (GameCtrl, m_settled) = (null, game);
        HudManager.Instance?.RefreshData();
        GameApp.Instance!.SaveGame(syncToCloud: true);   // neither the rewards nor that they were paid can be lost alone
        TryCreateGameCtrl();
    }

    async Task CreateGameCtrl()
    {
        await Wait.Frame();   // a countdown that is started again while it ends would be gone
        if (m_isCreating || IsActive || !ModuleSwitch.Instance.LittleGame.IsActive())
            return;
        m_isCreating = true;
        try
        {
            await LetSettledGo();
            while (FindGame().Config is { } config)
            {
                bool hasCome = await MapState.OpenBundle(config.theme.GetBundleName());
                (LittleGameConfig? now, TimeSpan? left) = FindGame();
                if (now != config)
                    continue;   // its turn has ended on the way
                if (!hasCome)
                {
                    await Wait.Seconds(RetrySeconds);
                    continue;
                }
                Install(config, left);
                return;
            }
        }
        finally
        {
            m_isCreating = false;
        }
        WaitForNextDay();
    }

    /// <summary>The game that is to be played. One that has begun goes before the one whose turn it is; how long it runs it knows itself.</summary>
    static (LittleGameConfig? Config, TimeSpan? Left) FindGame()
    {
        if (ActiveGame.Length > 0 && Table.GetConfig(ActiveGame) is { } begun)
            return (begun, null);
        ActiveGame = "";
        (LittleGameConfig? config, TimeSpan left) = GetActiveConfig();
        return config == null || LittleGameCtrl.IsSettled(config, left) ? default : (config, left);
    }

    void Install(LittleGameConfig config, TimeSpan? left)
    {
        GameCtrl = GetGameCtrl(config);
        ActiveGame = config.name;
        GameCtrl.RefreshCountDown(left);
        if (DB.GetBool(MissedDayKey))
        {
            DB.SetBool(MissedDayKey, false);
            GameCtrl.PerDayLogic();
        }
        MessageCenter.SendMessage(MessageName.ON_LITTLE_CTRL_CHANGE);
        HudManager.Instance?.RefreshData();
    }

    /// <summary>Unloads the game that was settled, when its windows are no longer seen.</summary>
    async Task LetSettledGo()
    {
        if (m_settled is not { } game)
            return;
        await Wait.Until(static () => !LittleGameWindow.IsAnySeen());
        m_settled = null;
        game.UnloadBundle();
    }

    void WaitForNextDay()
    {
        CountDownManager.Instance!.StartCountDown(Retry, GameApp.DayLeft.TotalSeconds, Local);
        CountDownManager.Instance.OnComplete(Retry, Local, TryCreateGameCtrl);
    }
}
