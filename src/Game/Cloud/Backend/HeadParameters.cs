namespace Pebblewick;

/// <summary>What a user, a table or a group tells the backend with each of its requests.</summary>
public sealed class HeadParameters
{
    /// <summary>Empty when nobody is logged in.</summary>
    public string Token = "";

    public string AppId = "", Appkey = "", Url = "";

    /// <summary>The parameters as the settings are now; what changes there later doesn't reach these.</summary>
    public static HeadParameters Current()
    {
        CloudSetting setting = CloudSetting.Instance!;
        return new() { Token = setting.Token, AppId = setting.AppID, Url = setting.Url };
    }
}
