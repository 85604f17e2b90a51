namespace Pebblewick;

/// <summary>Lets the player choose the language. All open windows speak it at once.</summary>
public sealed class UIChangeLanguage : UIWindow
{
    const string BundleGroup = "Language";

    [Child("ButtonLanguage")] SceneObject m_buttonLanguage = null!;

    readonly List<(GameLanguage Language, Choice View)> m_languageSelects = [];

    /// <summary>Texts are on their way, and the next choice has to wait for them, also in the window of the next map.</summary>
    static bool s_isChanging;

    protected override void OnCreate()
    {
        foreach (GameLanguage language in LocalizationSettingData.Instance!.activeLanguages)
        {
            Choice choice = MakePart<Choice>(m_buttonLanguage.Copy());
            choice.Show(language);
            AddClickEvent(choice.Button, () => Select(language).Forget(Name));
            m_languageSelects.Add((language, choice));
        }
        m_buttonLanguage.SetActive(false);
    }

    protected override void OnPreShow()
    {
        foreach ((GameLanguage language, Choice choice) in m_languageSelects)
            choice.ImageSelect.SetActive(language == LocalizationManager.CurLanguage);
    }

    [Click("UnderBtn"), Click("ButtonClose")]
    protected override void OnBackKey() => Windows.ClosePop();

    async Task Select(GameLanguage language)
    {
        if (s_isChanging || language == LocalizationManager.CurLanguage)
            return;
        s_isChanging = true;
        try
        {
            await Change(language);
        }
        finally
        {
            s_isChanging = false;
        }
    }

    async Task Change(GameLanguage language)
    {
        GameLanguage before = LocalizationManager.CurLanguage;
        if (!await Open(language) || !await Speak(language))
        {
            await Speak(before);
            Windows.Tip("UI_DownloadErrorTip");
            return;
        }
        GameApp.Instance?.SaveSoon();
        MessageCenter.SendMessage(GameMessage.ON_LANGUAGE_CHANGE);
        if (before != GameLanguage.English)   // which stands in for all others
            GameBundleManager.UnLoad(LocalizationManager.GetLanguageBundle(before));
        if (Windows.CurrentPop == this)
            Windows.ClosePop();
        Windows.Tip("Tip_LanguageChange", sound: "");
    }

    /// <summary>Brings the texts into memory.</summary>
    /// <returns>False when they can't be had.</returns>
    static async Task<bool> Open(GameLanguage language)
    {
        string bundle = LocalizationManager.GetLanguageBundle(language);
        if (!GameBundleManager.HasLoaded(bundle) && !GameBundleManager.IsLoading(bundle))
            GameBundleManager.LoadBundle(bundle, autoLoadAtlas: true).SetGroup(BundleGroup).Start();
        await Wait.Until(() => !GameBundleManager.IsLoading(bundle));
        return GameBundleManager.HasLoaded(bundle);
    }

    /// <summary>Chooses a language and takes its texts.</summary>
    /// <returns>False without texts. Then the choice must not stay, or the next start would have none.</returns>
    static Task<bool> Speak(GameLanguage language)
    {
        LocalizationManager.CurLanguage = language;
        return LocalizationManager.Load();
    }

    sealed class Choice : UIPart
    {
        [Child] public SceneObject ImageSelect = null!;
        [Child(".")] public Button Button = null!;
        [Child("Image")] Image m_image = null!;
        [Child("Text")] Label m_text = null!;

        public void Show(GameLanguage language)
        {
            Object.Name = language.ToString();
            m_image.SetSprite($"c_language_{language.ToString().ToLowerInvariant()}");
            m_text.Text = LocalizationManager.GetLanguageName(language);
        }
    }
}
