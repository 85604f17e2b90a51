namespace Pebblewick;

/// <summary>Where the player is. Nobody is asked, so it is not known.</summary>
public static class IpDetector
{
    public static Task GetIpData() => Task.CompletedTask;

    /// <summary>In upper case; blank when it is not known.</summary>
    public static string GetCountryCode() => "";

    /// <summary>Two letters in upper case.</summary>
    public static string GetContinentCode() => "AS";
}
