/*
 * Builds small content trees through a Checkout and examines either the finished package or the
 * list of mistakes. xunit makes a new instance for each test, so the checkout in the field is
 * fresh every time and is thrown away by Dispose. A test first writes source files, then calls
 * Build and reads the result through Package and Bundle, or calls Mistakes instead when the
 * content is meant to be refused. Paths are relative to the checkout: sources lie below content,
 * the built package below artifacts/content. Messages have the form path(line): text, so line
 * breaks in the written sources matter.
 */
using System.Text;
using System.Text.RegularExpressions;
using Pebblewick.Engine;
using SkiaSharp;

namespace Pebblewick.Tests;

public sealed class ContentBuildTests : IDisposable
{
    readonly Checkout m_checkout = new();

    public void Dispose() => m_checkout.Dispose();

    /// <summary>
    /// Takes the checkout as a parameter, since one test fills two of them with the same content.
    /// The four files touch three bundles, and UIStall.xml in ui/shop uses the apple from
    /// ui/common. Several tests rely on these exact names and on there being two .sprites files.
    /// </summary>
    void WriteShop(Checkout checkout)
    {
        checkout.Write("content/ui/common/Fruits.sprites", "apple size 60: red-apple");
        checkout.Write("content/ui/common/Buttons.sprites", "button size 60: box go radius 9");
        checkout.Write("content/ui/shop/UIStall.xml", """<Node name="UIStall" rect="fill"><Image sprite="sprite:apple" /></Node>""");
        checkout.Write("content/datas/tables/Levels.json", """{ "levels": [1, 2, 3] }""");
    }

    [Fact]
    public void The_package_holds_every_bundle_and_says_which_there_are()
    {
        WriteShop(m_checkout);
        m_checkout.Build();

        Assert.Equal(["BundleReleaseManifest.json", "bundles/Android", "bundles/datas/tables", "bundles/ui/common", "bundles/ui/shop", "resources"], m_checkout.Package().Keys);
        // Both recipe files yield four files: an atlas with its page, and the same again with
        // "low" in the name. The names are in lower case although the sources begin with a
        // capital.
        Assert.Equal(["buttons.atlas", "buttons_0.png", "buttons_0_low.webp", "buttons_low.atlas", "fruits.atlas", "fruits_0.png", "fruits_0_low.webp", "fruits_low.atlas"], m_checkout.Bundle("ui/common").Paths);

        ReadOnlyMemory<byte> manifest = m_checkout.Bundle(BundleManifest.Bundle).Read(BundleManifest.Path)!.Value;
        BundleManifest.Entry shop = BundleManifest.Read(new("Android", BundleManifest.Path, manifest, _ => default)).Bundles.Single(bundle => bundle.Name == "ui/shop");
        Assert.Equal(m_checkout.Bundle("ui/shop").Hash, shop.Hash);
        // The dependency is written down nowhere in the sources. It follows from UIStall.xml
        // naming sprite:apple, which Fruits.sprites in ui/common supplies.
        Assert.Equal(["ui/common"], shop.Dependencies);

        string list = Encoding.UTF8.GetString(new BundleArchive("resources", m_checkout.Package()["resources"]).Read("bundlestructure.json")!.Value.Span);
        // The gaps are matched with \s+, so indentation and line ends may change, but the order of
        // fields and of atlases may not. The file size is left open because it depends on how the
        // pictures were packed.
        Assert.Matches("""(?s)"name": "ui/common",\s+"fileSize": \d+,\s+"atlas": \[\s+\{\s+"name": "buttons"\s+\},\s+\{\s+"name": "buttons_low"\s+\},\s+\{\s+"name": "fruits"\s+\},\s+\{\s+"name": "fruits_low"\s+\}\s+\],\s+"local": true""", list);
        Assert.Contains("\"businessVersion\": \"1.2.3\",\n  \"cdnVersion\": 4,\n  \"bundleEnvironment\": \"test\"", Encoding.UTF8.GetString(m_checkout.Package()["BundleReleaseManifest.json"]).ReplaceLineEndings("\n"));
    }

    /// <summary>On a machine with little memory nothing changes its place or size.</summary>
    [Fact]
    public void An_atlas_has_a_twin_with_pictures_of_half_the_size_that_tells_the_same_sprites()
    {
        WriteShop(m_checkout);
        m_checkout.Build();
        BundleArchive bundle = m_checkout.Bundle("ui/common");
        AtlasFile large = Read("fruits.atlas"), small = Read("fruits_low.atlas");
        // The sprite entries of the small atlas must equal the large ones in full, positions and
        // sizes included, so code that places a sprite needs no second set of numbers.
        Assert.Equal(large.Sprites, small.Sprites);
        // The small atlas also states the page size of the large one. Only the decoded picture is
        // really half as wide and high, which is checked below; a reader must therefore not take
        // the stated size for the pixel size of the file.
        Assert.Equal((large.Pages[0].Width, large.Pages[0].Height), (small.Pages[0].Width, small.Pages[0].Height));

        using SKBitmap page = Picture(large), half = Picture(small);
        Assert.Equal((page.Width / 2, page.Height / 2), (half.Width, half.Height));
        AtlasFile.Entry apple = large.Sprites[0];
        (int x, int y) = (apple.X + (int)apple.Drawn.Width / 2, apple.Y + (int)apple.Drawn.Height / 2);
        // The middle of the apple is looked up in both pictures, at (x, y) in the large and (x /
        // 2, y / 2) in the small. The colours may differ by less than 24 summed over red, green
        // and blue, because scaling blends pixels and the small page is stored as WebP.
        SKColor expected = page.GetPixel(x, y), seen = half.GetPixel(x / 2, y / 2);
        Assert.True(Math.Abs(expected.Red - seen.Red) + Math.Abs(expected.Green - seen.Green) + Math.Abs(expected.Blue - seen.Blue) < 24, $"{expected} {seen}");

        AtlasFile Read(string path) => AtlasFile.Read(Encoding.UTF8.GetString(bundle.Read(path)!.Value.Span));
        SKBitmap Picture(AtlasFile atlas) => SKBitmap.Decode(bundle.Read(atlas.Pages[0].Path)!.Value.Span);
    }

    /// <summary>It is drawn as wide as a window, and a touch of its neighbours with it.</summary>
    [Fact]
    public void A_narrow_picture_has_the_same_colour_from_edge_to_edge_also_in_the_small_atlas()
    {
        // The boxes are larger than their sprites (40 by 440 against 16 by 400 for the wall) and
        // are cropped, so the colour really reaches the edges. The second sprite, in other
        // colours, gives the wall a neighbour whose colour could run into it.
        m_checkout.Write("content/ui/common/Wall.sprites", "night size 24 410 crop: box 4A1238-E8502E size 50 440\nwall size 16 400 crop: box BB7B47 size 40 440");
        m_checkout.Build();
        BundleArchive bundle = m_checkout.Bundle("ui/common");
        var atlas = AtlasFile.Read(Encoding.UTF8.GetString(bundle.Read("wall_low.atlas")!.Value.Span));
        AtlasFile.Entry wall = atlas.Sprites.Single(static sprite => sprite.Name == "wall");
        using SKBitmap page = SKBitmap.Decode(bundle.Read(atlas.Pages[0].Path)!.Value.Span);
        int furthest = 0;
        // The page has half the size, so the 16 columns of the wall become 8, and all of them are
        // looked at, the outermost too. Of the height, 8 rows are left out at both ends: with
        // wall.Y at 0 the loop runs from 8 to 191. What is tested is the left and right edge, not
        // the top and bottom.
        for (int x = wall.X / 2; x < (wall.X + 16) / 2; x++)
        {
            for (int y = wall.Y / 2 + 8; y < (wall.Y + 400) / 2 - 8; y++)
            {
                SKColor seen = page.GetPixel(x, y);
                furthest = Math.Max(furthest, Math.Abs(0xBB - seen.Red) + Math.Abs(0x7B - seen.Green) + Math.Abs(0x47 - seen.Blue));
            }
        }
        // The largest distance from BB7B47, summed over the three channels, may be 3. A seam of
        // even slightly blended colour at an edge would exceed that.
        Assert.InRange(furthest, 0, 3);
    }

    [Fact]
    public void The_mark_that_some_editors_put_before_a_text_changes_nothing()
    {
        WriteShop(m_checkout);
        m_checkout.Write("content/language/lang_en/shop.strings", "UIStall_Title = Shop");
        m_checkout.Build();
        SortedDictionary<string, byte[]> plain = m_checkout.Package();
        // Puts the UTF-8 byte order mark before one file of each kind: the release settings, a
        // recipe, a window, a table and a list of texts. The text after the mark stays the same,
        // so the second package must match the first byte for byte, hashes in the manifest
        // included.
        foreach (string file in (string[])["release.json", "ui/common/Fruits.sprites", "ui/shop/UIStall.xml", "datas/tables/Levels.json", "language/lang_en/shop.strings"])
            m_checkout.Write("content/" + file, [.. Encoding.UTF8.Preamble, .. Encoding.UTF8.GetBytes(m_checkout.Read("content/" + file)!)]);
        m_checkout.Build();
        Assert.Equal(plain, m_checkout.Package());
    }

    [Fact]
    public void The_game_is_not_built_without_one_of_its_tables()
    {
        // Start.xml is what brings up the demand for the tables. Other tests compare the full list
        // of mistakes without writing this file, and no missing table is in their lists. Contains
        // is used here because further complaints may stand beside this one.
        m_checkout.Write("content/resources/Start.xml", "<Node />");
        Assert.Contains("content/datas/gamedatas(1): The table HeartConfig.json is missing.", m_checkout.Mistakes());
    }

    [Fact]
    public void Only_what_changed_is_made_again()
    {
        WriteShop(m_checkout);
        // The number that Build returns matches the two .sprites files; the window and the table
        // do not add to it. A second build with nothing changed returns 0.
        Assert.Equal(2, m_checkout.Build());
        Assert.Equal(0, m_checkout.Build());

        string before = m_checkout.Bundle("ui/common").Hash;
        m_checkout.PaintApple(SKColors.Green);
        // Neither recipe file is touched here. Fruits depends on the painted picture and Buttons
        // on the colour "go" from the palette, so both have to be made again: what a recipe uses
        // counts as its input just as its own text does.
        m_checkout.Write("content/art/palette.txt", "go 8EDB3F 4FB021 2F6F12\nstop E0442F 8E1F12 000000");
        Assert.Equal(2, m_checkout.Build());
        Assert.NotEqual(before, m_checkout.Bundle("ui/common").Hash);

        // Only this recipe changes, so the fruits must be taken over as they are and the count is
        // 1.
        m_checkout.Write("content/ui/common/Buttons.sprites", "button size 70: box go radius 9");
        Assert.Equal(1, m_checkout.Build());

        // Removing sources makes nothing anew, yet the outcome must follow: the files of the
        // buttons leave ui/common, and the bundle of tables, whose one file is gone, leaves the
        // package altogether.
        m_checkout.Delete("content/ui/common/Buttons.sprites");
        m_checkout.Delete("content/datas/tables/Levels.json");
        Assert.Equal(0, m_checkout.Build());
        Assert.Equal(["fruits.atlas", "fruits_0.png", "fruits_0_low.webp", "fruits_low.atlas"], m_checkout.Bundle("ui/common").Paths);
        Assert.DoesNotContain("bundles/datas/tables", m_checkout.Package().Keys);
    }

    [Fact]
    public void A_package_that_was_damaged_is_made_again()
    {
        WriteShop(m_checkout);
        m_checkout.Build();
        SortedDictionary<string, byte[]> whole = m_checkout.Package();
        // The sources stay as they were and only the output is harmed, once by a missing file and
        // once by wrong contents. A build that compared nothing but its inputs would leave both as
        // they are.
        m_checkout.Delete("artifacts/content/bundles/ui/shop");
        m_checkout.Write("artifacts/content/resources", "cut");
        m_checkout.Build();
        Assert.Equal(whole, m_checkout.Package());
    }

    [Fact]
    public void Equal_content_gives_equal_bytes()
    {
        // A second checkout shares no earlier results with the first. Equal bytes therefore show
        // that the package follows from the content alone; a random value or an unstable order of
        // files would make the two differ.
        using var other = new Checkout();
        WriteShop(m_checkout);
        WriteShop(other);
        m_checkout.Build();
        other.Build();
        Assert.Equal(m_checkout.Package(), other.Package());
    }

    [Fact]
    public void All_mistakes_are_told_and_the_last_good_package_stays()
    {
        WriteShop(m_checkout);
        m_checkout.Build();
        SortedDictionary<string, byte[]> good = m_checkout.Package();

        m_checkout.Write("content/ui/shop/Broken.json", "{ \"a\": 1,\n  \"b\" }");
        m_checkout.Write("content/ui/shop/Readme.psd", "?");
        // Names are compared without their ending and without regard to case, and across bundles:
        // uistall.txt in ui/zoo collides with UIStall.xml in ui/shop.
        m_checkout.Write("content/ui/zoo/uistall.txt", "the same name");
        m_checkout.Write("content/ui/shop/Open.clip", "loop\nIcon sprite 0 apple; 5 pear");
        m_checkout.Write("content/ui/shop/Other.sprites", "apple size 10: box go");
        m_checkout.Write("content/ui/shop/UIStand.xml", """
            <Node name="UIStand" rect="fill">
              <Image sprite="sprite:pear" colour="red" />
              <Imag />
              <Node use="Panel" />
              <Label style="style:loud" />
            """ + "\n</Node>");
        Assert.Collection(m_checkout.Mistakes(),
            mistake => Assert.StartsWith("content/ui/shop/Broken.json(2): ", mistake),
            mistake => Assert.Equal("content/ui/shop/Open.clip(2): There is no sprite \"pear\".", mistake),
            mistake => Assert.Equal("content/ui/shop/Other.sprites(1): There is a sprite \"apple\" in content/ui/common/Fruits.sprites too.", mistake),
            mistake => Assert.Equal("content/ui/shop/Readme.psd(1): The game reads no .psd files.", mistake),
            mistake => Assert.Equal("content/ui/shop/UIStand.xml(2): Image has no field \"colour\".", mistake),
            mistake => Assert.Equal("content/ui/shop/UIStand.xml(2): There is no sprite:pear.", mistake),
            mistake => Assert.Equal("content/ui/shop/UIStand.xml(3): There is no component \"Imag\".", mistake),
            mistake => Assert.Equal("content/ui/shop/UIStand.xml(4): There is no part \"Panel\".", mistake),
            mistake => Assert.Equal("content/ui/shop/UIStand.xml(5): There is no style:loud.", mistake),
            mistake => Assert.Equal("content/ui/zoo/uistall.txt(1): The name \"uistall\" is taken by content/ui/shop/UIStall.xml.", mistake));
        // The failed attempt must leave the package of the earlier build as it was, not a mixture
        // of old and new bundles.
        Assert.Equal(good, m_checkout.Package());
    }

    [Fact]
    public void A_window_has_all_that_its_class_asks_for()
    {
        // The label inside Answer is called Words. ButtonLeft gives it the name Text by means of
        // At, ButtonRight does not, and so only the right one is reported for lacking "Text".
        m_checkout.Write("content/ui/shop/Answer.xml", """<Part name="Answer"><Button /><Node name="Words"><Label text="2" /></Node></Part>""");
        m_checkout.Write("content/ui/shop/UIMessageBox.xml", """
            <Node name="UIMessageBox" rect="fill">
              <Node name="TextTitle"><Label text="1" /></Node>
              <Node name="Tips"><Node name="TextTips"><Label text="1" /></Node></Node>
              <Node name="More"><Node name="TextTips"><Label text="1" /></Node></Node>
              <Node name="ButtonClose"><Button /></Node>
              <Node use="Answer" name="ButtonLeft"><At path="Words" name="Text" /></Node>
              <Node use="Answer" name="ButtonRight" />
            </Node>
            """);
        // The written source has 99 lines of [Child] and not one name, so what the window must
        // contain can not come from this text. The line numbers in the messages mean nothing here
        // and are cut out by the Regex; the rest is then sorted anew by plain character order.
        m_checkout.Write("src/Game/UIMessageBox.cs", string.Concat(Enumerable.Repeat("[Child]\n", 99)));
        Assert.Equal(
        [
            "src/Game/UIMessageBox.cs: UIMessageBox has no Answer \"ButtonCenter\".",
            "src/Game/UIMessageBox.cs: UIMessageBox has several \"TextTips\"; say below which, as in \"Shelf/TextTips\".",
            "src/Game/UIMessageBox.cs: UIMessageBox/ButtonRight has no Label \"Text\".",
        ], m_checkout.Mistakes().Select(static mistake => Regex.Replace(mistake, @"\(\d+\)", "")).Order(StringComparer.Ordinal));
    }

    [Fact]
    public void Tables_are_read_as_the_game_will()
    {
        m_checkout.Write("content/ui/shop/FontStyleConfig.json", """
            { "fontStyleList": [
              { "name": "title", "fontSize": 60 },
              { "name": "small", "fontsize": 20 }
            ] }
            """);
        m_checkout.Write("content/ui/shop/CurrentProject.json", "{\n  \"code\": \"one\" }");
        Assert.Collection(m_checkout.Mistakes(),
            mistake => Assert.StartsWith("content/ui/shop/CurrentProject.json(2): This is not a Project", mistake),
            mistake => Assert.Equal("content/ui/shop/FontStyleConfig.json(3): The game reads no \"fontsize\" here.", mistake));
    }

    [Fact]
    public void Live_events_open_at_a_time_that_there_is_and_end_later()
    {
        // The first event is correct. The second has a month 13 and a misspelt field, which give
        // two mistakes for one line; its missing hour appears as 0:00 in the message. The third
        // opens at 9 and ends at 8. The fourth repeats the identifier of the first.
        m_checkout.Write("content/datas/tables/ActivityConfig1.json", """
            { "values": [
              { "identifier": "A", "openDate": "2024.1.1", "duration": 7, "interval": 7 },
              { "identifier": "B", "openDate": "2024.13.1", "duraton": 7 },
              { "identifier": "C", "openDate": "2024.1.1", "openTime": 9, "endTime": 8, "interval": 7 },
              { "identifier": "A" }
            ] }
            """);
        Assert.Equal(
        [
            "content/datas/tables/ActivityConfig1.json(3): The game reads no \"duraton\" here.",
            "content/datas/tables/ActivityConfig1.json(3): There is no time \"2024.13.1 0:00\".",
            "content/datas/tables/ActivityConfig1.json(4): The event ends before it begins.",
            "content/datas/tables/ActivityConfig1.json(5): The event \"A\" is there twice.",
        ], m_checkout.Mistakes());
    }

    [Fact]
    public void Tables_name_only_items_that_the_catalogue_has()
    {
        // With MergeData.json as written below, group 4 has levels up to 2. Item 402 is group 4 at
        // level 2 and passes, 403 would be level 3 and is refused, and -1 is let through as no
        // item. Group 5 is not in the catalogue at all.
        m_checkout.Write("content/datas/tables/MergeCoinSettingData.json", """
            { "items": [
              { "groupId": 4, "level": 2 },
              { "groupId": 5 }
            ] }
            """);
        m_checkout.Write("content/datas/tables/AutoTaskSettingData.json", """
            { "defaultRatio": 1, "coverTaskRatio": 1, "taskRanges": [
              { "minValue": 1, "maxValue": 1, "ratio": 1, "cardItem": -1 },
              { "minValue": 1, "maxValue": 1, "ratio": 1, "cardItem": 402 },
              { "minValue": 1, "maxValue": 1, "ratio": 1, "cardItem": 403 }
            ] }
            """);
        m_checkout.Build();
        // The catalogue arrives only after a build without it. The two tables that name items have
        // not changed since then, but must be checked again against the new file.
        m_checkout.Write("content/datas/tables/MergeData.json", """{ "groupConfig": { "keys": [4], "values": [{ "maxLevel": 2 }] } }""");
        Assert.Equal(["content/datas/tables/AutoTaskSettingData.json(4): There is no item:403.", "content/datas/tables/MergeCoinSettingData.json(3): There is no group:5."], m_checkout.Mistakes());
    }

    [Fact]
    public void The_tables_of_each_map_name_only_what_there_is()
    {
        // A role needs two things, a picture dialog_ plus its name and a text with its name plus
        // _name; one message covers both. The content field is looked up as a key among the texts
        // of lang_en.
        m_checkout.Write("content/datas/tables/DialogConfigData_2.json", """
            { "buildingGroups": { "keys": [1], "values": [{ "datas": [{ "contents": [
                { "role": "nobody" },
                { "content": "Story_never_told" }
              ] }] }] } }
            """);
        m_checkout.Write("content/datas/tables/MapDataConfig_2.json", """{ "decos": [{ "template": "Building_dream" }] }""");
        Assert.Equal(
        [
            "content/datas/tables/DialogConfigData_2.json(2): nobody has no picture dialog_nobody, or no text nobody_name.",
            "content/datas/tables/DialogConfigData_2.json(3): There is no text \"Story_never_told\" in content/language/lang_en.",
            "content/datas/tables/MapDataConfig_2.json(1): There is no tpl:Building_dream.",
        ], m_checkout.Mistakes());
    }

    [Fact]
    public void Sources_that_can_not_be_imported_are_told_together()
    {
        WriteShop(m_checkout);
        m_checkout.Write(Checkout.Apple, "not a picture");
        m_checkout.Write("content/ui/lost.txt", "in no bundle");
        m_checkout.Write("content/ui/shop/Wrong.sprites", "# a comment\npear size 60: pear");
        Assert.Collection(m_checkout.Mistakes(),
            mistake => Assert.Matches(@"^content/ui/common/Fruits.sprites\(1\): .*1f34e.webp is damaged", mistake),
            mistake => Assert.StartsWith("content/ui/lost.txt(1): It must lie in the folder of a bundle", mistake),
            mistake => Assert.StartsWith("content/ui/shop/Wrong.sprites(2): There is no picture or shape \"pear\"", mistake));
    }
}
