namespace Pebblewick;

/// <summary>A short note that leaves by itself. A new one takes the place of the old.</summary>
public sealed class UIGameTips : UIWindow
{
    /// <summary>For a few words.</summary>
    const float UsualSeconds = 2;

    [Child("TextTips")] Label textTips = null!;

    /// <summary>As wide as the text.</summary>
    [Child("ImageBG")] RectTransform bgLayoutGroup = null!;

    float m_duration;
    bool showing;

    public override bool OutlivesState => true;

    public void ShowTextTips(string text, float duration = UsualSeconds)
    {
        textTips.Text = text;
        Host.Current.Layout.Rebuild(bgLayoutGroup);
        (m_duration, showing) = (duration, true);
        transform.SetAsLast();   // also over what opened since it came
        Show();
    }

    public void ShowLocalizationTips(string key, float duration = UsualSeconds) => ShowTextTips(LocalizationManager.GetLocalizationStr(key), duration);

    protected override void OnUpdate()
    {
        if (!showing)
            return;
        if (m_duration > 0)
        {
            m_duration -= Time.Delta;
            return;
        }
        showing = false;
        Hide();
    }
}
