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
        mergeView.Init();
        mergeView.InitGame();
        BeginTouches();
    }

    /// <summary>Null while no little game was entered.</summary>
    public static LittleMergeLogic? Instance { get; private set; }

    /// <summary>Makes the view of a new board. Games without a picture set another one.</summary>
    public static Func<MergeView> CreateView { get; set; } = static () => new LittleMergeView();

    public LittleGameCtrl GameCtrl { get; }
    public LittleGameTheme Theme => GameCtrl.Theme;

    /// <summary>Lets the board go, wherever the player is.</summary>
    public void UnloadGame(bool showHud)
    {
        if (IsPlaying)
        {
            EndPlay();
            mergeView.HideView(showHud, null);
        }
        EndTouches();
        mergeView.ClearView();
        Instance = null;
    }

    protected override void EndPlay()
    {
        base.EndPlay();
        m_locks.Clear();
        DebugSwitch.Instance.AutoMergeOpen = false;
    }

    /// <summary>For every frame.</summary>
    public void Update()
    {
        if (!IsPlaying)
            return;
        UpdateTimers();
        if (Time.Real - m_startContainerIdleTime > IdlePause)
        {
            m_startContainerIdleTime = Time.Real;
            mergeView.PlayContainerIdleEffect();
        }
        UpdateHold();
        UpdateAutoMerge();
        ShowChanges();
    }

    /// <summary>Opens the offer of this little game that can still be taken, and says whether there was one.</summary>
    public bool PopGift() => GameCtrl.PopGift();
}
