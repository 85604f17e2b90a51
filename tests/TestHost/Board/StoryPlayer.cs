using Pebblewick.Engine;

namespace Pebblewick.TestHost;

/// <summary>Plays the real content as a person would, with the real clock: serves orders, merges what goes together, and makes what is asked for.</summary>
public sealed partial class StoryPlayer
{
    /// <summary>He wants something of a producer, and has no energy for it: one of the <see cref="Firsts"/>.</summary>
    public const string NoEnergy = "no energy";

    /// <summary>Moves from one look at the orders to the next.</summary>
    const int LookPause = 20;

    readonly TestGame m_game;
    readonly PlayerKind m_kind;
    readonly Random m_dice;
    int m_moves;

    /// <summary>Plays in the game that runs, or else starts one that is only the board with its tables.</summary>
    public StoryPlayer(TestGame game, PlayerKind kind, int seed)
    {
        (m_game, m_kind, m_dice) = (game, kind, new(seed));
        Engine.Dice.Seed(seed);
        if (IsInVillage)
            Settle();
        else
            StartBoard();
        AutoTaskManager.BuildingWaitsForMaterials = WaitsForMaterials;   // the map doesn't see what is built here
    }

    void StartBoard()
    {
        foreach (string bundle in (ReadOnlySpan<string>)["resources", "bundles/" + StartState.GameDatas])
            AssetBundle.Open(bundle, new(bundle, m_game.Platform.Package.Read(bundle)));
        m_game.RunUntil(GameSettingLoader.LoadSettingData());
        var countdowns = new CountDownManager();
        countdowns.Load();
        countdowns.StartWork();
        User.LoadUserDatas();
        _ = new GameRewardManager();
        _ = new MergeDataManager();
        _ = new MergeLevelManager();
        _ = new ItemValueManager();
        HeartManager.LoadHeart();
        _ = new MaterialItemManager();
        _ = new ItemBagManager();
        _ = new ProduceManager();
        MergeView.Create = static () => new RecordingMergeView();
        var board = new MergeLogic();
        _ = new ChainManager();
        _ = new MergeTaskManager();
        StartEvents();
        board.ShowMergeArea();
        OpenMap(GameMapSettingData.Instance.activeMaps[0]);
    }

    public static List<MergeTask.TaskItem> Orders => MergeTaskManager.Instance!.currentTasks;

    /// <summary>What happened for the first time, and after how many seconds of play.</summary>
    public List<(float Seconds, string What)> Firsts { get; } = [];

    public PlayedDay Day { get; private set; } = new() { Number = 1 };

    /// <summary>Seconds of play so far.</summary>
    public float Played { get; private set; }

    static MergeLogic Board => MergeLogic.Instance!;
    static MergeDataManager Catalogue => MergeDataManager.Instance!;
    static LocalUser User => LocalUser.Current;
    public static IEnumerable<MergeTask.TaskItem> OpenOrders => Orders.Where(static order => !MergeTaskManager.IsLocked(order));
    static int LockedCells => BoardGrid.Cells.Count(static cell => Board.GetMergeItem(cell) is { IsFree: false });
    static int KnownItems => Board.userMergeData.mergedInfos.Values.Count(static state => state > 1);

    /// <summary>Plays all sessions of the next day.</summary>
    public PlayedDay PlayDay()
    {
        if (Day.Seconds > 0)
        {
            float night = (24 - (m_kind.Sessions - 1) * m_kind.HoursBetween) * 3600 - Day.Seconds;
            Day = new() { Number = Day.Number + 1 };
            Pass(night);
        }
        (int stars, int locked, int known) = (User.Star + m_spent, LockedCells, KnownItems);
        for (int session = 0; session < m_kind.Sessions; session++)
        {
            if (session > 0)
                Pass(m_kind.HoursBetween * 3600);
            GoToBoard();
            TakeGifts();
            PlaySession();
            TakeGifts();
            GoToVillage();
        }
        CountSteps();
        (Day.Level, Day.Stars, Day.OpenedCells, Day.NewItems) = (User.MergeLevel, User.Star + m_spent - stars, locked - LockedCells, KnownItems - known);
        return Day;
    }

    /// <summary>Plays until there is nothing left to do.</summary>
    public void PlaySession()
    {
        float end = Played + m_kind.Minutes * 60;
        if (m_kind.PrefersTiles)
            PlayTiles(end);
        for (float begun = -1; begun < Played && Played < end;)
        {
            begun = Played;
            while (Played < end && Move()) { }
            if (IsInVillage)
                PassTime(end);   // which may bring energy
        }
        Build();
        RiseToNextZone();
        if (HeartManager.heartCount > 0 && Played < end)
            Day.DrySessions++;
    }

    /// <summary>Does the next thing; false when the player has to wait.</summary>
    public bool Move()
    {
        int level = User.MergeLevel;
        ProducerAccount producers = ProducerAccount.Take();
        if (!Act())
            return false;
        if (producers.LostUntil(ProducerAccount.Take()).ToArray() is [var lost, ..])
            throw new InvalidOperationException($"The player can't make a producer of group {lost} any more.");
        Spend(m_kind.Pace);
        for (; level < User.MergeLevel; level++)
            Firsts.Add((Played, $"level {level + 1}"));
        if (m_moves++ % LookPause == 0)
        {
            Day.CountInReach(OpenOrders.Count(IsInReach));
            Build();
            if (m_kind.Takes == PlayerKind.Offers.All)
                TakeGifts();   // as soon as it is there
        }
        return true;
    }

    void Spend(float seconds)
    {
        m_windows.Clear();
        Pass(seconds);
        Played += seconds;
        Day.Seconds += seconds;
    }

    void Pass(float seconds)
    {
        if (seconds <= 0)
            return;
        m_game.Platform.Clock.Advance(seconds);
        m_game.Host.Frame(Math.Min(seconds, 2));
        if (IsInVillage)
        {
            AnswerWindows();
            return;   // the game looks after itself
        }
        CountDownManager.Instance!.Update();
        HeartManager.Update();
        UpdateEvents();
        Board.Update();
        Board.TryUnlockGrid();   // the view does it when it has shown the new level
    }

    void First(string what)
    {
        if (!Firsts.Exists(first => first.What == what))
            Firsts.Add((Played, what));
    }

    /// <summary>Whether producers on the board give all that it asks for.</summary>
    public static bool IsInReach(MergeTask.TaskItem order) => order.collects.TrueForAll(static need =>
        Board.GetAreaItemCount(need.mergeId) > 0 || BoardGrid.Cells.Any(cell => ProducerAt(cell) is { } producer && Gives(producer, need.mergeId / 100)));

    static MergeData.ContainerItem? ProducerAt(Position cell) => ShownAt(cell) is { } item ? Catalogue.GetContainerConfig(item.groupId, item.mergeLevel) : null;

    /// <summary>What a tap uses: a free item, or the one on top of a cart.</summary>
    static MergeItem? ShownAt(Position cell) => Board.GetMergeItem(cell) switch
    {
        { containerBagGroupId: > 0 } cart => Board.userMergeData.GetContainerBag(cart.containerBagGroupId)?.GetItem(),
        { IsFree: true, groupId: > 0 } item => item,
        _ => null,
    };

    static bool Gives(MergeData.ContainerItem producer, int group) => (producer.isAuto ? producer.autoProducts : producer.products).Exists(product => product.mergeId / 100 == group);
}
