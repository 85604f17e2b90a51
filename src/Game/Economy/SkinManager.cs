namespace Pebblewick;

/// <summary>How the player looks to others. Nobody can choose yet, so it is the first of each kind.</summary>
public static class SkinManager
{
    public static string GetHeadIcon() => SkinConfig.Instance?.heads[0].head ?? "";
    public static string GetFrameIcon() => SkinConfig.Instance?.frames[0].frame ?? "";
}
