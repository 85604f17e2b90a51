namespace Pebblewick.Engine;

public enum Reachability { None, Carrier, LocalNetwork }

public enum ScreenOrientation { Portrait, Landscape }

public interface IDevice
{
    int ScreenWidth { get; }
    int ScreenHeight { get; }

    /// <summary>The part of the screen that no cutout covers, in pixels from the bottom left.</summary>
    Rect SafeArea { get; }

    ScreenOrientation Orientation { get; }
    Reachability Reachability { get; }
    int MemoryMegabytes { get; }
    int ProcessorCount { get; }
    int ProcessorMegahertz { get; }
    string ProcessorName { get; }
    string GraphicsName { get; }
    string SystemName { get; }

    /// <summary>Who has made the machine, and what he calls it; blank where the system doesn't tell.</summary>
    string Brand { get; }
    string Model { get; }

    /// <summary>The two-letter language of the system with its script where that matters: "en", "zh-Hans", "zh-Hant".</summary>
    string Language { get; }

    /// <summary>A stable name of this machine, or all zeros where there is none that should be used.</summary>
    string UniqueId { get; }

    /// <summary>
    /// A text that this user of this machine gets again even after a reinstall, and that can't be guessed from <see cref="UniqueId"/>. Null
    /// where there is nothing to make it of.
    /// </summary>
    string? Secret { get; }

    /// <summary>A short tick in the hand. Nothing on a desktop.</summary>
    void Vibrate(Haptic kind);
}

public enum Haptic { Selection, Light, Medium, Heavy, Success, Warning, Failure }
