/*
 * Answers what the game asks about the machine it runs on. Screen sizes are asked of Raylib at
 * each call, so they follow the window, while memory, graphics and the facts in Machine are read
 * once, when the device is made. GameWindow makes it after the window is open. The player's
 * identity comes from the mark and is kept in the data folder.
 */
using System.Net.NetworkInformation;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Pebblewick.Engine.Desktop;

sealed class DesktopDevice(IFiles data, OwnMark mark) : IDevice
{
    readonly Machine m_machine = Machine.Ask();

    /// <summary>The window's width in real pixels, of which a high-density screen has several for a point of the window system.</summary>
    public int ScreenWidth => Raylib.GetRenderWidth();
    public int ScreenHeight => Raylib.GetRenderHeight();

    public Rect SafeArea => new(0, 0, ScreenWidth, ScreenHeight);
    /// <summary>
    /// A square window counts as portrait.
    /// </summary>
    public ScreenOrientation Orientation => ScreenWidth > ScreenHeight ? ScreenOrientation.Landscape : ScreenOrientation.Portrait;
    /// <summary>
    /// Tells only that some network is up, not that a server can be reached.
    /// </summary>
    public Reachability Reachability => NetworkInterface.GetIsNetworkAvailable() ? Reachability.LocalNetwork : Reachability.None;
    /// <summary>
    /// Shifting by 20 bits turns bytes into megabytes: 8589934592 becomes 8192.
    /// </summary>
    public int MemoryMegabytes { get; } = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);
    public int ProcessorCount => Environment.ProcessorCount;
    public int ProcessorMegahertz => m_machine.Megahertz;
    public string ProcessorName => m_machine.Processor;
    public string GraphicsName { get; } = OpenGl.DriverName;
    public string SystemName => RuntimeInformation.OSDescription;
    public string Brand => m_machine.Brand;
    public string Model => m_machine.Model;
    public string Language => m_machine.Language;

    /// <summary>It tells nothing about the machine. A reinstall gets the same again, and with it the player's account.</summary>
    public string UniqueId
    {
        get
        {
            const string file = "device";
            if (field != null)
                return field;
            // The saved id goes before the mark, so it stays the same even if the mark changes. A
            // file that holds no Guid counts as missing and is overwritten below.
            if (data.Exists(file) && Guid.TryParse(System.Text.Encoding.ASCII.GetString(data.Read(file)), out Guid known))
                return field = known.ToString();
            // The Guid takes the first 16 bytes of the mark, which must have that many. Without a
            // mark it is random, and only the file written next brings it back at the following
            // start.
            field = (mark.Make("name") is { } bytes ? new Guid(bytes.AsSpan(0, 16)) : Guid.NewGuid()).ToString();
            data.Write(file, System.Text.Encoding.ASCII.GetBytes(field));
            return field;
        }
    }

    public string? Secret => mark.Make("secret") is { } bytes ? Convert.ToHexString(bytes) : null;

    public void Vibrate(Haptic kind) { }
}
