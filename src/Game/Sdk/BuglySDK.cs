namespace Pebblewick;

/// <summary>Reports what goes wrong, and at which machine. The name of its user, which paths are full of, stays there.</summary>
public sealed class BuglySDK : GameSDKManager.GameSDK
{
    static readonly string s_home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile, Environment.SpecialFolderOption.DoNotVerify);

    /// <summary>Null until it has begun. Errors may come from any thread, and at any moment.</summary>
    static Reporter? s_reporter;

    public override bool IsInitialized => s_reporter != null;

    /// <param name="User">The machine.</param>
    sealed record Reporter(EventQueue Queue, string User, bool IsDeveloper)
    {
        public void Tell(string what, string text) =>
            Queue.Send(nameof(BuglySDK), what, [new("user", User), new("develop", IsDeveloper), new("line", s_home.Length > 1 ? text.Replace(s_home, "~") : text)]);
    }

    public override Task Init()
    {
        s_reporter = new(OutsideServices.Reports!, GameApp.GetDeviceId(), GameApp.DevelopMode);
        Log.ErrorTold += static line => s_reporter.Tell("Error", line);
        return Task.CompletedTask;
    }

    /// <summary>The game ends with this. The report gets a last moment.</summary>
    public static void TellCrash(Exception error)
    {
        s_reporter?.Tell("Crash", error.ToString());
        s_reporter?.Queue.Finish(EventQueue.LastPatience);
    }
}
