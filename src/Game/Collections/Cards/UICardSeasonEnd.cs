namespace Pebblewick;

/// <summary>A season is over. The next one begins when the player has read it.</summary>
public sealed class UICardSeasonEnd : UIWindow
{
    [Child("Words")] Label m_words = null!;

    protected override void OnPreShow()
    {
        m_words.Text = LocalizationManager.GetLocalizationStr("UICardSeasonEnd_Text");
        if (CardSeasonManager.Instance!.GetStarCount() > 0)
            m_words.Text += "\n" + LocalizationManager.GetLocalizationStr("UICardSeasonEnd_Stars");
    }

    [Click("m_buttonMask"), Click("m_buttonClose")]
    protected override void OnBackKey() => Windows.ClosePop();

    /// <summary>Also when another window takes its place.</summary>
    protected override void OnHideOver() => CardSeasonManager.Instance!.Settlement();
}
