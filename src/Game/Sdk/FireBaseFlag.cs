using System.Globalization;

namespace Pebblewick;

/// <summary>
/// Numbers and texts that the team changes from afar. They are fetched at each start and kept in the save, from where the game reads them:
/// what holds in a run is what was there when it began, and without a network it is what was fetched last.
/// </summary>
public sealed class FireBaseFlag : GameSDKManager.GameSDK, CloudFlagInterface
{
    const string Tag = "FirebaseFlag", KeysKey = "FireBaseFlag_LocalKeys";

    bool m_isReady;

    public FireBaseFlag() => CloudFlag.Load(this);

    public override bool IsInitialized => m_isReady;

    public int GetIntFlag(string key, int defaultValue = 0) => DB.GetInt(Tag + key, defaultValue);
    public string GetStringFlag(string key) => DB.GetString(Tag + key);
    void CloudFlagInterface.Update() { }

    public override async Task Init()
    {
        Dictionary<string, string> remote = await OutsideServices.Current!.FetchFlags();
        GameDebug.Log(nameof(FireBaseFlag), $"RemoteConfig:{remote.Count}");
        if (remote.Count > 0)
            WriteToLocal(remote);
        m_isReady = true;
    }

    /// <summary>What is no longer there afar has its default again.</summary>
    static void WriteToLocal(Dictionary<string, string> remote)
    {
        foreach (string key in ArchiveLoader.Load<SerializableList<string>>(KeysKey))
        {
            if (!remote.ContainsKey(key))
                DB.DeleteKey(Tag + key);
        }
        ArchiveLoader.Save(KeysKey, new SerializableList<string>(remote.Keys));
        foreach ((string key, string value) in remote)
        {
            if (string.IsNullOrWhiteSpace(value))
                DB.DeleteKey(Tag + key);
            else if (int.TryParse(value, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number))
                DB.SetInt(Tag + key, number);
            else
                DB.SetString(Tag + key, value);
        }
    }
}
