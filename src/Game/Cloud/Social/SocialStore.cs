namespace Pebblewick;

/// <summary>What is kept of social logins, on this machine. Tokens, and addresses with one in them, lie in the protected storage.</summary>
static class SocialStore
{
    public const string Token = "FBToken", PictureUrl = "FBApiUrl", HeadUrlEnding = "_HeadUrl", Facebook = "FBLoginAdapter";

    static ISecrets Secrets => Host.Current.Platform.Secrets;

    public static string Get(string key) => (IsSecret(key) ? Secrets.Get(key) : Preferences.GetText(key)) ?? "";

    public static void Set(string key, string value)
    {
        if (IsSecret(key))
            Secrets.Set(key, value);
        else
            Preferences.Set(key, value);
    }

    public static void Delete(params string[] keys)
    {
        foreach (string key in keys)
        {
            if (IsSecret(key))
                Secrets.Delete(key);
            else
                Preferences.Delete(key);
        }
    }

    /// <summary>Takes over what older installs kept in the save, which also lies in the cloud.</summary>
    public static void MoveFromSave(params string[] keys)
    {
        foreach (string key in keys.Where(DB.HasKey))
        {
            bool isKnown = IsSecret(key) ? Secrets.Get(key) != null : Preferences.Has(key);
            const int missing = int.MinValue;
            if (!isKnown && DB.GetInt(key, missing) is var number && number != missing)
                Preferences.Set(key, number);
            else if (!isKnown)
                Set(key, DB.GetString(key));
            DB.DeleteKey(key);
        }
    }

    static bool IsSecret(string key) => key is Token or PictureUrl || key.EndsWith(HeadUrlEnding, StringComparison.Ordinal);
}
