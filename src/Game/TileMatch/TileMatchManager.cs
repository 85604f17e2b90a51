namespace Pebblewick;

/// <summary>The tile game around its stages: coming and leaving, what a stage costs and brings.</summary>
public sealed class TileMatchManager
{
    const string Key = "TileMatchArchive";

    readonly TileMatchArchive m_archive = ArchiveLoader.Load<TileMatchArchive>(Key);

    /// <summary>The last stage, until <see cref="IsLeftCovered"/>.</summary>
    TavroView? m_left;

    public TileMatchManager()
    {
        if (Instance != null)
            throw new InvalidOperationException("重复的单例：TileMatchManager");
        Instance = this;
    }

    public static TileMatchManager? Instance { get; private set; }

    /// <summary>Whether a stage is on the screen.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Lost stages since the last one that was won.</summary>
    public int GetFailedTimes() => m_archive.failedTimes;

    static TileMatchConfig Config => TileMatchConfig.Instance;
    static TavroLogic? Stage => TavroLogic.Instance;

    /// <summary>The stage that the current pet has reached.</summary>
    public static int GetStageId() => PetManager.Instance?.GetPetStageId() ?? 1;

    /// <summary>Writes into the save what the tile game holds, with the stage on the screen, since windows are closed at any moment.</summary>
    public void SaveUserData()
    {
        ArchiveLoader.Save(Key, m_archive);
        if (IsPlaying && Stage is { CanBeLeft: true } stage)
            PetManager.Instance?.SaveCurrentPetStage(stage.ToArchive());
    }

    public void OnUpdate()
    {
        if (IsPlaying)
            Stage?.ProcessState();
        if (m_left != null && IsLeftCovered)
            ReleaseLeft();
    }

    /// <summary>Whether what comes after the last stage hides its garden. On the map nothing would, and there it has to go at once.</summary>
    bool IsLeftCovered => IsPlaying
        ? Stage is not { View.IsWhole: false }
        : GameMapLogic.Instance?.mapView is { IsShown: true } || MergeLogic.Instance is not { mergeView.CoversMap: false };

    void ReleaseLeft()
    {
        m_left?.Release();
        m_left = null;
        GlobalVars.matchRoot!.SetActive(IsPlaying);
    }

    /// <summary>The garden in which a stage is played. Saves may come from a version with more of them.</summary>
    public int GetBackground() => Math.Clamp(m_archive.background, 0, GameUitil.BackGroundCount - 1);

    /// <summary>The next garden of the round, which the player has from now on.</summary>
    public void NextBackground()
    {
        m_archive.background = (GetBackground() + 1) % GameUitil.BackGroundCount;
        GameUserItemManager.Instance!.AddBackGround(m_archive.background);
    }

    /// <summary>Begins the stage of the current pet, or takes it up again.</summary>
    public bool EnterGame()
    {
        if (PetManager.Instance?.GetCurrentPetStage() is not { stageData: not null } archive)
            return false;
        ReleaseLeft();
        if (IsPlaying)
            m_left = Stage?.UnloadGame();
        else
        {
            IsPlaying = true;
            MergeLogic.Instance?.HideMergeArea(showHud: false, null);
            HudManager.Instance?.Hide(null);
            GameMapLogic.Instance?.mapView?.HideMapView();
            GlobalVars.matchRoot!.SetActive(true);
        }
        _ = new TavroLogic(archive);
        Windows.Get<UIResPanel>().RefreshTileCoin();
        return true;
    }

    /// <summary>Back to the board.</summary>
    public void ExitGame()
    {
        Leave();
        m_left?.FadeTiles();
        // Who leaves at once finds the board still on its way out.
        Timer.AddDelayFunc(static () => MergeLogic.Instance is not { IsMoving: true }, static () =>
        {
            if (Instance is not { IsPlaying: true })
                MergeLogic.Instance?.ShowMergeArea();
        });
        Windows.Get<UIResPanel>().RefreshTileCoin();
    }

    /// <summary>The map goes, and the stage with it.</summary>
    public void Drop()
    {
        Leave();
        ReleaseLeft();
    }

    void Leave()
    {
        ReleaseLeft();
        IsPlaying = false;
        m_left = Stage?.UnloadGame();
    }

    public void OnStagePause()
    {
        PetManager.Instance?.SaveCurrentPetStage(Stage!.ToArchive());
        ExitGame();
    }

    public void OnStageFinished()
    {
        PetManager.Instance?.OnStageFinished(m_archive.failedTimes);
        m_archive.failedTimes = 0;
        NextBackground();
        foreach (MergeReward reward in Config.rewards)
            reward.Accept("FinishTileStage");
        GameRewardManager.Instance!.Finished();   // the window of the stage shows them
        GameApp.Instance!.SaveSoon();
    }

    public void OnStageFailed()
    {
        m_archive.failedTimes++;
        ExitGame();
        PetManager.Instance?.SaveCurrentPetStage(null);
    }

    /// <summary>Diamonds for going on with a full tray.</summary>
    public int GetContinueCost() => Config.continueCost[Math.Min(m_archive.failedTimes, Config.continueCost.Count - 1)];

    /// <summary>Coins that come back to who gives up.</summary>
    public static int GetReturnCoins() => (int)(Config.failedReturn * (Stage?.CostCoins ?? 0));
}
