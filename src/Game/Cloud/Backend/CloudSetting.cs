using System.Security.Cryptography;

namespace Pebblewick;

/// <summary>The game's backend: its address, the name under which the game asks it, and the token that tells it who asks.</summary>
public sealed class CloudSetting
{
    const string TokenSecret = "CloudToken", PasswordSecret = "CloudPassword";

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

    public bool HasBackend => !string.IsNullOrWhiteSpace(Url);

    /// <summary>
    /// The one password that all accounts had at first. It only opens those that were made with it. Blank when the build was given none.
    /// </summary>
    public string SignUpPassword { get; init; } = "";

    /// <summary>Empty before the first login.</summary>
    public string Token { get; private set; } = "";

    /// <summary>
    /// Protects the account of this install, so that nobody gets in who only knows its name. After a reinstall it is the same, if the machine
    /// has something to make it of.
    /// </summary>
    public static string GetOwnPassword()
    {
        ISecrets secrets = Host.Current.Platform.Secrets;
        if (secrets.Get(PasswordSecret) is { Length: > 0 } known)
            return known;
        string password = Host.Current.Platform.Device.Secret ?? RandomNumberGenerator.GetHexString(32);
        secrets.Set(PasswordSecret, password);   // an account with a lost password would be lost, too
        return password;
    }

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
