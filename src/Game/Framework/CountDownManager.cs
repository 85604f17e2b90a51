/*
 * Declares the operations on countdowns, each addressed by a text key together with a
 * CountDownType, so the same pair has to be passed to start, query and remove one. There is no
 * behaviour here to rely on: each method throws NotImplementedException.
 */
namespace Pebblewick;

/// <summary>Named countdowns that go on while the game is closed.</summary>
public sealed class CountDownManager
{
    public enum CountDownType { Local, LocalUTC }

    /// <summary>
    /// Set only from within this class, and null until then, so callers have to allow for its
    /// absence.
    /// </summary>
    public static CountDownManager? Instance { get; private set; }

    public void Load() => throw new NotImplementedException();
    public void StartWork() => throw new NotImplementedException();
    public void Update() => throw new NotImplementedException();
    public bool StartCountDown(string key, double intervalSecond, CountDownType type) => throw new NotImplementedException();
    public void RemoveCountDown(string key, CountDownType type) => throw new NotImplementedException();
    public bool HasCountDown(string key, CountDownType type) => throw new NotImplementedException();
    public void OnComplete(string key, CountDownType type, Action callback) => throw new NotImplementedException();
    public TimeSpan GetCountDownTimeSpan(string key, CountDownType type) => throw new NotImplementedException();
    public string GetCountDownStandardStr(string key, CountDownType type) => throw new NotImplementedException();
    public void Save() => throw new NotImplementedException();
}
