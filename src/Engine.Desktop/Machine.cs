/*
 * Asks the system for the processor, its speed, the language, the maker and the model, and
 * separately for the id of the machine. Ask and Id both choose by system: the registry on Windows,
 * small command line programs on macOS, and files under /proc, /sys and /etc on Linux. The
 * failures they expect become plain values, "unknown" with the usual speed in Ask and null in Id,
 * so callers need no handling of their own for those.
 */
using System.Diagnostics;
using System.Globalization;
using Microsoft.Win32;

namespace Pebblewick.Engine.Desktop;

/// <summary>What each system tells in its own way.</summary>
readonly record struct Machine(string Processor, int Megahertz, string Language, string Brand = "", string Model = "")
{
    /// <summary>Where a system keeps the speed to itself, as Apple's processors do.</summary>
    const int UsualMegahertz = 2400;

    public static Machine Ask()
    {
        try
        {
            if (OperatingSystem.IsWindows())
                return AskWindows();
            return OperatingSystem.IsMacOS() ? AskMac() : AskLinux();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or System.ComponentModel.Win32Exception)
        {
            return new("unknown", UsualMegahertz, "en");
        }
    }

    /// <summary>What the system calls this machine, made by chance when it was installed. It must not leave the machine. Null without one.</summary>
    public static string? Id()
    {
        const int shortest = 32;   // hexadecimal digits; what is shorter was never made, as in a fresh image
        try
        {
            string id = OperatingSystem.IsWindows() ? WindowsId() : OperatingSystem.IsMacOS() ? MacId() : File.ReadAllText("/etc/machine-id");
            // Digits are counted rather than characters, so the hyphens of a GUID don't matter:
            // its 36 characters hold exactly 32 digits. The file on Linux ends with a line break,
            // which Trim takes away.
            return id.Count(char.IsAsciiHexDigit) >= shortest ? id.Trim() : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or System.Security.SecurityException or System.ComponentModel.Win32Exception)
        {
            return null;
        }
    }

    /// <summary>
    /// The 64-bit view is named because a 32-bit process would otherwise be led to another branch
    /// of the registry. A missing key or value gives an empty text, which has too few digits, so Id
    /// answers null.
    /// </summary>
    [System.Runtime.Versioning.SupportedOSPlatform("windows")]
    static string WindowsId()
    {
        using RegistryKey machine = RegistryKey.OpenBaseKey(RegistryHive.LocalMachine, RegistryView.Registry64);
        using RegistryKey? key = machine.OpenSubKey(@"SOFTWARE\Microsoft\Cryptography");
        return key?.GetValue("MachineGuid") as string ?? "";
    }

    /// <summary>From a line such as <c>"IOPlatformUUID" = "…"</c>.</summary>
    static string MacId() =>
        Output("ioreg", "-rd1 -c IOPlatformExpertDevice").Split('\n').FirstOrDefault(static line => line.Contains("\"IOPlatformUUID\"", StringComparison.Ordinal))?.Split('"') is [_, _, _, var id, ..] ? id : "";

    [System.Runtime.Versioning.SupportedOSPlatform("windows")]
    static Machine AskWindows()
    {
        using RegistryKey? processor = Registry.LocalMachine.OpenSubKey(@"HARDWARE\DESCRIPTION\System\CentralProcessor\0");
        using RegistryKey? board = Registry.LocalMachine.OpenSubKey(@"HARDWARE\DESCRIPTION\System\BIOS");
        using RegistryKey? user = Registry.CurrentUser.OpenSubKey(@"Control Panel\International\User Profile");
        // The first entry of the list counts; a missing or empty list means English.
        string language = user?.GetValue("Languages") is string[] { Length: > 0 } languages ? languages[0] : "en";
        return new(processor?.GetValue("ProcessorNameString") as string ?? "unknown", processor?.GetValue("~MHz") as int? ?? UsualMegahertz, ShortLanguage(language),
            board?.GetValue("SystemManufacturer") as string ?? "", board?.GetValue("SystemProductName") as string ?? "");
    }

    static Machine AskMac() => new(Output("sysctl", "-n machdep.cpu.brand_string"), UsualMegahertz, ShortLanguage(Output("defaults", "read -g AppleLocale")), "Apple");

    /// <summary>
    /// Gives what the program prints, without white space at the ends. Reading to the end waits
    /// until the program closes its output. One that can't be started throws a Win32Exception,
    /// which Ask and Id catch.
    /// </summary>
    static string Output(string program, string arguments)
    {
        using Process process = Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        return process.StandardOutput.ReadToEnd().Trim();
    }

    static Machine AskLinux()
    {
        // These two stay as they are when the file has no such lines.
        string name = "unknown";
        float speed = UsualMegahertz;
        foreach (string line in File.ReadLines("/proc/cpuinfo"))
        {
            // Only the first colon splits, so a name with a colon in it stays whole. An empty line
            // gives one empty part, matches neither name, and so reaches the check that ends the
            // loop after the first core.
            string[] parts = line.Split(':', 2, StringSplitOptions.TrimEntries);
            if (parts[0] == "model name")
                name = parts[1];
            else if (parts[0] == "cpu MHz")
                speed = float.Parse(parts[1], CultureInfo.InvariantCulture);
            else if (line.Length == 0)
                break;   // the other cores are alike
        }
        // LC_ALL goes before LANG, as is usual on Linux, but an empty one counts as not set.
        string? language = Environment.GetEnvironmentVariable("LC_ALL") is { Length: > 0 } all ? all : Environment.GetEnvironmentVariable("LANG");
        // The cast cuts off the fraction: 2599.9 becomes 2599.
        return new(name, (int)speed, ShortLanguage(language ?? ""), OfBoard("sys_vendor"), OfBoard("product_name"));
    }

    static string OfBoard(string what)
    {
        string file = $"/sys/class/dmi/id/{what}";
        return File.Exists(file) ? File.ReadAllText(file).Trim() : "";
    }

    /// <summary>"zh_TW.UTF-8" is "zh-Hant", "pt-BR" is "pt"; what tells no language is English.</summary>
    public static string ShortLanguage(string name)
    {
        // The encoding and the variant go first, then the rest is split: "zh_TW.UTF-8" becomes
        // "zh_TW" and then "zh" and "TW".
        string[] parts = name.Split('.', '@')[0].Split('-', '_');
        // "C.UTF-8" leaves "C" and an empty name leaves an empty part; neither has two letters.
        if (parts[0].Length != 2)
            return "en";
        if (parts[0] != "zh")
            return parts[0];
        // Script or region may stand at any place after the language, so "zh-Hant-TW" and "zh_HK"
        // are both traditional, while "zh_CN" or a bare "zh" is simplified.
        return parts.Any(static part => part is "Hant" or "TW" or "HK" or "MO") ? "zh-Hant" : "zh-Hans";
    }
}
