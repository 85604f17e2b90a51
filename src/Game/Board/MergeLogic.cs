namespace Pebblewick;

/// <summary>
/// The board of the map: its rules, one file for each concern. It draws nothing; whatever changes is told to the view. It lives from one
/// map to the next. Where a rule picks one of equal cells, the earlier one in <see cref="BoardGrid.Cells"/> wins.
/// </summary>
public sealed partial class MergeLogic : MergeBoard
{
    const string Tag = "MergeLogic";

    /// <summary>Seconds from one look at the timers to the next.</summary>
    const float TimerPause = .9f;

    /// <summary>Seconds from one stir of the producers to the next.</summary>
    const float IdlePause = 4.6f;

    public UserMergeData userMergeData;

    float m_secondUpdateTime;
    double m_startContainerIdleTime;

    public MergeLogic() : base(MergeView.Create())
    {
        Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：MergeLogic");
        userMergeData = UserMergeData.LoadUserData();
        ItemManualManager.Instance?.LoadData();
        mergeView.Init();
        mergeView.ResetHelpPos();
    }

    /// <summary>Null between maps.</summary>
    public static MergeLogic? Instance { get; private set; }

    /// <summary>Energy was spent at a cell.</summary>
    public static event Action<Position, int>? OnUseEnergy;

    static LocalUser Player => LocalUser.Current;

    /// <summary>Begins to play, once the map is there.</summary>
    public void InitGame()
    {
        BeginTouches();
        mergeView.InitGame();
        SetSelectPos(Position.UnAvailablePos, hideFrame: false);
        ShuShuSDK.SetUser_cur_space(GetGameSpace());
    }

    public void ClearGame()
    {
        EndTouches();
        mergeView.ClearView();
    }

    /// <summary>Lets the player begin anew on the first board. <see cref="RestartGame"/> shows it.</summary>
    public void LoadAreaData() => Replace(UserMergeData.LoadAreaData());

    /// <summary>Takes away all that lies on the board and waits for it, and what the player knows.</summary>
    public void ClearAreaData() => Replace(new());

    /// <summary>Builds the board anew from what lies on it.</summary>
    /// <param name="showView">For a board that is open, on which the player goes on.</param>
    public void RestartGame(bool showView)
    {
        LetGo();
        EndAutoMove();
        ClearGame();
        InitGame();
        if (showView)
            mergeView.ShowView(null);
    }

    /// <summary>Leads to the board from the map, or a window over it. A zone that opens is seen first, and not behind the board.</summary>
    public void GoThere() => Timer.AddDelayFunc(static () => !EventStateManager.HasEvent(EventStateManager.EventType.UnlockZone) && HudManager.Instance is not { IsPlaying: true }, () =>
    {
        if (Instance == this && GameScreens.Current is GameScreen.Map)   // he may have gone elsewhere meanwhile
            ShowMergeArea();
    });

    /// <summary>Lets the board go, wherever the player is.</summary>
    public void UnloadGame()
    {
        if (IsPlaying)
            EndPlay();
        ClearGame();
        Instance = null;
    }

    /// <summary>Saves the board, but not in a tutorial: one that is broken off begins anew, and needs the board as it was.</summary>
    public void SaveUserData()
    {
        if (!InTutorial)
            UserMergeData.SaveUserData(userMergeData);
    }

    protected override void OnEnter() => mergeView.TrySortItem();
    protected override void OnEntered() => HotAirBalloonManager.Instance?.RebackBalloon();

    /// <summary>For every frame.</summary>
    public void Update()
    {
        if (!IsPlaying)
            return;
        if (Time.Now - m_secondUpdateTime >= TimerPause)
        {
            m_secondUpdateTime = Time.Now;
            SecondUpdate();
        }
        if (IsDragging || InTutorial || UIWindowManager.Instance is { IsAnythingOpen: true })
            mergeView.ResetHelpTime();
        else
            mergeView.ProcessHelp();
        if (Time.Real - m_startContainerIdleTime > IdlePause)
        {
            m_startContainerIdleTime = Time.Real;
            if (!PlayingBoosterEffect)
                mergeView.PlayContainerIdleEffect();
        }
        UpdateHold();
        UpdateAutoMerge();
        ShowChanges();
    }

    public Vector3 GetAreaMaskOffset() => mergeView.GetAreaMaskOffset();
    public void FitFtueMask(Rect area) => mergeView.FitMergeMask(area);

    void Replace(UserMergeData data)
    {
        LetGo();
        userMergeData = data;
        ItemManualManager.Instance?.LoadData();
        OnItemCountChange();
    }

    /// <summary>Takes energy for something at a cell.</summary>
    static void SpendEnergy(Position cell, string source, int energy)
    {
        HeartManager.UseHeart(source, energy, refresh: true);
        Listeners.Tell(OnUseEnergy, (Cell: cell, Energy: energy), static (listener, spent) => listener(spent.Cell, spent.Energy), Tag);
    }
}
