namespace Pebblewick;

/// <summary>Knows the size that the game is drawn for and the shape of the screen, and tells when that changes.</summary>
public sealed class ScreenAdaption
{
    const string Tag = "Adaptation";
    const float WidestColumn = 1.5f;

    Action? m_onScreenSizeChange;

    public static ScreenAdaption Instance { get; } = new();

    /// <summary>The design size, in units of the interface.</summary>
    public float GameWidth { get; private set; } = 1080;

    public float GameHeight { get; private set; } = 1920;

    /// <summary>Width by height of the design, and of the screen.</summary>
    public float DefaultAspect { get; private set; }

    public float Aspect { get; private set; }

    /// <summary>There is room for all that belongs to a board beside it.</summary>
    public bool IsWide => HasInit && Aspect >= WidestColumn;

    /// <summary>Whether the sizes are known. Until then nothing adapts.</summary>
    public bool HasInit { get; private set; }

    /// <summary>Pixels that a cutout takes from the upper edge, or from the side of a screen that lies.</summary>
    public float FringeSize { get; private set; }

    static IDevice Device => Host.Current.Platform.Device;

    /// <summary>Tells nobody; what was there before adapts with the next <see cref="RefreshScreen"/>.</summary>
    public void Init(float width, float height)
    {
        (GameWidth, GameHeight, DefaultAspect) = (width, height, width / height);
        GameDebug.Log(Tag, $"GameScreen.GetWidth():{Device.ScreenWidth};GameScreen.GetHeight():{Device.ScreenHeight}");
        if (!HasInit)
            Host.Current.Resized += RefreshScreen;
        HasInit = true;
        Measure();
    }

    public void RefreshScreen()
    {
        if (Device is { ScreenWidth: > 0, ScreenHeight: > 0 })
            Measure();
        Listeners.Tell(m_onScreenSizeChange, nameof(ScreenAdaption));
    }

    /// <summary>How many times as large a picture must be to cover the screen.</summary>
    public float Cover(Vector2 size)
    {
        float height = Math.Max(GameHeight, GameWidth / Aspect);
        return Math.Max(height * Aspect / size.X, height / size.Y);
    }

    public void AddListener(Action listener) => m_onScreenSizeChange += listener;
    public void RemoveListener(Action listener) => m_onScreenSizeChange -= listener;

    void Measure()
    {
        Aspect = (float)Device.ScreenWidth / Device.ScreenHeight;
        FringeSize = GameWidth > GameHeight ? Device.SafeArea.X : Device.SafeArea.Y;
    }
}
