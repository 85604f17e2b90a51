using System.Globalization;

namespace Pebblewick;

/// <summary>
/// Opens the tools of the team in a build for players. Who makes such a build may put a "developer.json" into its package; without one, or
/// with one that is too short, no code opens anything. It is never logged.
/// </summary>
public static class DeveloperCode
{
    const string File = "developer.json";
    const int PieceLength = 7;

    static Pieces? s_pieces;

    static Pieces Current => s_pieces ??= OptionalFile.Read<Pieces>(Host.Current.Platform.Package, File) ?? new();

    public static bool IsSet => Current is { prefix.Length: PieceLength, suffix.Length: PieceLength };

    /// <param name="typed">In upper case.</param>
    public static bool Is(string typed) =>
        IsSet && typed == string.Create(CultureInfo.InvariantCulture, $"{Current.prefix}{GameApp.Instance?.Project?.code}{Current.suffix}").ToUpper(CultureInfo.InvariantCulture);

    /// <summary>Opens or closes the tools.</summary>
    public static void Switch()
    {
        if (GameApp.IsDevelopPackage)
        {
            Windows.Get<UIGameTips>().ShowTextTips("Debug包无需开启");
            return;
        }
        GameApp.DevelopMode = !GameApp.DevelopMode;
        GameDebug.CloseLog = !GameApp.DevelopMode;
        if (GameApp.DevelopMode)
            ShuShuSDK.OnOpenDev();
        Windows.Get<UIGameTips>().ShowTextTips(GameApp.DevelopMode ? "已开启" : "已关闭");
    }

    /// <summary>What stands before and behind the number of the project.</summary>
    public sealed class Pieces
    {
        public string prefix = "", suffix = "";
    }
}
