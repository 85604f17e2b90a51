/*
 * Lets the player switch music, sound and vibration, and opens the windows for language and for
 * contact. The window keeps no copy of the three settings: a tap flips the static value itself,
 * then Tell reports it, asks for a save and redraws the rows from those values. Whether the team
 * has replied is static too, because UIContactUs starts the same query and shows the same dot.
 */
namespace Pebblewick;

/// <summary>Sound, music and vibration, and the ways to the language and to the team.</summary>
public sealed class UISetting : UIWindow
{
    [Child("MusicBtn")] Option m_music = null!;
    [Child("SoundBtn")] Option m_sound = null!;
    [Child("VibrationBtn")] Option m_vibration = null!;
    [Child("LanguageBtn/Text")] Label m_language = null!;
    [Child("SupportBtn")] SceneObject m_support = null!;
    [Child("VersionText")] Label m_versionText = null!;

    [Child("m_imageSupportDot")] SceneObject m_imageSupportDot = null!;
    [Child("m_textSupportDot")] Label m_textSupportDot = null!;

    /// <summary>The team has answered, and the player has not seen it yet.</summary>
    public static bool HasReply { get; private set; }

    protected override void OnCreate() => m_versionText.Text = $"{GameApp.Version}({GameBundleManager.LocalBundleVersionNum})";

    protected override void OnPreShow()
    {
        RefreshBtn();
        // Hidden when the contact window would have neither a code field nor a support page to
        // show.
        m_support.SetActive(UIContactUs.HasContent);
        m_textSupportDot.Text = "1";
        LookForReply();
    }

    /// <summary>
    /// Read again at each update, since the answer to LookForReply may come long after the window
    /// was shown.
    /// </summary>
    protected override void OnUpdate() => m_imageSupportDot.SetActive(HasReply);

    /// <summary>Asks the team's server, which may take a while.</summary>
    public static void LookForReply() => MergeApp.SupportConcierge?.CheckForReply(static hasReply => HasReply = hasReply);

    void RefreshBtn()
    {
        m_music.Show(GameAudioManager.IsMusicOpen, "c_optionmusic", "c_optionmusic_close");
        m_sound.Show(GameAudioManager.IsSoundOpen, "c_optionsound", "c_optionsound_close");
        m_vibration.Show(Vibration.IsOpen, "c_vibration", "c_vibration_grey");
        m_language.Text = LocalizationManager.GetLanguageName(LocalizationManager.CurLanguage);
    }

    /// <summary>
    /// The assignment passes on the value just set: when music was on, Tell gets false and logs
    /// "Music:Action:Close".
    /// </summary>
    [Click("MusicBtn")]
    void OnClickMusic() => Tell("Music", GameAudioManager.IsMusicOpen = !GameAudioManager.IsMusicOpen);

    [Click("SoundBtn")]
    void OnClickSound() => Tell("Sound", GameAudioManager.IsSoundOpen = !GameAudioManager.IsSoundOpen);

    [Click("VibrationBtn")]
    void OnClickVibration() => Tell("Vibration", Vibration.IsOpen = !Vibration.IsOpen);

    /// <summary>
    /// Call it only after the setting has changed, because RefreshBtn reads the settings and not
    /// the argument.
    /// </summary>
    void Tell(string option, bool on)
    {
        AnalyticsManager.LogEvent<AnalyticsGA>($"{option}:Action:{(on ? "Open" : "Close")}");
        GameAudioManager.PlaySwitch(on);
        GameApp.Instance?.SaveSoon();
        RefreshBtn();
    }

    [Click("LanguageBtn")]
    static void OnClickLanguage() => Windows.Pop<UIChangeLanguage>();

    [Click("SupportBtn")]
    static void OnClickSupport() => Windows.Pop<UIContactUs>();

    /// <summary>
    /// Outside develop mode a tap here does nothing.
    /// </summary>
    [Click("VersionText")]
    static void OnClickVersion()
    {
        if (GameApp.DevelopMode)
            UIDevelop.Open();
    }

    [Click("m_buttonClose")]
    protected override void OnBackKey() => Windows.ClosePop();

    /// <summary>Something that is on or off.</summary>
    sealed class Option : UIPart
    {
        const float Faded = .6f;

        [Child("Image")] Image m_image = null!;
        [Child("Line")] SceneObject m_line = null!;
        [Child("Text")] Label m_text = null!;
        [Child("Switch")] Toggle m_switch = null!;

        /// <summary>
        /// When off, the row takes its second sprite, shows the line and fades the text to 0.6
        /// opacity.
        /// </summary>
        public void Show(bool on, string sprite, string spriteWhenOff)
        {
            m_image.SetSprite(on ? sprite : spriteWhenOff);
            m_line.SetActive(!on);
            m_text.Color = Color.White.WithAlpha(on ? 1 : Faded);
            m_switch.SetOn(on);
        }
    }
}
