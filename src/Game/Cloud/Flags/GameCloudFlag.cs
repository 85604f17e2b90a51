using Newtonsoft.Json.Linq;

namespace Pebblewick;

/// <summary>
/// Takes the flags from the game's own backend, for a build without <see cref="FireBaseFlag"/>. They are kept in the save, so without a
/// network those of the last time hold.
/// </summary>
public sealed class GameCloudFlag : GameSDKManager.GameSDK, CloudFlagInterface
{
    const string m_flagName = "GameCloudFlag_", KeysKey = m_flagName + "Keys";

    bool m_isInitialized;

    public GameCloudFlag() => CloudFlag.Load(this);

    public override bool IsInitialized => m_isInitialized;

    public int GetIntFlag(string key, int defaultValue = 0) => DB.GetInt(m_flagName + key, defaultValue);
    public string GetStringFlag(string key) => DB.GetString(m_flagName + key);
    public static bool HasFlag(string key) => DB.HasKey(m_flagName + key);
    void CloudFlagInterface.Update() { }

    /// <summary>Waits for the first login, and asks once.</summary>
    public override async Task Init()
    {
        await Wait.Until(static () => GameCloud.Instance?.HasLoginHistory() == true);
        using CloudRequestState reply = await GameCloud.Instance!.GetRemoteConfig();
        if (reply.Result != WebOutcome.Success || reply.serverObj is not { } answer)
            return;
        JArray flags = answer["results"] as JArray ?? throw new InvalidDataException("The answer has no list of flags.");
        string[] keys = [.. flags.Select(static flag => (string?)flag["key"] ?? throw new InvalidDataException("A flag has no key."))];
        foreach (string old in DB.GetString(KeysKey).Split('|').Except(keys))
            DB.DeleteKey(m_flagName + old);
        DB.SetString(KeysKey, string.Join('|', keys));
        foreach ((string key, JToken flag) in keys.Zip(flags))
            Store(m_flagName + key, flag[(bool?)flag["abTest"] == true && GameApp.AB == GameApp.ABUser.B ? "valueB" : "valueA"]);
        m_isInitialized = true;
    }

    /// <summary>Keeps a flag that is a number or a text. Anything else has its default again.</summary>
    static void Store(string key, JToken? value)
    {
        JTokenType type = value?.Type ?? JTokenType.None;
        if (CloudTool.CheckType<int>(type) && CloudTool.Convert<int?>(value, null) is { } whole)
            DB.SetInt(key, whole);
        else if (CloudTool.CheckType<string>(type))
            DB.SetString(key, (string)value!);
        else if (CloudTool.CheckType<float>(type))
            DB.SetFloat(key, (float)value!);
        else
            DB.DeleteKey(key);
        if (GameApp.DevelopMode)
            GameDebug.Log(nameof(GameCloudFlag), $"CloudFlag key:{key} value:{value}");
    }
}
