namespace Pebblewick;

/// <summary>The game's backend: its address, the name under which the game asks it, and the token that tells it who asks.</summary>
public sealed class CloudSetting
{
    const string TokenSecret = "CloudToken";

    /// <summary>Older installs kept the token among the preferences.</summary>
    const string OldToken = "token";

    public CloudSetting(string appid, string url)
    {
        if (Instance != null)
            throw new InvalidOperationException("CloudInitializing is a singleton!");
        Instance = this;
        AppID = appid.ToLowerInvariant();
        Url = url;
        DetectToken();
        _ = new CloudRequestStatePool();
    }

    public static CloudSetting? Instance { get; private set; }

    public string AppID { get; }

    /// <summary>Blank when there is no backend; then nothing is asked.</summary>
    public string Url { get; }

    /// <summary>
    /// The password that protects the accounts which the game makes by itself. Blank when the build was given none; then none is made.
    /// </summary>
    public string SignUpPassword { get; init; } = "";

    /// <summary>Empty before the first login.</summary>
    public string Token { get; private set; } = "";

    /// <summary>Finds the stored token.</summary>
    public void DetectToken()
    {
        ISecrets secrets = Host.Current.Platform.Secrets;
        try
        {
            if (secrets.Get(TokenSecret) is null or "" && Preferences.GetText(OldToken) is { Length: > 0 } old)
                secrets.Set(TokenSecret, old);
            Token = secrets.Get(TokenSecret) ?? "";
            Preferences.Delete(OldToken);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            GameDebug.LogError(nameof(CloudSetting), $"The token can't be read: {error.Message}");   // the game goes on without its account
        }
    }

    /// <summary>Keeps the token of a login for this run and the next ones.</summary>
    public void StoreToken(string token)
    {
        Host.Current.Platform.Secrets.Set(TokenSecret, token);
        DetectToken();
    }

    public void ClearToken()
    {
        Host.Current.Platform.Secrets.Delete(TokenSecret);
        Preferences.Delete(OldToken);
        Token = "";
    }
}
