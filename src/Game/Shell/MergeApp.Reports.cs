/*
 * Turns network connections, pings and account login states into analytics events, putting the
 * details into colon-separated event names and a ping's duration into the value.
 */
namespace Pebblewick;

/// <summary>What the team hears of the network and of accounts.</summary>
partial class MergeApp
{
    protected override void OnConnectNet(NetState net, bool isFirst)
    {
        // The first connection logs two events, this and the quality one; later connections log
        // only the latter.
        if (isFirst)
            AnalyticsManager.LogEvent<AnalyticsGA>($"Net:{net}");
        AnalyticsManager.LogEvent<AnalyticsGA>($"Net:Quality:{net}:{GetNetQuality()}");
    }

    protected override void OnPing(NetState net, string pingTag, float pingDuration) =>
        AnalyticsManager.LogEvent<AnalyticsGA>($"Ping:{net}:{pingTag}", pingDuration);

    protected override void OnAccountRuntimeStateChange(GameCloud.AccountRuntimeLoginState state)
    {
        // Other states give null, and null logs nothing.
        string? told = state switch
        {
            GameCloud.AccountRuntimeLoginState.TryLogin => "TryLogin",
            GameCloud.AccountRuntimeLoginState.LoginSuccess => "LoginSuccess",
            GameCloud.AccountRuntimeLoginState.LoginFailed => "LoginFail",
            _ => null,
        };
        if (told != null)
            AnalyticsManager.LogEvent<AnalyticsGA>($"Server:{told}");
    }
}
