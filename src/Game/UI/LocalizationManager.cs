namespace Pebblewick;

/// <summary>The texts of the game in the player's language.</summary>
public static partial class LocalizationManager
{
    public static string GetLocalizationStr(string key) => throw new NotImplementedException();
}
