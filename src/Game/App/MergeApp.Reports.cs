/*
 * Turns connection, ping and login changes into analytics events, and prepares the services that
 * report. OnAppRun calls PrepareServices once the save is chosen and before StartState is entered.
 * The overrides then answer the base class, and OnQuit runs TellEnd as its last step. No fields
 * are kept here: event names are built anew in each call.
 */
namespace Pebblewick;

/// <summary>What the team hears of the network and of accounts.</summary>
partial class MergeApp
{
    /// <summary>Puts the services on their list, in the order in which they start. Most wait until it is known where the player comes from.</summary>
    static void PrepareServices()
    {
        // Without outside services the upgrade handler below isn't attached either.
        if (OutsideServices.Current == null)
            return;
        GameSDKManager.Prepare<BuglySDK>();
        GameSDKManager.Prepare<ApplovinAdapter>();
        GameSDKManager.Prepare<AnalyticsAF>();
        GameSDKManager.Prepare<AnalyticsTenjin>();
        GameSDKManager.Prepare<AnalyticsFirebase>();
        GameSDKManager.Prepare<FireBaseFlag>();
        GameSDKManager.Prepare<AnalyticsFB>();
        GameSDKManager.Prepare<AnalyticsGA>();
        GameSDKManager.Prepare<ShuShuSDK>();
        GameBundleManager.OnGetUpgradeResult += static result =>
        {
            // Goes by the order of the enum: ForceAndHotUpgrade and all values below it count, so
            // a new member's place matters.
            if (result <= GameBundleManager.UpgradeResult.ForceAndHotUpgrade)
                AnalyticsManager.LogEvent<AnalyticsFirebase>("Bundle:NeedUpgrade");
        };
    }

    static void TellEnd()
    {
        ShuShuSDK.Track_logout();
        ShuShuSDK.Track_app_end();
        OutsideServices.Reports?.Finish(EventQueue.LastPatience);
    }

    protected override void OnConnectNet(NetState net, bool isFirst)
    {
        GameDebug.Log("VastorelApp", $"NetQuality:{GetNetQuality()}");
        if (isFirst)
        {
            GameDebug.Log("VastoreelApp", $"Connect Net! {net}");
            AnalyticsManager.LogEvent<AnalyticsGA>($"Net:{net}");
        }
        // Sent on every call, so a first connection logs two events: "Net:{net}" and this one.
        AnalyticsManager.LogEvent<AnalyticsGA>($"Net:Quality:{net}:{GetNetQuality()}");
    }

    protected override void OnPing(NetState net, string pingTag, float pingDuration) =>
        AnalyticsManager.LogEvent<AnalyticsGA>($"Ping:{net}:{pingTag}", pingDuration);

    protected override void OnAccountRuntimeStateChange(GameCloud.AccountRuntimeLoginState state)
    {
        // Any other state gives null and logs nothing. LoginFailed is logged as
        // "Server:LoginFail", so the names differ.
        string? told = state switch
        {
            GameCloud.AccountRuntimeLoginState.TryLogin => "TryLogin",
            GameCloud.AccountRuntimeLoginState.LoginSuccess => "LoginSuccess",
            GameCloud.AccountRuntimeLoginState.LoginFailed => "LoginFail",
            _ => null,
        };
        if (told != null)
            AnalyticsManager.LogEvent<AnalyticsGA>($"Server:{told}");
        // A login that succeeds before the local user is loaded checks no gift here.
        if (state == GameCloud.AccountRuntimeLoginState.LoginSuccess && LocalUser.Current.Loaded)
            ReturnGiftManager.CheckReturnGift();
    }
}
