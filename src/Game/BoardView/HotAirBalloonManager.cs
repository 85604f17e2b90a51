namespace Pebblewick;

/// <summary>Now and then sends a balloon across the board's lower bar, with what an order lacks. It lives as long as the game.</summary>
public sealed partial class HotAirBalloonManager
{
    /// <summary>The countdown to the next one.</summary>
    public const string GENERATE_TIME = "GenerateHotAirBloonTime";

    /// <summary>Seconds from one try to the next.</summary>
    const float CheckInterval = 5;

    /// <summary>Seconds that a level of the player takes off the time between two balloons.</summary>
    const int LessPerLevel = 30;

    readonly BalloonObject m_balloon = new();
    double m_time;

    public HotAirBalloonManager()
    {
        Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：HotAirBalloonManager");
        CountDownManager.Instance!.RemoveCountDown(GENERATE_TIME, CountDownManager.CountDownType.Local);
    }

    public static HotAirBalloonManager? Instance { get; private set; }

    /// <summary>The order that it serves now.</summary>
    public MergeTask.TaskItem? TaskItem { get; private set; }

    /// <summary>The mark of the order that the balloon serves, until it is gone; null for all others.</summary>
    public OrderMark? GetMark(MergeTask.TaskItem order) => order == TaskItem && IsPlaying() ? new() { HasBalloon = true } : null;

    static HotAirBloonSettingData Config => HotAirBloonSettingData.Instance;

    public static bool IsOpenAble() => LocalUser.Current.MergeLevel >= Config.openLevel && ModuleSwitch.Instance.HotAirBalloon.IsActive();

    public void OnUpdate()
    {
        if (GameScreens.Current != GameScreen.Board || !IsOpenAble() || Time.Real - m_time <= CheckInterval)
            return;
        m_time = Time.Real;
        GenerateBalloon();
    }

    /// <summary>Whether nothing stands in its way, and the last one is long enough ago.</summary>
    public static bool CanGenerate() =>
        IsOpenAble()
        && BalloonObject.HasSky
        && Time.Real > CloudFlag.GetInt("HotAirBalloonInitCD", 120)
        && !CountDownManager.Instance!.HasCountDown(GENERATE_TIME, CountDownManager.CountDownType.Local)
        && Windows.CurrentPop == null
        && FtueManager.Instance is not { IsRunning: true };

    public void GenerateBalloon()
    {
        if (!CanGenerate() || GetItemId() is not { } items)
            return;
        int pause = Math.Max(Config.minInterval, Config.interval - (LocalUser.Current.MergeLevel - Config.openLevel) * LessPerLevel);
        CountDownManager.Instance!.StartCountDown(GENERATE_TIME, pause, CountDownManager.CountDownType.Local);
        m_balloon.Start(items);
    }

    /// <summary>Whether it is on its way.</summary>
    public bool IsPlaying() => m_balloon.Playing;

    public void SetBalloonPos(float x, float y, float z) => m_balloon.SetPos(new(x, y, z));
    public Vector3 GetBalloonPos() => m_balloon.GetPos();

    /// <summary>Opens its window.</summary>
    public void OnClickBalloon() => m_balloon.OnClick();

    public void BalloonVanish() => m_balloon.Vanish();

    /// <summary>Hides the balloon while something lies over the board.</summary>
    public void HideBalloon() => m_balloon.Hide();

    /// <summary>Brings it back, but not into a lesson, whose end does so.</summary>
    public void RebackBalloon()
    {
        if (GameScreens.Current == GameScreen.Board && !Windows.IsActive<UIFtue>())
            m_balloon.Show();
    }
}
