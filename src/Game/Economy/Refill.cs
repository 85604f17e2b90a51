using static Pebblewick.CountDownManager.CountDownType;

namespace Pebblewick;

/// <summary>Brings back one after another of what is missing, also while the game is closed.</summary>
/// <param name="next">The countdown to one more.</param>
/// <param name="full">The countdown to the last one. After a time away it tells how many are still missing.</param>
sealed class Refill(string next, string full)
{
    static CountDownManager? Countdowns => CountDownManager.Instance;

    public string TimeUntilNext => Countdowns?.GetCountDownStandardStr(next, Local) ?? "";
    public int SecondsUntilFull => IsRunning(full) ? (int)LeftUntilFull.TotalSeconds : 0;

    TimeSpan LeftUntilFull => Countdowns!.GetCountDownTimeSpan(full, Local);

    /// <summary>Sets what is called when something is back; <see cref="Back"/> tells how much.</summary>
    public void OnBack(Action callback)
    {
        Countdowns?.OnComplete(next, Local, callback);
        Countdowns?.OnComplete(full, Local, callback);
    }

    /// <summary>For every frame in which some are missing.</summary>
    public void Update(int missing, int interval)
    {
        if (!IsRunning(next))
            Start(next, interval);
        // It is gone when the count rose above the cap and fell below it in one frame. Without it the next load would fill everything up.
        if (!IsRunning(full))
            Start(full, interval * missing);
    }

    /// <summary>The player has got or spent some.</summary>
    public void Change(int missing, int interval)
    {
        if (missing > 0)
            Start(full, interval * missing);
        else
            Stop();
    }

    /// <summary>How many came back while the game was closed: all when the countdown to the last one has ended.</summary>
    public int BackMeanwhile(int missing, int interval)
    {
        if (missing <= 0)
            return 0;
        int left = IsRunning(full) ? (int)LeftUntilFull.TotalSeconds / interval + 1 : 0;
        return left < 0 || left > missing ? missing : missing - left;
    }

    /// <summary>How many are back now: one, or many while the machine slept.</summary>
    public int Back(int missing, int interval)
    {
        if (!IsRunning(full))
            return 1;
        TimeSpan left = LeftUntilFull;
        return left < TimeSpan.Zero ? missing : Math.Max(1, missing - (int)left.TotalSeconds / interval - 1);
    }

    public void Stop()
    {
        foreach (string countdown in (ReadOnlySpan<string>)[next, full])
        {
            if (IsRunning(countdown))
                Countdowns!.RemoveCountDown(countdown, Local);
        }
    }

    static bool IsRunning(string countdown) => Countdowns?.HasCountDown(countdown, Local) == true;
    static void Start(string countdown, int seconds) => Countdowns?.StartCountDown(countdown, seconds, Local);
}
