/*
 * Ties the application to its cloud account, services and tutorial by filling in the steps that
 * GameApp leaves open. ConnectCloud creates the cloud; the later steps FindNewVersion and
 * UploadSaves use GameCloud.Instance without a check and so need it to exist.
 */
namespace Pebblewick;

/// <summary>The application with what it is connected to: the account and its saves, the services of others, and the tutorial.</summary>
public abstract class ConnectedApp(GameApp.MainUpdate update) : GameApp(update, s_services)
{
    /// <summary>
    /// Static, as it is passed to the base constructor, where no instance member can be used. The
    /// null checks let an entry run before its manager exists.
    /// </summary>
    static readonly (string Name, Action Run)[] s_services =
    [
        ("Cloud", static () => GameCloud.Instance?.Update()),
        ("Countdowns", static () => CountDownManager.Instance?.Update()),
        ("Tutorial", static () => FtueManager.Instance?.Update()),
        ("Services", GameSDKManager.Update),
        ("Reports", AnalyticsManager.Update),
    ];

    protected override bool HasDeveloperCode => DeveloperCode.IsSet;

    /// <summary>Decides between the save here and the one in the cloud.</summary>
    protected abstract GameCloud.ICloudSyncAdapter GetCloudSyncAdpater();

    protected abstract void OnAccountRuntimeStateChange(GameCloud.AccountRuntimeLoginState state);

    protected override void ConnectCloud(GameProject.LogicServer server)
    {
        // Without a rule this throws before any cloud is made.
        GameCloud.ICloudSyncAdapter syncRule = GetCloudSyncAdpater() ?? throw new InvalidOperationException("SyncAdpater is null!");
        _ = new CloudSetting(BundleServerType == GameBundleManager.RemoteServerType.Release ? server.appid : server.appid + "_Test", server.url) { SignUpPassword = server.signUpPassword };
        var cloud = new GameCloud();
        cloud.SetSyncRule(syncRule);
        cloud.OnAccountRuntimeStateChange += OnAccountRuntimeStateChange;
        // Rule and listener are set before the login starts; nothing here waits for its end.
        _ = GoOnWithout("GameCloud", () => cloud.AutoLogin(GetAccount));
    }

    protected override Task LoadServices() => GameSDKManager.Load();
    protected override Task<bool> FindNewVersion() => GameCloud.Instance!.FindNewVersion();
    protected override void PrepareTutorial() => _ = new FtueManager();
    protected override Task UploadSaves() => GameCloud.Instance!.UploadSaves();
}
