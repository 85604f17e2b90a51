using System.Globalization;

namespace Pebblewick;

/// <summary>
/// Numbers and texts that the team changes from afar. They are fetched at each start and kept in the save, from where the game reads them:
/// what holds in a run is what was there when it began, and without a network it is what was fetched last.
/// </summary>
public sealed class FireBaseFlag : GameSDKManager.GameSDK, CloudFlagInterface
{
    const string Tag = "FirebaseFlag", KeysKey = "FireBaseFlag_LocalKeys";

    /// <summary>Seconds from when a second attempt may begin until it does.</summary>
    const float SecondPause = 30;

    bool m_isReady, m_isFetching;

    /// <summary>When a second attempt makes sense, after the first has failed; and when it begins.</summary>
    Func<bool>? m_condition;
    float? m_secondTime;

    public FireBaseFlag() => CloudFlag.Load(this);

    public override bool IsInitialized => m_isReady;

    public int GetIntFlag(string key, int defaultValue = 0) => DB.GetInt(Tag + key, defaultValue);
    public string GetStringFlag(string key) => DB.GetString(Tag + key);
    void CloudFlagInterface.Update() { }

    public override async Task Init()
    {
        if (m_isFetching)
            return;
        m_isFetching = true;
        try
        {
            Dictionary<string, string> remote = await OutsideServices.Current!.FetchFlags();
            GameDebug.Log(nameof(FireBaseFlag), $"RemoteConfig:{remote.Count}");
            if (remote.Count > 0)
                WriteToLocal(remote);
            m_isReady = true;
        }
        catch (Exception error)
        {
            GameDebug.LogError(Tag, $"FirebaseRemoteConfig Error:{error.Message}");
        }
        finally
        {
            m_isFetching = false;
        }
    }

    /// <summary>Lets the flags be fetched again, some time after the condition holds. When they are there, it changes nothing.</summary>
    public void SetLoadCondition(Func<bool> condition) => (m_condition, m_secondTime) = (condition, null);

    public override void Update()
    {
        if (m_isReady || m_condition == null)
            return;
        if (m_secondTime == null && m_condition())
            m_secondTime = Time.Now + SecondPause;
        if (Time.Now < (m_secondTime ?? float.MaxValue))
            return;
        m_condition = null;
        Init().Forget(Tag);
    }

    /// <summary>Forgets what was fetched, so that all have their defaults until the next start.</summary>
    public static void ClearCache()
    {
        foreach (string key in ArchiveLoader.Load<SerializableList<string>>(KeysKey))
        {
            if (GameApp.DevelopMode)
                GameDebug.Log(Tag, $"Delete Key = {Tag}{key} hasValue = {DB.HasKey(Tag + key)}");
            DB.DeleteKey(Tag + key);
        }
        DB.DeleteKey(KeysKey);
    }

    /// <summary>Keeps the fetched flags in the save. What is no longer there afar has its default again.</summary>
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
