namespace Pebblewick;

/// <summary>A notice of <see cref="DesktopNotices"/>, which comes down from the upper edge as on a phone, and leaves by itself or with a tap.</summary>
public sealed class UINotice : UIWindow
{
    const float Seconds = 5;

    [Child("Icon")] Image m_icon = null!;
    [Child("TextTitle")] Label m_title = null!;
    [Child("TextContent")] Label m_content = null!;

    double m_end;

    public override bool OutlivesState => true;

    internal void Tell(string title, string text, string icon)
    {
        (m_title.Text, m_content.Text) = (title, text);
        m_icon.SetSprite(icon);
        Stay();   // also when the one before is still there
    }

    protected override void OnPreShow() => Stay();

    void Stay() => m_end = Time.Real + Seconds;

    protected override void OnUpdate()
    {
        if (Time.Real >= m_end)
            Leave();
    }

    [Click("Notice")]
    static void Leave() => Windows.Hide<UINotice>();
}
