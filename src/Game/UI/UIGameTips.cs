namespace Pebblewick;

/// <summary>A short note that leaves by itself. A new one takes the place of the old.</summary>
public sealed class UIGameTips : UIWindow
{
    /// <summary>How long a few words stay.</summary>
    const float UsualSeconds = 2, BoosterSeconds = 1;

    /// <summary>For each letter of a long text. One of Chinese, Japanese or Korean says as much as some of the others.</summary>
    const float ReadingSeconds = .05f;

    const int FirstDenseLetter = 0x2E80, DenseLetter = 2;

    [Child("TextTips")] Label textTips = null!;

    /// <summary>As wide as the text.</summary>
    [Child("ImageBG")] RectTransform bgLayoutGroup = null!;

    /// <summary>In place of the other one, with a colour for on and one for off.</summary>
    [Child("BoosterBG")] SceneObject boosterBoard = null!;

    [Child("OnBg")] SceneObject m_boosterOn = null!;
    [Child("OffBg")] SceneObject m_boosterOff = null!;
    [Child("BoosterTips")] Label boosterTip = null!;

    float m_end;
    bool showing;
    (string Text, float Duration)? m_mapTips;

    public override bool OutlivesState => true;

    public void ShowTextTips(string text, float duration = UsualSeconds)
    {
        ShowBoard(booster: false);
        textTips.Text = text;
        Host.Current.Layout.Rebuild(bgLayoutGroup);
        Stay(Math.Max(duration, ReadingTime(text)));
    }

    /// <summary>Says that the energy booster was switched.</summary>
    public void ShowBoosterTips(bool on)
    {
        ShowBoard(booster: true);
        m_boosterOn.SetActive(on);
        m_boosterOff.SetActive(!on);
        boosterTip.Text = LocalizationManager.GetLocalizationStr(on ? "EnergyBoostOn" : "EnergyBoostOff");
        Stay(BoosterSeconds);
    }

    void ShowBoard(bool booster)
    {
        boosterBoard.SetActive(booster);
        bgLayoutGroup.Object.SetActive(!booster);
    }

    void Stay(float seconds)
    {
        (m_end, showing) = (Time.Now + seconds, true);
        transform.SetAsLast();   // also over what opened since it came
        Show();
    }

    static float ReadingTime(string text)
    {
        int letters = 0;
        foreach (char letter in text)
            letters += letter < FirstDenseLetter ? 1 : DenseLetter;
        return letters * ReadingSeconds;
    }

    public void ShowLocalizationTips(string key, float duration = UsualSeconds) => ShowTextTips(LocalizationManager.GetLocalizationStr(key), duration);

    /// <summary>Keeps a note until the player is on the map.</summary>
    public void SetMapPopTips(string text, float duration = UsualSeconds) => m_mapTips = (text, duration);

    /// <summary>Shows the note that was kept until the player is on the map.</summary>
    public void PopOnMap()
    {
        if (m_mapTips is not { } tips)
            return;
        m_mapTips = null;
        ShowTextTips(tips.Text, tips.Duration);
    }

    protected override void OnUpdate()
    {
        if (!showing || Time.Now < m_end)
            return;
        showing = false;
        Hide();
    }
}
