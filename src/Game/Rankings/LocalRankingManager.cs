using static Pebblewick.AllLocalRankingManager;
using static Pebblewick.LocalRankingSettingData;

namespace Pebblewick;

/// <summary>
/// One format of the rankings: which one is open by the calendar of the week, its levels, and how it ends. It goes on while the game is
/// closed.
/// </summary>
public sealed partial class LocalRankingManager
{
    /// <summary>What all rankings share. The bundle of each one has its name after this.</summary>
    internal const string CommonBundle = "ui/ui_localranking";

    const string Tag = nameof(LocalRankingManager);

    /// <summary>Until windows are asked for again that couldn't be had.</summary>
    const float RetrySeconds = 60;

    /// <summary>A ranking that can't be opened isn't tried again before the next start.</summary>
    bool m_settingError;

    bool m_isDetecting;

    public LocalRankingManager(EActivityType type)
    {
        ActivityType = type;
        CurrentData = ArchiveLoader.Load<LocalRankingUserData>(KeyOf(type));
        UI = new(this);
    }

    /// <summary>The time of the round is over, and its result waits for the player.</summary>
    public bool IsRoundTimeout { get; private set; }

    public EActivityType ActivityType { get; }
    public LocalRankingUserData CurrentData { get; }

    /// <summary>The ranking that runs; null while there is none.</summary>
    public RankingSkinConfig? Skin { get; private set; }

    public bool IsActive => Skin != null;
    public string SkinId => Skin?.id ?? "";

    /// <summary>Brings the player's points.</summary>
    public RankingScore? CurrentRankingScore { get; private set; }

    /// <summary>How this format shows itself.</summary>
    public LocalRankingUI UI { get; }

    /// <summary>Whether the round has a time, and the most points win when it is over. Else who has all points of a level has finished it.</summary>
    public bool HasRounds => ActivityType == EActivityType.B3;

    /// <summary>The player and the others.</summary>
    public int UserCount => ActivityType switch
    {
        EActivityType.B1 => 2,
        EActivityType.B2 => 5,
        EActivityType.B3 => 10,
        _ => 1,
    };

    static LocalRankingSettingData Table => LocalRankingSettingData.Instance;
    static long Now => GameApp.WaitTime.Ticks;

    static string KeyOf(EActivityType type) => type switch
    {
        EActivityType.A1 => "LocalRankingUserDataA1",
        EActivityType.A2 => "LocalRankingUserDataA2",
        EActivityType.B1 => "LocalRankingUserDataB1",
        EActivityType.B2 => "LocalRankingUserDataB2",
        EActivityType.B3 => "LocalRankingUserDataB3",
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, null),
    };

    public void SaveUserData() => ArchiveLoader.Save(KeyOf(ActivityType), CurrentData);

    public TimeSpan GetLeftTime() => LeftUntil(CurrentData.finishTicks);
    public TimeSpan GetRoundLeftTime() => LeftUntil(CurrentData.finishRoundTicks);

    TimeSpan LeftUntil(long ticks) => IsActive ? new(Math.Max(0, ticks - Now)) : default;

    /// <summary>A text, or a picture, of the ranking that runs.</summary>
    public string GetSkinStr(string key) => LocalizationManager.GetLocalizationStr($"{ForcedSkin ?? SkinId}_{key}");

    public string GetSkinImage(string name) => $"{name}_{(ForcedSkin ?? SkinId).ToLowerInvariant()}";

    /// <summary>Looks at the time, for each second in which a map is open.</summary>
    public void Update()
    {
        if (IsActive)
            CheckFinish();
        else
            DetectActive();
    }

    /// <summary>Takes up the ranking that runs, or opens the one whose time it is.</summary>
    public void DetectActive()
    {
        if (!IsActive && !m_isDetecting && !m_settingError && (CurrentData.hasActive || FindOpening() != null))
            Activate().Forget(Tag);
    }

    async Task Activate()
    {
        m_isDetecting = true;
        try
        {
            if (!await LoadBundle() || FindSkin() is not { } skin)
                return;
            Skin = skin;
            if (!CurrentData.hasActive && !CheckOpen())
            {
                Skin = null;   // its time has ended on the way
                return;
            }
            AfterActive();
        }
        finally
        {
            m_isDetecting = false;
        }
    }

    /// <returns>False when this build doesn't have its windows, or they can't be had now.</returns>
    async Task<bool> LoadBundle()
    {
        if (!Windows.CanOpen)
            return true;   // nobody looks on
        string bundle = CommonBundle + "_" + ActivityType.ToString().ToLowerInvariant();
        m_settingError = BundleStructure.Find(bundle) == null;
        if (m_settingError)
            return false;
        bool[] areOpen = await Task.WhenAll(MapState.OpenBundle(CommonBundle), MapState.OpenBundle(bundle));
        if (areOpen is [true, true])
            return true;
        await Wait.Seconds(RetrySeconds);
        return false;
    }

    RankingSkinConfig? FindSkin()
    {
        if (!CurrentData.hasActive)
            return FindOpening()?.Skin;
        RankingSkinConfig? skin = Table.rankingSkins.Find(skin => skin.id == CurrentData.Identifier && skin.activityType == ActivityType);
        if (skin == null)
        {
            GameDebug.LogError(Tag, "当前活动已失效，活动强制关闭：" + CurrentData.Identifier);
            CurrentData.Clear();
        }
        return skin;
    }

    /// <summary>Begins the ranking whose time it is.</summary>
    bool CheckOpen()
    {
        if (FindOpening() is not { } opening || opening.Skin != Skin)
            return false;
        CurrentData.Clear();
        CurrentData.hasActive = true;
        CurrentData.activeTimes++;
        (CurrentData.Identifier, CurrentData.startDay) = (opening.Skin.id, opening.StartDay);
        CurrentData.finishTicks = Now + GameApp.TimeUntil(opening.Finish).Ticks;
        CreatRankingLevel();
        ShuShuSDK.Track_hd_progress(SkinId, 0);
        GameApp.Instance?.SaveSoon();
        return true;
    }

    void AfterActive()
    {
        CurrentRankingScore = RankingScore.CreateRankingScore(Skin!.scoreType, this);
        CurrentRankingScore.AddListener();
        NameOldUsers();
        UpdateRobot();
        CheckFinish();
        if (!IsActive)
            return;
        if (IsUserWin())
            UI.DoAutoPopUI();   // the game was closed before the player took his reward
        else if (!CurrentData.hasPopUpStart)
            UI.DoStartPopUp();
        HudManager.Instance?.RefreshData();
    }

    void CheckFinish()
    {
        if (!IsRoundTimeout && CurrentData.finishRoundTicks > 0 && HasRounds && CurrentData.finishRoundTicks <= Now)
        {
            IsRoundTimeout = true;
            UpdateRobot();
            UI.DoAutoPopUI();
        }
        if (IsRoundTimeout || CurrentData.finishTicks > Now)
            return;
        if (!IsUserWin() || GetRewards() == null)
            Finish();
        else if (!UI.IsOpen)
            UI.DoAutoPopUI();   // who has won is paid first, however late he comes
    }

    /// <summary>Ends the ranking. Nothing is given for a level that isn't won.</summary>
    public void Finish()
    {
        CurrentRankingScore?.RemoveListener();
        CurrentRankingScore = null;
        (Skin, ForcedSkin, IsRoundTimeout) = (null, null, false);
        CurrentData.Clear();
        HudManager.Instance?.RefreshData();
        MessageCenter.SendMessage(MessageName.ON_LOCALRANKING_CHANGE);
        DetectActive();
    }
}
