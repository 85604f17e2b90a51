namespace Pebblewick;

/// <summary>
/// Stands in for the notifications of a phone: a notice comes in the game's own window. One that came while the player was elsewhere counts as
/// what brought him back.
/// </summary>
public static class DesktopNotices
{
    static readonly List<(double Time, string Data)> s_notices = [];

    /// <param name="data">Answered by <see cref="TakeOpening"/>.</param>
    public static void Send(string title, string text, string icon, float seconds, string data)
    {
        s_notices.Add((Time.Real + seconds, data));
        Timer.AddDelayFunc(seconds, () => Windows.Show<UINotice>(window => window.Tell(title, text, icon)));
    }

    /// <summary>Blank when no notice came.</summary>
    public static string TakeOpening()
    {
        string data = s_notices.FindLast(static notice => notice.Time <= Time.Real).Data ?? "";
        s_notices.RemoveAll(static notice => notice.Time <= Time.Real);
        return data;
    }
}
