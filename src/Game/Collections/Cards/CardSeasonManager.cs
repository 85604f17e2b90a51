using System.Diagnostics.CodeAnalysis;

namespace Pebblewick;

/// <summary>
/// Cards are collected for some weeks, a season. They come in packages; double ones are worth stars, which buy boxes in the album. A season ends when
/// the player has read that it is over, so that nothing that he still has to open is lost.
/// </summary>
public sealed partial class CardSeasonManager
{
    /// <summary>Windows, frames and what all seasons share.</summary>
    public const string Bundle = "ui/ui_card_season";

    const string Tag = nameof(CardSeasonManager), Key = "CardSeasonArchive", PopUnlockKey = "CardSeasonPopUnlock";

    /// <summary>The tutorial that introduces the cards.</summary>
    const int FTUE_ID = 30;

    CardSeasonConfig? m_config;
    CardSeasonArchive? m_archive;

    /// <summary>A season that has no table, so that nobody asks for it again.</summary>
    int m_lostSeason;

    /// <summary>The player was told that it is over, or will be.</summary>
    bool m_toldEnd;

    float m_nextLook;

    public CardSeasonManager() => Instance = this;

    public static CardSeasonManager? Instance { get; private set; }

    static CardSettingData Settings => CardSettingData.Instance;

    /// <summary>One turn of the calendar, in ticks of <see cref="GameApp.CalendarTime"/>.</summary>
    public readonly record struct SeasonDate(int SeasonId, long StartTicks, long EndTicks);

    /// <summary>Whether the player has a season, also one that is over and not closed yet.</summary>
    [MemberNotNullWhen(true, nameof(m_config), nameof(m_archive))]
    public bool IsActive { get; private set; }

    public bool IsOver => IsActive && GameApp.CalendarTime.Ticks >= m_archive.endTicks;

    static bool IsOpenAble => ModuleSwitch.Instance.CardSeason.IsActive() && LocalUser.Current.MergeLevel >= Settings.openLevel;

    /// <summary>The season that the calendar has now. They change at midnight, and come again in turn.</summary>
    public static SeasonDate? GetActiveSeasonDate()
    {
        var first = new DateTime(Settings.startYear, Settings.startMonth, Settings.startDay);
        if (Settings.cardSeasons.Count == 0 || GameApp.CalendarTime < first)
            return null;
        int turn = (GameApp.CalendarTime - first).Days / Settings.duration;
        DateTime start = first.AddDays(turn * Settings.duration);
        return new(Settings.cardSeasons[turn % Settings.cardSeasons.Count].seasonId, start.Ticks, start.AddDays(Settings.duration).Ticks);
    }

    /// <summary>For each frame.</summary>
    public void OnUpdate()
    {
        if (Time.Now < m_nextLook)
            return;
        m_nextLook = Time.Now + 1;
        if (!IsActive || (IsOver && !m_toldEnd))
            DetectActive();
    }

    /// <summary>Takes up the season of the player or begins one, and lets all that is due open by itself.</summary>
    public void DetectActive()
    {
        bool wasActive = IsActive && m_archive != null;   // the next season begins without one
        IsActive = IsOpenAble && GetActiveSeasonDate() is { } season && (m_archive != null || Bind(season));
        if (!IsActive)
            return;
        QueuePackages();
        QueueNotices();
        m_toldEnd = IsOver;
        if (!wasActive && !IsOver)
            MessageCenter.SendMessage(MessageName.ON_CARD_SEASON_ACTIVE);
    }

    /// <summary>A season without a table counts as none, and what the save knows of it stays until it is over.</summary>
    bool Bind(SeasonDate season)
    {
        if (m_lostSeason == season.SeasonId)
            return false;
        CardSeasonArchive archive = LoadArchive();
        if (archive.seasonId == 0)
            (archive.seasonId, archive.startTicks, archive.endTicks) = season;
        if (archive.startTicks < 0 || archive.endTicks < 0)
        {
            var first = new DateTime(Settings.startYear, Settings.startMonth, Settings.startDay);
            (archive.startTicks, archive.endTicks) = (first.Ticks, first.AddDays(Settings.duration).Ticks);
        }
        CardSeasonConfig? config = LoadConfig(archive.seasonId);
        if (config == null && archive.endTicks <= GameApp.CalendarTime.Ticks)
        {
            // Its table went with an update. Nobody could close it any more, and no other would ever begin.
            archive = new();
            (archive.seasonId, archive.startTicks, archive.endTicks) = season;
            config = LoadConfig(season.SeasonId);
        }
        if (config == null)
        {
            m_lostSeason = season.SeasonId;
            return false;
        }
        config.Init();
        archive.Init(config);
        (m_config, m_archive) = (config, archive);
        CheckGroupRewards();
        return true;
    }

    static CardSeasonConfig? LoadConfig(int seasonId) => ConfigLoader.Load<CardSeasonConfig>($"{nameof(CardSeasonConfig)}_{seasonId}");

    /// <summary>Reads what the player has collected. The oldest saves had a key for each season.</summary>
    static CardSeasonArchive LoadArchive()
    {
        string oldKey = $"{Key}_{Settings.oldSeasonId}";
        if (DB.GetString(oldKey).Length > 0)
        {
            DB.SetString(Key, DB.GetString(oldKey));
            DB.DeleteKey(oldKey);
        }
        return ArchiveLoader.Load<CardSeasonArchive>(Key);
    }

    public void SaveUserData()
    {
        if (IsActive)
            ArchiveLoader.Save(Key, m_archive);
    }

    /// <summary>The season is over and the player knows: the next one begins.</summary>
    public void Settlement()
    {
        if (!IsOver)
            return;
        DropPictures();
        (m_archive, m_config) = (null, null);
        DB.DeleteKey(Key);
        DetectActive();
        GameApp.Instance?.SaveSoon();
    }

    public bool NeedRestartSeason => IsActive && m_archive.claimed;

    /// <summary>Begins the season anew. Who has all cards may collect them once more, and keeps the stars.</summary>
    public void RestartSeason()
    {
        if (!IsActive)
            return;
        m_archive.ResetData();
        m_archive.Init(m_config);
        CheckGroupRewards();
        DetectActive();
        GameApp.Instance?.SaveSoon();
    }

    public string GetSeasonName() =>
        IsActive && Settings.cardSeasons.Find(season => season.seasonId == m_archive.seasonId) is { } season ? LocalizationManager.GetLocalizationStr(season.seasonName) : "";

    public string GetSeasonCountdownStr() => IsActive && !IsOver ? GameApp.TimeUntil(new(m_archive.endTicks)).GetCountdownStr() : "";

    /// <summary>The player has seen that the season began.</summary>
    public void SetPopOpen()
    {
        if (IsActive)
            m_archive.hasPopOpen = true;
    }

    static bool WasUnlockTold => DB.GetBool(PopUnlockKey);

    /// <summary>The player has read of the cards. A package to begin with comes along.</summary>
    public void SetUnlockTold()
    {
        DB.SetBool(PopUnlockKey, true);
        TryAddFtuePackage();
    }
}
