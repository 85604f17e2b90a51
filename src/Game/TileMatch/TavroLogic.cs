namespace Pebblewick;

/// <summary>
/// The stage of the tile game that is played. It says which tiles may be taken, gathers them in the tray, and knows when a stage is won
/// or the tray is full.
/// </summary>
public sealed partial class TavroLogic
{
    public enum TGameFlow
    {
        EGameState_UnStart, EGameState_Preplaying, EGameState_Playing, EGameState_ResortAnim, EGameState_ChangePart, EGameState_SugarCrushAnim,
        EGameState_End, EGameState_GameFaile, EGameState_GameRealFaile, EGameState_WaittingUserAction, EGameState_UnDoAnim,
    }

    public enum TGameFailReason { None, Full, Quit }

    /// <summary>The place of the ad that opens one more place in the tray.</summary>
    public const string ExtraPlaceAd = "LevelAddGrid";

    /// <summary>So long one sees the full tray before the window asks.</summary>
    const float FailSeconds = .6f;

    /// <summary>The step in which the time in a stage is told, and the most of it.</summary>
    const int PlayTimeStep = 10, LongestPlayTime = 300;

    readonly StageArchive m_archive;
    readonly TileTray m_tray = new();
    readonly float m_startTime = Timer.s_currentGameTime;
    float m_curStateStartTime;

    /// <summary>A moment passes before one more place is offered.</summary>
    bool m_checkAdsGridState;

    /// <summary>The end of the stage has begun. It comes once.</summary>
    bool m_shownLevelPassEffect;

    /// <param name="archive">A stage that begins, or one that was left.</param>
    public TavroLogic(StageArchive archive)
    {
        if (Instance != null)
            throw new InvalidOperationException("重复的TavroLogic实例");
        Instance = this;
        m_archive = archive;
        CostCoins = archive.costCoins;
        m_tray.HasExtraPlace = archive.hasExtraPlace;
        m_isPaid = archive.isPaid;
        RunningData = new(archive.stageData!, archive.passBlockList);
        View = new(this);
        m_tray.Colors.AddRange(archive.collectColor);
        View.Tray.Restore(m_tray.Colors);
        SetGameFlow(TGameFlow.EGameState_Preplaying);
    }

    /// <summary>Null while no stage is on the screen.</summary>
    public static TavroLogic? Instance { get; private set; }

    public TavroRunningData RunningData { get; }
    public TavroView View { get; }
    public TGameFlow GameFlow { get; private set; }
    public TGameFailReason FailReason { get; private set; }

    /// <summary>Coins that the tiles of this stage have cost.</summary>
    public int CostCoins { get; private set; }

    public bool IsPlaying => GameFlow == TGameFlow.EGameState_Playing;

    /// <summary>Whether it can be taken up later; one that is won or lost can't.</summary>
    public bool CanBeLeft { get; private set; } = true;

    /// <summary>The colours in the tray, in the order in which they came.</summary>
    public IReadOnlyList<int> CollectColor => m_tray.Colors;

    public bool HasExtraPlace => m_tray.HasExtraPlace;

    /// <summary>The player can have one more place for an ad.</summary>
    public bool EnableAdsCell { get; private set; }

    RunningStage Part => RunningData.CurrentData;

    /// <summary>The tiles in the tray and beside it.</summary>
    public int GetBlockOnBoardCount() => m_tray.Colors.Count + RunningData.GetPassBlockCount();

    /// <summary>All tiles of this part that have not vanished.</summary>
    public int GetLeftBlockCount() => Part.GetBlockCount() + GetBlockOnBoardCount();

    /// <summary>Seconds since the player came, in steps, as reports compare them.</summary>
    public int GetPlayTime() => Math.Min(LongestPlayTime, (int)MathF.Ceiling((Timer.s_currentGameTime - m_startTime) / PlayTimeStep) * PlayTimeStep);

    public void SetGameFlow(TGameFlow flow)
    {
        (GameFlow, m_curStateStartTime) = (flow, Timer.s_currentGameTime);
        if (IsPlaying)
            FailReason = TGameFailReason.None;
    }

    /// <summary>The player gives the stage up.</summary>
    public void GiveUp()
    {
        if (FailReason == TGameFailReason.None)
            FailReason = TGameFailReason.Quit;
        SetGameFlow(TGameFlow.EGameState_GameRealFaile);
    }

    /// <summary>For every frame.</summary>
    public void ProcessState()
    {
        switch (GameFlow)
        {
            case TGameFlow.EGameState_Preplaying:
                SetGameFlow(TGameFlow.EGameState_Playing);
                Windows.Show<UIGameTop>();
                GoOn();
                CheckStageFinish();   // a stage may be left between its last tile and the celebration
                CheckAdsGridState();
                break;
            case TGameFlow.EGameState_ChangePart when !View.Tray.PlayingEffect:
                RunningData.OnChangePart();
                View.OnChangePart();
                SetGameFlow(TGameFlow.EGameState_Playing);
                break;
            case TGameFlow.EGameState_SugarCrushAnim when !View.Tray.PlayingEffect && !m_shownLevelPassEffect:
                m_shownLevelPassEffect = true;
                SetGameFlow(TGameFlow.EGameState_End);
                break;
            case TGameFlow.EGameState_End when !AgileManager.IsPlaying() && Windows.CurrentPop == null:   // one that came by itself is read first
                SetGameFlow(TGameFlow.EGameState_WaittingUserAction);
                CanBeLeft = false;
                TileMatchManager.Instance!.OnStageFinished();
                Windows.Pop<UIStageFinish>();
                View.Top.ShowPet(false);   // it is there now
                break;
            case TGameFlow.EGameState_GameFaile when Timer.s_currentGameTime - m_curStateStartTime >= FailSeconds && Windows.CurrentPop == null:
                SetGameFlow(TGameFlow.EGameState_WaittingUserAction);
                Windows.Pop<UIAddStep>();
                break;
            case TGameFlow.EGameState_WaittingUserAction when FailReason == TGameFailReason.Full && CanBeLeft && Windows.CurrentPop == null:
                SetGameFlow(TGameFlow.EGameState_GameFaile);   // an offer has taken the place of the question
                break;
            case TGameFlow.EGameState_GameRealFaile:
                SetGameFlow(TGameFlow.EGameState_WaittingUserAction);
                CanBeLeft = false;
                StageDifficultyManager.Instance!.OnStageFailed();
                TileMatchManager.Instance!.OnStageFailed();
                break;
        }
    }

    /// <summary>The stage as it stands, to be taken up later.</summary>
    public StageArchive ToArchive() => new()
    {
        stageId = m_archive.stageId,
        costCoins = CostCoins,
        stageData = RunningData.ToStage(),
        collectColor = [.. m_tray.Colors],
        hasExtraPlace = HasExtraPlace,
        isPaid = m_isPaid,
        passBlockList = [.. Enumerable.Range(0, TavroRunningData.PassStacks).Select(i => new StageArchive.PassBlocks { blocks = [.. RunningData.PassBlocks(i)] })],
    };

    /// <summary>For developers: another stage takes the place of this one. It counts as the stage that the pet has reached.</summary>
    public void ChangeStage(int number)
    {
        if (StageData.LoadStage(number) is not { } stage)
            return;
        Windows.ClosePop();
        UnloadGame().Release();
        _ = new TavroLogic(new() { stageId = m_archive.stageId, stageData = stage });
    }

    /// <returns>What one still sees of it.</returns>
    public TavroView UnloadGame()
    {
        Instance = null;
        Windows.Hide<UIGameTop>();
        EffectManager.Instance!.RecoveryEffect();
        return View;
    }

    void CheckStageFinish()
    {
        if (!IsPlaying)
            return;
        if (RunningData.IsPartFinish())
            SetGameFlow(RunningData.IsLastPart ? TGameFlow.EGameState_SugarCrushAnim : TGameFlow.EGameState_ChangePart);
        else if (m_tray.IsFull)
        {
            ForgetLastTap();
            FailReason = TGameFailReason.Full;
            SetGameFlow(TGameFlow.EGameState_GameFaile);
        }
    }
}
