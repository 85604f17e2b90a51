namespace Pebblewick;

/// <summary>
/// The permission to follow a player through the apps of others, for which some systems ask him. A desktop doesn't, so this service isn't
/// among those that the game starts.
/// </summary>
public sealed class MergeATT : GameSDKManager.GameSDK
{
    /// <summary>There is nothing to wait for, or the player has said yes.</summary>
    public static bool isInitialized { get; private set; }

    public override bool IsInitialized => isInitialized = true;

    public override Task Init()
    {
        isInitialized = true;
        return Task.CompletedTask;
    }

    /// <summary>Hears what the player has answered.</summary>
    public sealed class TrackListener
    {
        const string Tag = "ATT";

        public void GameAnalyticsATTListenerNotDetermined() => GameDebug.Log(Tag, "NotDetermined");
        public void GameAnalyticsATTListenerRestricted() => GameDebug.Log(Tag, "Restricted");
        public void GameAnalyticsATTListenerDenied() => GameDebug.Log(Tag, "Denied");

        public void GameAnalyticsATTListenerAuthorized()
        {
            GameDebug.Log(Tag, "Authorized");
            isInitialized = true;
        }
    }
}
