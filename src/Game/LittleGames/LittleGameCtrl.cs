using static Pebblewick.CountDownManager.CountDownType;

namespace Pebblewick;

/// <summary>
/// The little game that runs: its board, its hearts and its time. How it is played is for each mode. It goes on while the game is closed, and
/// when its time is over it waits for the player to settle it.
/// </summary>
public abstract partial class LittleGameCtrl
{
    const string Tag = nameof(LittleGameManager);

    readonly string m_countdown, m_areaKey;

    protected LittleGameCtrl(LittleGameConfig config)
    {
        Config = config;
        (m_countdown, m_areaKey) = ("LittleGameCountDown" + Name, "LittleGameArea_" + Name);
        AreaArchive = ArchiveLoader.Load(m_areaKey, LoadAreaConfig);
        CheckAreaArchive();
        LittleGameSettingData table = LittleGameSettingData.Instance;
        EnergyGift = new(this, "LittleGameEnergyGift", table.energyGiftCode, table.energyBuyRewards, table.energyFreeRewards,
            free => ref free ? ref Archive.claimFreeEnergyGift : ref Archive.buyEnergyGift);
        Heart = config.heartType == LittleGameConfig.HeartType.Global ? new LittleGameHeart_Global() : new LittleGameHeart_Local(config);
    }

    /// <summary>Something that one can collect in the game.</summary>
    public readonly record struct Collectable(int ItemId, bool IsCollected)
    {
        /// <summary>The picture behind it.</summary>
        public string Ground { get; init; } = "cell";

        /// <summary>Null where things have none, since each follows from the one before.</summary>
        public int? Stars { get; init; }
    }

    public string Name => Config.name;
    public LittleGameConfig Config { get; }
    public LittleGameTheme Theme => Config.theme;
    public LittleAreaArchive AreaArchive { get; private set; }
    public LittleGameHeart Heart { get; }

    /// <summary>More hearts.</summary>
    public LittleGameOffer EnergyGift { get; }

    protected abstract LittleGameArchive Archive { get; }

    /// <summary>All that one can collect, in order.</summary>
    public abstract IReadOnlyList<Collectable> GetCollectables();

    static string ArchiveKey(LittleGameConfig config) => "LittleGameArchive_" + config.name;

    /// <summary>When the game ended the last time.</summary>
    static string EndKey(LittleGameConfig config) => "LittleGameEnd_" + config.name;

    /// <summary>Whether a game's turn is the one that was settled last. It still goes on when the calendar has gone back meanwhile.</summary>
    /// <param name="left">How long the turn goes on.</param>
    public static bool IsSettled(LittleGameConfig config, TimeSpan left) =>
        (GameApp.WaitTime + left).Ticks - DB.GetLong(EndKey(config)) < TimeSpan.FromHours(config.duration).Ticks / 2;

    /// <summary>How far the player was; a new record for a new game.</summary>
    protected static T LoadArchive<T>(LittleGameConfig config) where T : LittleGameArchive, new() => ArchiveLoader.Load<T>(ArchiveKey(config));

    /// <summary>The bar above the board. It is made when it is first asked for.</summary>
    protected abstract LittleGameMenu Menu { get; }

    /// <summary>An item has come onto the board, by whatever way. The player hasn't obtained it yet.</summary>
    public virtual void OnAddItem(Position position, MergeItem mergeItem) { }

    /// <summary>Takes what a producer has made, if it is one that catches things.</summary>
    /// <returns>False: it goes on the board.</returns>
    public virtual bool TryCatch(int producerId, int product, Position cell) => false;

    /// <summary>Lets something be thrown onto the board by what stands beside it.</summary>
    /// <returns>From where in the world it comes; null when it comes out of the producer itself.</returns>
    public virtual Vector3? Throw(int producerId) => null;

    /// <summary>A producer has burst into all that it can make.</summary>
    public virtual void OnExplode(Position cell) { }

    /// <summary>Something was collected that counts in this game only.</summary>
    public virtual void OnCollectExp(Position cell, int count) { }

    /// <summary>Opens an offer that can be taken now, and says whether there was one.</summary>
    /// <param name="popSub">Comes back to the window that is open now.</param>
    public virtual bool PopGift(bool popSub)
    {
        if (EnergyGift.CanTake)
            Windows.Pop<UILittleGameEnergyGift>(popSub);
        return EnergyGift.CanTake;
    }

    /// <summary>Flies the picture of an item that came from elsewhere to where it waits.</summary>
    public virtual void OnAddReward(string icon, Vector3 from, Action? onComplete) => onComplete?.Invoke();

    /// <summary>Flies the picture of an item from where it waits to its cell.</summary>
    public virtual void OnAddRewardToMergeArea(string itemIcon, Vector3 to, Action onComplete) => onComplete();

    public virtual void ShowLittleGameMenu()
    {
        Windows.Get<UIResPanel>().RefreshAll();
        Windows.Show(Menu);
        Windows.Show<UIMergeItemBarLittleGame>();
    }

    public void HideLittleGameMenu()
    {
        Windows.Get<UIResPanel>().RefreshAll();
        Windows.Hide(Menu);
        Windows.Hide<UIMergeItemBarLittleGame>();
    }

    public void RefreshMenuWindow()
    {
        if (Windows.CanOpen && GameScreens.Current == GameScreen.LittleGame)
            Menu.Refresh();
    }

    /// <summary>Shows something that has counted, as soon as all before it was shown.</summary>
    protected static void Perform(Action<Action> show)
    {
        if (!Windows.CanOpen)
        {
            GameRewardManager.Instance?.Finished();
            return;
        }
        PerformanceManager.PerformanceItem performance = PerformanceManager.AddPerformance(PerformanceManager.PerformanceType.UILittleGameReward);
        performance.SetAction(() => show(performance.Finish));
    }

    public void PopGetHeartWindow() => Windows.Pop<UIGetMoreHeartLittleGame>();

    public void SaveArchive()
    {
        ArchiveLoader.Save(m_areaKey, AreaArchive);
        ArchiveLoader.Save(ArchiveKey(Config), Archive);
    }

    /// <summary>Takes up its time, or begins it.</summary>
    /// <param name="left">How long a new game runs; null for one that has begun before.</param>
    public void RefreshCountDown(TimeSpan? left)
    {
        DateTime now = GameApp.WaitTime;
        if (left is { } length)
        {
            Archive.endTicks = (now + length).Ticks;
            ShuShuSDK.Track_LittleGame_Start(Name);
        }
        if (Archive.endTicks <= now.Ticks)
        {
            TryPopSettlementWindow();
            return;
        }
        CountDownManager.Instance!.StartCountDown(m_countdown, new TimeSpan(Archive.endTicks - now.Ticks).TotalSeconds, Local);
        CountDownManager.Instance.OnComplete(m_countdown, Local, TryPopSettlementWindow);
        Heart.LoadHeart();
        MapPopManager.Add("LittleGameStart" + Name).SetCondition(static () => Current?.NeedPopStartWindow() == true).SetPop<UILittleGameStart>();
    }

    public string GetCountdownStr() => CountDownManager.Instance!.GetCountDownStandardStr(m_countdown, Local);

    /// <summary>The game's time is over, and it waits to be settled.</summary>
    public bool IsOver => Archive.endTicks <= GameApp.WaitTime.Ticks;

    public bool NeedPopStartWindow() => !Archive.popupToday && !IsOver;

    /// <summary>
    /// The game to which the player can go now. For windows that open by themselves: one may still wait when its game was settled and the next
    /// of that name has begun.
    /// </summary>
    static LittleGameCtrl? Current => LittleGameManager.IsOpenAble() ? LittleGameManager.Instance!.GameCtrl : null;

    public void SetPopupToday(bool isShown) => Archive.popupToday = isShown;

    public void PerDayLogic()
    {
        Archive.popupToday = false;
        Heart.PerDayLogic();
    }

    void TryPopSettlementWindow()
    {
        MapPopManager.Add("LittleGameSettlement" + Name)
            .SetPriority(MapPopManager.PopPriority.High)
            .SetOrder(100)
            .SetCondition(static () => Current is { IsOver: true })
            .SetPop(static () => Windows.Pop<UILittleGameSettlement>());
        MapPopManager.CheckPopWindow();
    }

    /// <summary>All that there is has been collected. The friends come when the player is free, and the last rewards have landed.</summary>
    public void PopFinishWindow()
    {
        MapPopManager.Add("LittleGameFinish" + Name)
            .SetPriority(MapPopManager.PopPriority.High)
            .SetOrder(100)
            .SetPlace(MapPopManager.PopPlace.AnyWhere)
            .SetCondition(() => LittleGameManager.Instance?.GameCtrl == this && Windows.Find<UIResPanel>() is not { HasFlights: true })
            .SetPop<UILittleGameFinish>();
        MapPopManager.CheckPopWindow();
    }

    /// <summary>Gives the player what he has left, and forgets the rest.</summary>
    public void Settlement(List<MergeReward> rewards)
    {
        if (rewards.Count > 0)
        {
            rewards.ForEach(static reward => reward.Accept("LittleGameSettlement"));
            GameRewardManager.Instance!.Show(UIWindowManager.WindowMode.PopSub);   // another window may have taken the place of the settlement
        }
        if (IsOver)
            DB.SetLong(EndKey(Config), Archive.endTicks);
        DB.DeleteKey(m_areaKey);
        DB.DeleteKey(ArchiveKey(Config));
        AreaArchive = new();
        Heart.Clear();
        ShuShuSDK.Track_LittleGame_Settlement(Name);
    }

    public void EnterGame()
    {
        if (IsOver)
            Windows.Pop<UILittleGameSettlement>();
        else
            (LittleMergeLogic.Instance ?? new(this)).ShowMergeArea();
    }

    public static void ExitGame() => LittleMergeLogic.Instance?.HideMergeArea(showHud: true, null);

    /// <summary>Takes its windows and its board away, and then the pictures.</summary>
    public void UnloadBundle()
    {
        LittleMergeLogic.Instance?.UnloadGame(showHud: true);
        LittleGameWindow.DropThemes();
        GameBundleManager.UnLoad(Theme.GetBundleName());
    }
}
