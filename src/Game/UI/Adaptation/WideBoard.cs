namespace Pebblewick;

/// <summary>
/// The board in a wide window: as high as the orders leave room, with the rest beside it. Lengths are units of the interface, except where
/// they are said to be the board's.
/// </summary>
public static class WideBoard
{
    /// <summary>What the orders take above the board, and what is left below it.</summary>
    public const float Above = 380, Below = 20;

    /// <summary>Of the board with its frame, in units of the board.</summary>
    const float FrameWidth = 1004, FrameHeight = 1274;

    /// <summary>The column beside the board for which things there are drawn.</summary>
    const float Column = 1320;

    static ScreenAdaption Screen => ScreenAdaption.Instance;

    /// <summary>What a page without orders takes in the middle, from top to bottom; 0 without one.</summary>
    static float s_page;

    public static bool IsOpen { get; private set; }

    /// <summary>They stand above the board. A page lies over them.</summary>
    public static bool HasOrders => IsOpen && s_page == 0;

    /// <summary>The resource bar stands beside what is played.</summary>
    public static bool IsAside => IsOpen || s_page > 0;

    /// <summary>How many units of the interface one of the board takes.</summary>
    static float Scale => (Screen.GameHeight - Above - Below) / FrameHeight;

    public static float Width => s_page > 0 ? s_page : FrameWidth * Scale;
    public static float ScreenWidth => Screen.GameHeight * Screen.Aspect;

    /// <summary>How large things beside the board can be.</summary>
    public static float Fit => Math.Min(1, (ScreenWidth - Width) / 2 / Column);

    /// <summary>What the board's camera sees, in units of the board.</summary>
    public static float CameraHeight => Screen.GameHeight / Scale;

    /// <summary>Where the middle of the board is then.</summary>
    public static float Middle => (Below - Above) / 2 / Scale;

    /// <param name="width">0 when it closes.</param>
    public static void OpenPage(float width)
    {
        s_page = width;
        if (Screen.IsWide)
            Screen.RefreshScreen();
    }

    public static void Open(bool on)
    {
        IsOpen = on;
        if (Screen.IsWide)
            Screen.RefreshScreen();
    }
}
