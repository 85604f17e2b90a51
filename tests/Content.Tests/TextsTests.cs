/*
 * Builds a small checkout of language files and looks at what comes out: the tables in the
 * bundles, the texts packed with the resources, the lists of missing texts and the reported
 * mistakes. The constructor writes the texts that the tests start from; a test then overwrites or
 * adds files through m_checkout and builds, or asks for the mistakes. Results are read back from
 * the built bundles or the package, so a file written after a build shows only after the next one.
 */
using Pebblewick.Engine;

namespace Pebblewick.Tests;

public sealed class TextsTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test, so the files one test writes don't
    /// reach another; Dispose ends the checkout.
    /// </summary>
    readonly Checkout m_checkout = new();

    public TextsTests()
    {
        // The doubled backslash puts a backslash and an n into the file, not a line break. The
        // build has to turn the two into a real line break, which the tables below are checked
        // for.
        m_checkout.Write("content/language/lang_en/start.strings", "# While the game starts.\nUI_Btn_OK = OK\nUI_Wait = One moment\\n{0} %\n");
        // The text holds a second " = ", so a line may be split only at its first one.
        m_checkout.Write("content/language/lang_en/shop.strings", "UIStall_Title = Shop = fun\n");
        // German starts without a shop.strings, so UIStall_Title is missing there. Its UI_Wait
        // moves {0} to another place, which is allowed as long as the same places for values
        // occur.
        m_checkout.Write("content/language/lang_ge/start.strings", "UI_Btn_OK = OK\nUI_Wait = {0} %\\nMoment\n");
    }

    public void Dispose() => m_checkout.Dispose();

    /// <summary>
    /// Packages anew at each call, so a test has to call it again after a build to see the new
    /// state.
    /// </summary>
    BundleArchive Resources() => new("resources", m_checkout.Package()["resources"]);

    static LocalizationData Table(BundleArchive bundle, string path) => EngineJson.Read<LocalizationData>(bundle.Read(path)!.Value.Span)!;

    static IEnumerable<string> Lines(LocalizationData table) => table.LocalizationItems.Select(item => $"{item.Key}: {item.Value}");

    [Fact]
    public void Each_language_gets_its_tables_and_a_list_of_what_it_lacks()
    {
        m_checkout.Build();
        BundleArchive resources = Resources();
        Assert.Equal(["UIStall_Title: Shop = fun", "UI_Btn_OK: OK", "UI_Wait: One moment\n{0} %"], Lines(Table(m_checkout.Bundle("language/lang_en"), "english.json")));
        // The missing German title is filled in with the English text, so a lookup in the German
        // table still finds one.
        Assert.Equal(["UIStall_Title: Shop = fun", "UI_Btn_OK: OK", "UI_Wait: {0} %\nMoment"], Lines(Table(m_checkout.Bundle("language/lang_ge"), "german.json")));
        // This table has just the two texts of start.strings; the title borrowed from English is
        // not in it.
        Assert.Equal(["UI_Btn_OK: OK", "UI_Wait: {0} %\nMoment"], Lines(Table(resources, "language/local_german.json")));

        Assert.Equal([GameLanguage.English], Offered());
        m_checkout.Write("content/release.json", """{ "version": "1", "build": 1, "languages": ["German"] }""");
        m_checkout.Build();
        // The release names German alone, yet English stays on offer and comes first.
        Assert.Equal([GameLanguage.English, GameLanguage.German], Offered());
        // The list has the form of a strings file: the path where the text is missing stands as a
        // comment above the English line.
        Assert.Equal("# content/language/lang_ge/shop.strings\nUIStall_Title = Shop = fun\n", m_checkout.Read("artifacts/translate/German.strings"));

        m_checkout.Write("content/language/lang_ge/shop.strings", "UIStall_Title = Laden");
        m_checkout.Build();
        // With the last gap closed, the list of the earlier build has to be gone, not left behind
        // out of date.
        Assert.Null(m_checkout.Read("artifacts/translate/German.strings"));

        List<GameLanguage> Offered() => EngineJson.Read<LocalizationSettingData>(Resources().Read("localizationsettingdata.json")!.Value.Span)!.activeLanguages;
    }

    [Fact]
    public void Thai_is_parted_between_known_words_only()
    {
        // The last word of the list also occurs inside the second one. The second must
        // nevertheless stay whole, so a short match may not cut up a longer word.
        m_checkout.Write("content/thai.words", "# Words\nทุก ออร์เดอร์ ให้ ดาว อร์");
        // The second text has a stretch between its first and its third word that the list doesn't
        // know. No break may be put at either end of it; only the two known words that touch at
        // the end are parted. The "!" gets no break before it either.
        m_checkout.Write("content/language/lang_thai/start.strings", "UI_Btn_OK = ทุกออร์เดอร์ให้ดาว!\nUI_Wait = {0} ดาวบรูโนให้ดาว");
        m_checkout.Build();
        // The breaks are zero-width spaces, which nobody would see in a failed comparison, so they
        // are shown as "|".
        Assert.Equal(["UIStall_Title: Shop = fun", "UI_Btn_OK: ทุก|ออร์เดอร์|ให้|ดาว!", "UI_Wait: {0} ดาวบรูโนให้|ดาว"],
            Lines(Table(m_checkout.Bundle("language/lang_thai"), "thai.json")).Select(line => line.Replace('\u200B', '|')));
    }

    [Fact]
    public void Mistakes_in_texts_and_unknown_keys_are_told_where_they_stand()
    {
        // UI_Btn_OK is in start.strings too. The mistake is told there and points back to this
        // file, as shop.strings comes first.
        m_checkout.Write("content/language/lang_en/shop.strings", "UIStall_Title = Shop\nUI_Btn_OK = Fine\nno text\nUI_Empty =\nx5 = x5");
        m_checkout.Write("content/language/lang_ge/shop.strings", "UIStall_Titel = Laden\nUIStall_Title = Laden {0}");
        m_checkout.Write("content/ui/shop/shop.strings", "UI_Lost = Lost");
        m_checkout.Write("content/resources/FontStyleConfig.json", "{ \"fontStyleList\": [\n{ \"name\": \"Body\", \"fontMaterial\": \"text_ink\" } ] }");
        // This plain text is missing from the expected list, unlike "Welcome" in UIStall.xml.
        m_checkout.Write("content/resources/Logo.xml", """<Node><Label text="Pebblewick" /></Node>""");
        // The key comes from whoever uses the part, so a wrong one is told at the line of the use,
        // not here.
        m_checkout.Write("content/ui/shop/Title.xml", """<Part name="Title" text=""><Label /><UILocalization key="{text}" /></Part>""");
        m_checkout.Write("content/ui/shop/UIStall.xml", """
            <Node name="UIStall">
              <Node use="Title" text="UIStall_Title" /><Node use="Title" text="x5" /><Node><Label text="2d 4h" /></Node>
              <Node use="Title" text="UIStall_Titel" />
              <Node><Label text="Welcome" /></Node>
              <Node><Label /><FontStyleMono fontStyleName="Loud" /></Node>
            </Node>
            """);
        // The whole list is compared, order included. It goes by path and line with capitals
        // before small letters, so UIStall.xml stands before shop.strings.
        Assert.Equal(
        [
            "content/language/lang_en/shop.strings(3): \"no text\" is not \"key = text\".",
            "content/language/lang_en/shop.strings(4): \"UI_Empty =\" is not \"key = text\".",
            "content/language/lang_en/shop.strings(5): \"x5\" has no word by which templates could tell that it is a key.",
            "content/language/lang_en/start.strings(2): \"UI_Btn_OK\" has a text in content/language/lang_en/shop.strings(2) already.",
            "content/language/lang_ge/shop.strings(1): There is no text \"UIStall_Titel\" in English.",
            "content/language/lang_ge/shop.strings(2): \"UIStall_Title\" has other places for values than in English: \"Shop\".",
            "content/resources/FontStyleConfig.json(2): There is no style:text_ink.",
            "content/ui/shop/UIStall.xml(3): There is no text \"UIStall_Titel\" in content/language/lang_en.",
            "content/ui/shop/UIStall.xml(4): \"Welcome\" can't be translated; a UILocalization takes the key of a text.",
            "content/ui/shop/UIStall.xml(5): There is no fontstyle:Loud.",
            "content/ui/shop/shop.strings(1): Texts lie in the bundle of their language, such as language/lang_en.",
        ], m_checkout.Mistakes());
    }
}
