namespace Pebblewick;

/// <summary>Runs actions after a time or once a condition holds.</summary>
public sealed class Timer
{
    public static float s_currentTime, s_currentGameTime, s_deltaTime, s_deltaGameTime;

    /// <summary>With exactly 0 seconds the action runs inside the call.</summary>
    public static void AddDelayFunc(float seconds, Action action) => throw new NotImplementedException();

    public static void AddDelayFunc(Func<bool> condition, Action action) => throw new NotImplementedException();
    public static void AddIntervalFunc(Func<bool> condition) => throw new NotImplementedException();
    public static void ClearDelayTask() => throw new NotImplementedException();
    public static void Update() => throw new NotImplementedException();
}
