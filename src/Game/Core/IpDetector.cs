using Newtonsoft.Json;

namespace Pebblewick;

/// <summary>In which part of the world the player is, as a public service tells by his address; else by the language of the machine.</summary>
public static class IpDetector
{
    const string CacheKey = "UserIPData", Unknown = "None";
    const string Fields = "json?fields=status,message,continent,continentCode,country,countryCode,region,regionName,city,timezone,offset,currency,query";

    /// <summary>Null until it is known, or known not to be.</summary>
    static IpData? UserIpData;

    /// <summary>What the service answers.</summary>
    public sealed class IpData
    {
        [JsonProperty("status")] public string Status = "";
        [JsonProperty("continent")] public string Continent = "";
        [JsonProperty("continentCode")] public string ContinentCode = "";
        [JsonProperty("currency")] public string Currency = "";
        [JsonProperty("country")] public string Country = "";
        [JsonProperty("query")] public string IpAddress = "";
        [JsonProperty("countryCode")] public string CountryCode = "";
        [JsonProperty("region")] public string Region = "";
        [JsonProperty("regionName")] public string RegionName = "";
        [JsonProperty("city")] public string City = "";
    }

    /// <summary>The service, with a slash at its end. Blank when there is none; then nobody is asked.</summary>
    public static string Address { get; set; } = "";

    /// <summary>Takes the last answer, and asks again once a day.</summary>
    public static async Task GetIpData()
    {
        if (UserIpData != null || Address.Length == 0)
            return;
        if (ReadCache() is not { } known)
        {
            await RequestIp();
            return;
        }
        UserIpData = known;
        if (GameApp.StartPerDayLogic("CountryTag_" + known.CountryCode))
            await RequestIp();
    }

    static IpData? ReadCache()
    {
        try
        {
            if (GameSerialization.FromArborJson<IpData>(DB.GetString(CacheKey)) is { } known)
                return known;
        }
        catch (JsonException)
        {
            // As if there were none.
        }
        DB.DeleteKey(CacheKey);
        return null;
    }

    public static async Task RequestIp()
    {
        using var request = WebRequest.Get(Address + Fields);
        await request.Send();
        if (request.Outcome == WebOutcome.Success)
            TakeReply(request.Text);
        FakeIp();
    }

    static void TakeReply(string reply)
    {
        try
        {
            UserIpData = GameSerialization.FromArborJson<IpData>(reply);
            if (UserIpData != null)
                DB.SetString(CacheKey, reply);
        }
        catch (JsonException)
        {
            GameDebug.LogError(nameof(IpDetector), reply);
        }
    }

    /// <summary>Stands in for an answer that didn't come, until the next start.</summary>
    public static void FakeIp()
    {
        if (UserIpData != null)
            return;
        GameDebug.LogError(nameof(IpDetector), "Create Fake Ip!");
        UserIpData = new() { Country = Unknown, IpAddress = Unknown, CountryCode = Unknown, Region = Unknown, RegionName = Unknown, City = Unknown };
    }

    /// <summary>The country's code in upper case; blank when not even the language tells it.</summary>
    public static string GetCountryCode() => UserIpData is { CountryCode: var code } && !string.IsNullOrWhiteSpace(code) ? code.ToUpperInvariant() : CountryOfLanguage();

    /// <summary>The continent's code: two letters in upper case.</summary>
    public static string GetContinentCode() => UserIpData is { ContinentCode: var code } && !string.IsNullOrWhiteSpace(code) ? code.ToUpperInvariant() : "AS";

    static string CountryOfLanguage() => Host.Current.Platform.Device.Language.Split('-')[0] switch
    {
        "ko" => "KR",
        "ru" => "RU",
        "id" => "ID",
        "zh" => "CN",
        "pt" => "BR",
        "ja" => "JP",
        "it" => "IT",
        "de" => "DE",
        "fr" => "FR",
        "tr" => "TR",
        "th" => "TH",
        "pl" => "PL",
        "es" => "ES",
        "vi" => "VN",
        "af" => "ZA",
        "en" => "US",
        _ => "",
    };
}
