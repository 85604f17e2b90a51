/*
 * Checks how LocalizationManager loads the texts of a language, looks them up and chooses the
 * language. Most tables are made up: Table writes the JSON, Open packs it into one bundle, and
 * Load sets the language and runs frames until the task ends. Open has to come before Load, which
 * reads from the opened bundles. Texts goes past the manager and reads the packaged tables
 * directly. The language is static state, so the tests that change it run in a fresh game.
 */
using System.Text;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.UI;

public class LocalizationTests
{
    static void Open(params (string Name, string Text)[] files) =>
        AssetBundle.Open("test", new("test", BundleArchive.Write([.. files.Select(file => (file.Name, Encoding.UTF8.GetBytes(file.Text)))])));

    /// <summary>
    /// Sets curLanguage and not CurLanguage, which refuses a language that is not offered. The
    /// outcome of the task is not looked at, so a failed load shows just in the error lines and the
    /// texts.
    /// </summary>
    static void Load(TestGame game, GameLanguage language)
    {
        LocalizationManager.curLanguage = language;
        Task load = LocalizationManager.Load();
        game.RunUntil(() => load.IsCompleted);
    }

    static string Table(params (string Key, string Text)[] texts) =>
        EngineJson.Write(new LocalizationData { LocalizationItems = [.. texts.Select(text => new LocalizationItem { Key = text.Key, Value = text.Text })] });

    [Fact]
    public void Texts_are_found_by_their_trimmed_key_and_a_missing_one_says_so() => Fresh.Game(static game =>
    {
        Open(("English.json", Table(("UI_Yes", "Yes"))));
        Load(game, GameLanguage.English);
        // An empty or null key gives an empty text and no error line.
        Assert.Equal(("Yes", "", ""), (LocalizationManager.GetLocalizationStr(" UI_Yes "), LocalizationManager.GetLocalizationStr(""), LocalizationManager.GetLocalizationStr(null)));
        Assert.Empty(game.ErrorLines);
        // The key comes back trimmed in place of the text, and one error line is written.
        Assert.Equal("UI_No", LocalizationManager.GetLocalizationStr(" UI_No "));
        Assert.EndsWith("could not find key:UI_No in English.txt", Assert.Single(game.ErrorLines));
    });

    [Fact]
    public void A_table_that_can_not_be_read_is_named_and_leaves_no_old_texts() => Fresh.Game(static game =>
    {
        // The Thai table is cut off in the middle, MaxCount has no table, and the Russian one has
        // UI_Yes twice. The English texts are loaded first so that there is something old to lose.
        Open(("English.json", Table(("UI_Yes", "Yes"))), ("Thai.json", "{ \"Localization"), ("Russian.json", Table(("UI_Yes", "Да"), ("UI_No", "Нет"), ("UI_Yes", "Ага"))));
        Load(game, GameLanguage.English);
        (GameLanguage Language, string Error)[] cases = [(GameLanguage.Thai, "转换多语言数据失败！Thai"), (GameLanguage.MaxCount, "加载多语言文件失败！MaxCount")];
        foreach (var (language, error) in cases)
        {
            Load(game, language);
            // Read before the lookup below, which adds an error line of its own for the missing
            // key.
            Assert.EndsWith(error, game.ErrorLines[^1]);
            Assert.Equal("UI_Yes", LocalizationManager.GetLocalizationStr("UI_Yes"));
        }
        LocalizationManager.curLanguage = GameLanguage.Russian;
        // Started by hand to keep the task, whose exception Load would pass over.
        Task load = LocalizationManager.Load();
        game.RunUntil(() => load.IsCompleted);
        Assert.IsType<ArgumentException>(load.Exception!.InnerException);
        // The rows ahead of the repeated key stay usable: UI_No is the second row, and the third
        // one throws.
        Assert.Equal("Нет", LocalizationManager.GetLocalizationStr("UI_No"));
    });

    /// <summary>English stands in for what a language lacks. Names and a few short words may be the same, but not in other letters.</summary>
    [Fact]
    public void Every_language_has_words_of_its_own() => Fresh.Game(static game =>
    {
        GameLanguage[] inOtherLetters =
            [GameLanguage.ChineseSimplified, GameLanguage.ChineseTraditional, GameLanguage.Japanese, GameLanguage.Russian, GameLanguage.Korean, GameLanguage.Arabic, GameLanguage.Thai];
        Dictionary<string, string> english = Texts(game, GameLanguage.English);
        List<string> untranslated = [];
        for (GameLanguage language = GameLanguage.English + 1; language < GameLanguage.MaxCount; language++)
        {
            bool isOther = inOtherLetters.Contains(language);
            // In other letters any text equal to the English one is reported. In Latin letters it
            // takes two spaces, so three equal words are reported and two are let through. A key
            // that English lacks throws here.
            untranslated.AddRange(Texts(game, language)
                .Where(text => text.Value == english[text.Key] && LocalizationManager.IsKey(text.Value) && (isOther || text.Value.Count(' '.Equals) > 1))
                .Select(text => $"{text.Key} in {language}: {text.Value}"));
        }
        Assert.Empty(untranslated);
    });

    /// <summary>
    /// Reads the archive from the package without opening it as a bundle. The file is asked for in
    /// lower case, such as "english.json", and a repeated key makes ToDictionary throw.
    /// </summary>
    static Dictionary<string, string> Texts(TestGame game, GameLanguage language)
    {
        string bundle = LocalizationManager.GetLanguageBundle(language);
        var archive = new BundleArchive(bundle, game.Platform.Package.Read($"bundles/{bundle}"));
        return EngineJson.Read<LocalizationData>(archive.Read($"{language}.json".ToLowerInvariant())!.Value.Span)!.LocalizationItems.ToDictionary(text => text.Key, text => text.Value);
    }

    [Fact]
    public void Countdowns_have_the_units_of_the_language() => Fresh.Game(static game =>
    {
        Open(("Arabic.json", Table(("Time_Days", "{0}ي"), ("Time_Hours", "{0}س"))));
        // No table is loaded yet, so the built-in units are used. The 3 minutes are dropped, as
        // days and hours are the two largest units.
        Assert.Equal("2d 4h", new TimeSpan(2, 4, 3, 0).GetCountdownStr());
        Load(game, GameLanguage.Arabic);
        Assert.Equal("2ي 4س", new TimeSpan(2, 4, 3, 0).GetCountdownStr());
    });

    [Fact]
    public void Decimals_are_written_as_in_the_language() => Fresh.Game(static game =>
    {
        // No table is needed: the decimal sign follows curLanguage alone.
        Assert.Equal("1.4", LocalizationManager.GetDecimal(1.4f));
        LocalizationManager.curLanguage = GameLanguage.German;
        Assert.Equal("1,4", LocalizationManager.GetDecimal(1.4f));
    });

    /// <summary>
    /// A language the game does not have, such as "nl", falls back to English. The region of
    /// "pt-BR" is ignored, while Chinese is split by its script.
    /// </summary>
    [Theory]
    [InlineData("en", GameLanguage.English, "language/lang_en")]
    [InlineData("nl", GameLanguage.English, "language/lang_en")]
    [InlineData("zh-Hans", GameLanguage.ChineseSimplified, "language/lang_zh_cn")]
    [InlineData("zh-Hant", GameLanguage.ChineseTraditional, "language/lang_ct")]
    [InlineData("pt-BR", GameLanguage.Portuguese, "language/lang_pt")]
    [InlineData("th", GameLanguage.Thai, "language/lang_thai")]
    public void The_device_decides_the_first_language(string device, GameLanguage language, string bundle) =>
        Assert.Equal((language, bundle), (LocalizationManager.ConvertLanguage(device), LocalizationManager.GetLanguageBundle(LocalizationManager.ConvertLanguage(device))));

    [Fact]
    public void Players_are_ranked_by_the_language_of_their_device() => Fresh.Game(static game =>
    {
        // Unlike the language of the texts, the rank keeps the region, so "en-GB" stays as it is.
        // A language the game does not have goes into one common group.
        foreach ((string device, string ranked) in new[] { ("pt-BR", "pt-BR"), ("en-GB", "en-GB"), ("nl", LocalizationManager.OtherLanguage) })
        {
            game.Platform.Device.Language = device;
            Assert.Equal(ranked, LocalizationManager.GetRankLanguage());
        }
    });

    [Fact]
    public void Open_windows_follow_the_language_but_keep_what_the_game_wrote() => Fresh.Game(static game =>
    {
        // Buy follows the language, Price is overwritten by the test, Count has a key that is no
        // entry and is shown as it stands, and Gone is destroyed before the change.
        Open(("English.json", Table(("UI_Buy", "Buy"))), ("German.json", Table(("UI_Buy", "Kaufen"))), ("Cell.xml", """
            <Node name="Cell" rect="fill">
              <Node name="Buy"><Label /><UILocalization key="UI_Buy" /></Node>
              <Node name="Price"><Label /><UILocalization key="UI_Buy" /></Node>
              <Node name="Count"><Label /><UILocalization key="x5" /></Node>
              <Node name="Gone"><Label /><UILocalization key="UI_Buy" /></Node>
            </Node>
            """));
        Load(game, GameLanguage.English);
        SceneObject cell = GameBundleManager.GetAsset<Template>("Cell")!.Create();
        game.Frame();
        Assert.Equal(["Buy", "Buy", "x5", "Buy"], Texts(cell));
        cell.At("Price")!.Get<Label>()!.Text = "10";
        // Copied after Price was written and before Gone is destroyed. The copy therefore still
        // has four texts, and its Price must also keep "10".
        SceneObject copy = cell.Copy();
        copy.SetActive(true);
        cell.At("Gone")!.Destroy();
        game.Frame();

        Load(game, GameLanguage.German);
        // Loading alone does not change open windows; they take the new texts on this message. The
        // destroyed node must not cause an error then.
        MessageCenter.SendMessage(GameMessage.ON_LANGUAGE_CHANGE);
        Assert.Equal(["Kaufen", "10", "x5"], Texts(cell));
        Assert.Equal(["Kaufen", "10", "x5", "Kaufen"], Texts(copy));
        Assert.Empty(game.ErrorLines);

        static string[] Texts(SceneObject item)
        {
            List<Label> labels = [];
            item.All(labels);
            return [.. labels.Select(label => label.Text)];
        }
    });

    [Fact]
    public void The_game_starts_in_the_language_that_was_chosen_or_else_in_that_of_the_device() => Fresh.Game(static game =>
    {
        DB.Init();
        var offered = new LocalizationSettingData { activeLanguages = [GameLanguage.English, GameLanguage.German, GameLanguage.Thai] };
        // A stored language goes before that of the device. Arabic is stored but not offered, and
        // the result is English, not the Thai of the device.
        offered.SetInstance(offered);
        (GameLanguage? Stored, string Device, GameLanguage Expected)[] cases =
        [
            (null, "th", GameLanguage.Thai),
            (GameLanguage.German, "th", GameLanguage.German),
            (GameLanguage.Arabic, "th", GameLanguage.English),
        ];
        foreach (var (stored, device, expected) in cases)
        {
            // Init stores its result, so the key left by the case before has to go.
            DB.DeleteKey("UserLanguage");
            if (stored is { } language)
                DB.SetInt("UserLanguage", (int)language);
            game.Platform.Device.Language = device;
            LocalizationManager.curLanguage = GameLanguage.English;
            Task init = LocalizationManager.Init(LocalizationManager.ConvertLanguage(device));
            game.RunUntil(() => init.IsCompleted);
            Assert.Equal((expected, (int)expected), (LocalizationManager.CurLanguage, DB.GetInt("UserLanguage")));
        }
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_language_that_is_not_offered_changes_nothing() => Fresh.Game(static game =>
    {
        DB.Init();
        var offered = new LocalizationSettingData { activeLanguages = [GameLanguage.English, GameLanguage.German] };
        offered.SetInstance(offered);
        LocalizationManager.CurLanguage = GameLanguage.German;
        Assert.Equal((GameLanguage.German, GameLanguage.English), (LocalizationManager.CurLanguage, LocalizationManager.LastLanguage));
        LocalizationManager.CurLanguage = GameLanguage.Thai;
        // The refused Thai leaves CurLanguage alone, but LastLanguage has moved on from English to
        // German.
        Assert.Equal((GameLanguage.German, GameLanguage.German), (LocalizationManager.CurLanguage, LocalizationManager.LastLanguage));
    });
}
