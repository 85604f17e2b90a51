using System.Globalization;

namespace Pebblewick;

/// <summary>The texts of the game in the player's language.</summary>
public static class LocalizationManager
{
    const string Tag = "LocalizationManager", StoredLanguage = "UserLanguage";

    /// <summary>The code of languages that have none.</summary>
    public const string OtherLanguage = "und";

    /// <summary>The languages by their numbers. A device tells its language by the code.</summary>
    static readonly (string Bundle, string Font, string Code, string Name)[] s_languages =
    [
        ("language/lang_en", "Font_Normal", "en", "English"),
        ("language/lang_zh_cn", "Font_CH", "zh", "简体中文"),
        ("language/lang_jp", "Font_JP", "ja", "日本語"),
        ("language/lang_ru", "Font_RU", "ru", "Русский"),
        ("language/lang_fr", "Font_FR", "fr", "Français"),
        ("language/lang_ge", "Font_GE", "de", "Deutsch"),
        ("language/lang_ct", "Font_CT", "zh-Hant", "繁體中文"),
        ("language/lang_pt", "Font_PT", "pt", "Português"),
        ("language/lang_spn", "Font_SPN", "es", "Español"),
        ("language/lang_kor", "Font_KOR", "ko", "한국어"),
        ("language/lang_ind", "Font_IND", "id", "Indonesia"),
        ("language/lang_ara", "Font_ARA", "ar", "العربية"),
        ("language/lang_ita", "Font_ITA", "it", "Italiano"),
        ("language/lang_thai", "Font_THAI", "th", "ไทย"),
    ];

    static Dictionary<string, string> m_LocalizationData = [];

    public static GameLanguage curLanguage;

    /// <summary>The language before the last choice.</summary>
    public static GameLanguage LastLanguage;

    /// <summary>The player's choice, which is kept. A language that is not offered changes nothing.</summary>
    public static GameLanguage CurLanguage
    {
        get => curLanguage;
        set
        {
            LastLanguage = curLanguage;
            if (LocalizationSettingData.Instance!.activeLanguages.Contains(value))
                curLanguage = value;
            DB.SetInt(StoredLanguage, (int)curLanguage);
        }
    }

    /// <summary>Finds the player's language, at first that of the device, and its packaged texts.</summary>
    public static async Task Init(GameLanguage defaultLanguage)
    {
        GameDebug.Log(Tag, " try load " + defaultLanguage);
        if (LocalizationSettingData.Instance == null)
            await DataSetting.RuntimeLoad<LocalizationSettingData>();
        CurLanguage = DB.HasKey(StoredLanguage) ? (GameLanguage)DB.GetInt(StoredLanguage) : ConvertLanguage(Host.Current.Platform.Device.Language);
        await LoadLocal();
    }

    /// <summary>Takes the texts from the bundle of the language, which must be open.</summary>
    /// <returns>Whether there are any. Those of before are gone in any case, since they may be of another language.</returns>
    public static Task<bool> Load() => Load(curLanguage.ToString(), "加载多语言文件失败！", "转换多语言数据失败！");

    /// <summary>Takes the few texts that are packaged with the program, for the time until bundles are open.</summary>
    public static Task<bool> LoadLocal() => Load("Local_" + curLanguage, "加载本地多语言文件失败！", "转换本地多语言数据失败！");

    static async Task<bool> Load(string asset, string notFound, string notRead)
    {
        GameLanguage language = curLanguage;
        TextAsset? file = await GameBundleManager.GetAssetAsync<TextAsset>(asset);
        Dictionary<string, string> texts = m_LocalizationData = [];
        if (file == null)
        {
            GameDebug.LogError(Tag, notFound + language);
            return false;
        }
        if (Read(file) is not { } data)
        {
            GameDebug.LogError(Tag, notRead + language);
            return false;
        }
        foreach (LocalizationItem item in data.LocalizationItems)
            texts.Add(item.Key, item.Value);
        Font.Default = GameBundleManager.GetAsset<Font>(GetLanguageFont());
        return true;
    }

    static LocalizationData? Read(TextAsset file)
    {
        try
        {
            return EngineJson.Read<LocalizationData>(file.Bytes);
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    /// <summary>An unknown key is its own text.</summary>
    public static string GetLocalizationStr(string? key)
    {
        if (string.IsNullOrEmpty(key))
            return "";
        key = key.Trim();
        if (m_LocalizationData.TryGetValue(key, out string? text))
            return text;
        GameDebug.LogError(Tag, $"could not find key:{key} in {curLanguage}.txt");
        return key;
    }

    /// <summary>A number with one decimal, as those write it who speak the player's language.</summary>
    public static string GetDecimal(float number)
    {
        string text = number.ToString("0.0", CultureInfo.InvariantCulture);
        return curLanguage is GameLanguage.Russian or GameLanguage.French or GameLanguage.German or GameLanguage.Portuguese or GameLanguage.Spanish
            or GameLanguage.Indonesian or GameLanguage.Italian ? text.Replace('.', ',') : text;
    }

    /// <returns>Null where there is no such text, or not yet.</returns>
    public static string? Find(string key) => m_LocalizationData.GetValueOrDefault(key);

    /// <summary>Whether a text of a template is a key: it has a word, unlike "x5" or "2d 4h".</summary>
    public static bool IsKey(string text)
    {
        int letters = 0;
        foreach (char letter in text)
        {
            letters = char.IsLetter(letter) ? letters + 1 : 0;
            if (letters == 3)
                return true;
        }
        return false;
    }

    public static string GetLanguageBundle(GameLanguage language) => Of(language).Bundle;

    /// <summary>The name of a language, as those say it who speak it.</summary>
    public static string GetLanguageName(GameLanguage language) => Of(language).Name;

    public static string GetLanguageFont() => Of(curLanguage).Font;

    /// <param name="device">As <see cref="IDevice.Language"/> tells it.</param>
    public static GameLanguage ConvertLanguage(string device)
    {
        int found = Array.FindIndex(s_languages, language => language.Code == device);
        if (found < 0)
            found = Array.FindIndex(s_languages, language => language.Code == device.Split('-')[0]);
        return found < 0 ? GameLanguage.English : (GameLanguage)found;
    }

    /// <summary>The device's language, by which players can be ranked among those who share it; <see cref="OtherLanguage"/> when the game doesn't speak it.</summary>
    public static string GetRankLanguage()
    {
        string device = Host.Current.Platform.Device.Language;
        return ConvertLanguage(device) != GameLanguage.English || device.Split('-')[0] == s_languages[0].Code ? device : OtherLanguage;
    }

    static (string Bundle, string Font, string Code, string Name) Of(GameLanguage language) =>
        (int)language >= 0 && (int)language < s_languages.Length ? s_languages[(int)language] : s_languages[0];
}
