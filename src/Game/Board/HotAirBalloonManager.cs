namespace Pebblewick;

/// <summary>The balloon that brings what an order lacks.</summary>
public sealed class HotAirBalloonManager
{
    public HotAirBalloonManager() => Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：HotAirBalloonManager");

    public static HotAirBalloonManager? Instance { get; private set; }

    /// <summary>The order that it serves now.</summary>
    public MergeTask.TaskItem? TaskItem { get; private set; }

    public static bool IsOpenAble() => throw new NotImplementedException();
    public static void PerDayLogic() => throw new NotImplementedException();

    public void OnUpdate() => throw new NotImplementedException();

    /// <summary>Whether it is on its way.</summary>
    public bool IsPlaying() => throw new NotImplementedException();

    public void SetBalloonPos(float x, float y, float z) => throw new NotImplementedException();
    public Vector3 GetBalloonPos() => throw new NotImplementedException();

    /// <summary>Opens its window.</summary>
    public void OnClickBalloon() => throw new NotImplementedException();

    public void BalloonVanish() => throw new NotImplementedException();

    /// <summary>While something lies over the board.</summary>
    public void HideBalloon() => throw new NotImplementedException();

    public void RebackBalloon() => throw new NotImplementedException();
}
