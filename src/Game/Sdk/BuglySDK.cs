namespace Pebblewick;

/// <summary>Reports what goes wrong.</summary>
public sealed class BuglySDK : GameSDKManager.GameSDK
{
    bool m_init;

    public override bool IsInitialized => m_init;

    public override Task Init()
    {
        Log.ErrorTold += static line => OutsideServices.Reports?.Send(nameof(BuglySDK), "Error", [new("line", line)]);
        m_init = true;
        return Task.CompletedTask;
    }
}
