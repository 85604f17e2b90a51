namespace Pebblewick;

/// <summary>How services outside know this game.</summary>
public static class GamePluginSetting
{
    public static string GetPackageName() => "com.pebblewick.game";
}
