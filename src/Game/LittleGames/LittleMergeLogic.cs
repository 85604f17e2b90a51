namespace Pebblewick;

/// <summary>
/// The board of a little game: its rules, one file for each concern. It draws nothing, and changes the saved board of the game. What the mode
/// makes of it is told to its controller. Without orders, baskets and special items it is much smaller than the board of the map.
/// </summary>
public sealed partial class LittleMergeLogic : MergeBoard
{
    /// <summary>Seconds from one stir of the producers to the next.</summary>
    const float IdlePause = 4.6f;

    double m_startContainerIdleTime;

    public LittleMergeLogic(LittleGameCtrl gameCtrl) : base(CreateView())
    {
        Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：SubGameLogic");
        GameCtrl = gameCtrl;
        Open();
    }

    /// <summary>Null while no little game was entered.</summary>
    public static LittleMergeLogic? Instance { get; private set; }

    /// <summary>Makes the view of a new board. Games without a picture set another one.</summary>
    public static Func<MergeView> CreateView { get; set; } = static () => new LittleMergeView();

    public LittleGameCtrl GameCtrl { get; }
    public LittleGameTheme Theme => GameCtrl.Theme;

    void Open()
    {
        ChangeFlow(GameFlow.Playing);
        mergeView.Init();
        mergeView.InitGame();
        BeginTouches();
    }

    /// <summary>Lets the board go, wherever the player is.</summary>
    public void UnloadGame(bool showHud)
    {
        Close(showHud);
        Instance = null;
    }

    void Close(bool showHud)
    {
        if (IsPlaying)
        {
            EndPlay();
            mergeView.HideView(showHud, null);
        }
        EndTouches();
        mergeView.ClearView();
    }

    /// <summary>For every frame.</summary>
    public void Update()
    {
        if (!IsPlaying)
            return;
        UpdateFlow();
        UpdateHold();
        UpdateAutoMerge();
        ShowChanges();
    }

    void UpdatePlay()
    {
        UpdateTimers();
        if (Time.Real - m_startContainerIdleTime > IdlePause)
        {
            m_startContainerIdleTime = Time.Real;
            if (!PlayingBoosterEffect)
                mergeView.PlayContainerIdleEffect();
        }
    }

    /// <summary>Opens the offer of this little game that can still be taken, and says whether there was one.</summary>
    /// <param name="popSub">Comes back to the window that is open now.</param>
    public bool PopGift(bool popSub) => GameCtrl.PopGift(popSub);
}
