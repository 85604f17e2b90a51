/*
 * Decides whether one place may show an ad, and under which unit id. Validate goes through the
 * caps, the place's own countdown, the level, the chances to skip and the pause common to inserts,
 * and answers with the first obstacle. AdsAdapter acts on that answer: AdsNotFill makes it load
 * ads, and SpaceErr uses up one skipped chance, so the order of the checks matters.
 */
using System.Globalization;
using static Pebblewick.CountDownManager;

namespace Pebblewick;

/// <summary>A place of the game at which ads are shown, and how often.</summary>
public sealed class AdLogicUnit
{
    const string Tag = nameof(AdsPlaySetting);

    /// <summary>On machines with so little memory, ads that come by themselves are rare.</summary>
    const int LittleMemory = 1024, RareSeconds = 600;

    public AdType type;

    /// <summary>A name for people.</summary>
    public string nickName = "";

    /// <summary>The name of the place, by which the game asks.</summary>
    public string logicPoint = "";

    public AdCondition normalCondition = new();

    public AdCondition Condition => normalCondition;

    /// <summary>What the network calls the ads for this place.</summary>
    public string GetAdUnitId()
    {
        AdsPlaySetting table = AdsPlaySetting.Instance;
        switch (type)
        {
            case AdType.Insert:
                // An id in the settings table wins over the plugin's own.
                return table.adInsertId.Length > 0 ? table.adInsertId : GamePluginSetting.GetInsertId();
            case AdType.Video:
                return table.adVideoId.Length > 0 ? table.adVideoId : GamePluginSetting.GetVideoId();
            default:
                GameDebug.LogError(Tag, $"Error Ads type :{type}");
                return "";
        }
    }

    /// <summary>Whether this place may show an ad now.</summary>
    public ShowResult Validate()
    {
        AdPlayData played = AdsPlaySetting.GetAdPlayData(logicPoint);
        // Written into the condition itself, so the countdown that AdsAdapter starts after a
        // watched ad also lasts 600 seconds.
        if (type == AdType.Insert && Host.Current.Platform.Device.MemoryMegabytes <= LittleMemory)
            Condition.watchCD = RareSeconds;
        // The checks stop at the first cap that is reached, so only that one is logged.
        if (IsUsedUp(Condition.perDayCount, played.perDayPlayCount, " 每日只能播放:", "没有每日播放次数")
            || IsUsedUp(Condition.perOpenCount, played.perOpenPlayCount, " 每次打开只能播放:", "没有每次打开播放次数")
            || IsUsedUp(Condition.perStageCount, played.perStagePlayCount, " 每关只能播放:", "没有每关播放次数"))
            return ShowResult.CountErr;
        if (Condition.watchCD > 0 && CountDownManager.Instance is { } waits && waits.HasCountDown(logicPoint, CountDownType.Local))
            return Refuse(ShowResult.CDErr, $"{logicPoint} 播放CD剩余:" + waits.GetCountDownStandardStr(logicPoint, CountDownType.Local));
        if (!IsStage(GameApp.Ads?.GetLevel() ?? 0))
            return ShowResult.LevelErr;
        // Asked after caps, countdown and level, so a chance is only used up when those would have
        // let the ad through.
        if (Condition.showSpace > 0 && played.space > 0)
            return Refuse(ShowResult.SpaceErr, $"{logicPoint} 再调用{played.space}次才生效");

        // Videos skip the common pause; inserts do too when GetInsertPause gives null. Then only a
        // loaded ad is missing.
        if (type == AdType.Video || AdsPlaySetting.GetInsertPause() is not { } seconds)
            return IsFilled() ? ShowResult.Success : ShowResult.AdsNotFill;
        string left = seconds.ToString(CultureInfo.InvariantCulture);
        if (AdsPlaySetting.GetLastShowAdType == AdType.Video)
            return Refuse(ShowResult.CDErr, $"因刚看过激励视频, {logicPoint}单元需要等待插屏广告公共CD {left}秒后才生效");
        // An empty slot is reported as AdsNotFill even during this pause, so that ShowAds begins
        // loading before the pause is over.
        Refuse(ShowResult.CDErr, $"首次打开应用有插屏公共CD， {left}秒后{logicPoint}才生效");
        return IsFilled() ? ShowResult.CDErr : ShowResult.AdsNotFill;
    }

    /// <summary>
    /// Without an ad service this is false, which Validate reports as AdsNotFill.
    /// </summary>
    bool IsFilled() => GameApp.Ads is { } ads && (type == AdType.Insert ? ads.IsInsertLoaded(GetAdUnitId()) : ads.IsVedioLoaded(GetAdUnitId()));

    /// <param name="limit">None when 0. Below it there is nothing at all.</param>
    bool IsUsedUp(int limit, int count, string only, string none)
    {
        // With a limit of 3, a count of 2 passes and a count of 3 is refused.
        if (limit == 0 || limit > 0 && count < limit)
            return false;
        Refuse(ShowResult.CountErr, logicPoint + (limit > 0 ? only + limit : none));
        return true;
    }

    bool IsStage(int level)
    {
        (int first, int end) = (Condition.stageStart, Condition.stageEnd);
        // The end is excluded: from 5 to 10 lets levels 5 to 9 through.
        if ((first <= 0 || level >= first) && (end <= 0 || level < end))
            return true;
        Refuse(ShowResult.LevelErr, first > 0 && end > 0
            ? $"{logicPoint} 只在{first}~{end}关/级才生效!当前{level}关/级"
            : $"{logicPoint} 通过第{first}关/级才生效!当前{level}关/级");
        return false;
    }

    /// <summary>
    /// Logs the reason and hands the result back, so that a check can refuse in one statement.
    /// </summary>
    ShowResult Refuse(ShowResult why, string told)
    {
        GameDebug.Log(Tag, told);
        return why;
    }
}
