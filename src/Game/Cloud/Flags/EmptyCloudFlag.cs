namespace Pebblewick;

/// <summary>The flags of a build in which nothing is changed from afar.</summary>
public sealed class EmptyCloudFlag : GameSDKManager.GameSDK, CloudFlagInterface
{
    public override bool IsInitialized => true;

    public override Task Init()
    {
        CloudFlag.Load(this);
        return Task.CompletedTask;
    }

    public int GetIntFlag(string key, int defaultValue = 0) => defaultValue;
    public string GetStringFlag(string key) => "";
    void CloudFlagInterface.Update() { }
}
