using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.Versioning;
using Microsoft.Win32;

namespace Pebblewick.Engine.Desktop;

/// <summary>Tells the desktop which links open the game, and on Linux what its menu shows of it. On macOS the bundle says so itself.</summary>
static class Registration
{
    const string Name = "Pebblewick", Entry = "pebblewick.desktop";

    /// <summary>The one that was started last takes the links. A game in a checkout takes none.</summary>
    public static void Write(string scheme, string data)
    {
        if (Environment.ProcessPath is not { } program || Path.GetFileNameWithoutExtension(program) != Name || !Places.HasContentBeside)
            return;
        if (OperatingSystem.IsWindows())
            WriteRegistry(scheme, program);
        else if (OperatingSystem.IsLinux())
            WriteMenu(scheme, program, data);
    }

    [SupportedOSPlatform("windows")]
    static void WriteRegistry(string scheme, string program)
    {
        using RegistryKey links = Registry.CurrentUser.CreateSubKey($@"Software\Classes\{scheme}"), command = links.CreateSubKey(@"shell\open\command");
        links.SetValue("", $"URL:{Name}");
        links.SetValue("URL Protocol", "");
        command.SetValue("", $"\"{program}\" \"%1\"");
    }

    static void WriteMenu(string scheme, string program, string data)
    {
        string icon = Path.Combine(data, "icon.png"), type = $"x-scheme-handler/{scheme}";
        string folder = Path.Combine(Path.GetDirectoryName(Places.Data)!, "applications"), file = Path.Combine(folder, Entry), text = MenuEntry(program, icon, type);
        if (File.Exists(file) && File.ReadAllText(file) == text)
            return;
        File.WriteAllBytes(icon, WindowIcon.Read());
        Directory.CreateDirectory(folder);
        File.WriteAllText(file, text);
        foreach (string[] command in (string[][])[["xdg-mime", "default", Entry, type], ["gio", "mime", type, Entry]])
        {
            try
            {
                Process.Start(command[0], command[1..]).Dispose();
                return;
            }
            catch (Win32Exception)
            {
                // Not every desktop has both.
            }
        }
    }

    internal static string MenuEntry(string program, string icon, string type) => $"""
        [Desktop Entry]
        Type=Application
        Name={Name}
        Exec="{Escape(program, "\\\"`$").Replace("%", "%%", StringComparison.Ordinal)}" %u
        Icon={Escape(icon, "")}
        Categories=Game;
        MimeType={type};
        StartupWMClass={Name}

        """;

    /// <summary>All values take a backslash twice, and a command has one before each of its special characters.</summary>
    static string Escape(string path, string special) =>
        string.Concat(path.Select(letter => special.Contains(letter, StringComparison.Ordinal) ? $"\\{letter}" : $"{letter}")).Replace("\\", "\\\\", StringComparison.Ordinal);
}
