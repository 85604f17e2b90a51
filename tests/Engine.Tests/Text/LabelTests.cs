/*
 * Tests how labels measure, break, order, shorten and paint their text. Most tests make a label
 * with Make, change its text or width, and compare what Drawn reports. Drawn runs a frame, catches
 * the places of the characters through Bend and turns them back into letters by position, so the
 * expected strings show the order on the screen and not that of the text. The later tests count
 * uploads and textures of the test GPU to see when labels are painted anew and when their pages
 * are freed.
 */
using System.Globalization;
using System.Numerics;
using Pebblewick.TestHost;
using SkiaSharp;

namespace Pebblewick.Engine.Tests.Text;

public class LabelTests
{
    /// <summary>
    /// The camera is made once and shared, while each call adds a canvas of its own. The height of
    /// 400 leaves room for several lines.
    /// </summary>
    static Label Make(string text, float width = 1000)
    {
        if (Camera.All.Count == 0)
            new SceneObject("Camera").Add<Camera>();
        var canvas = new SceneObject("Canvas", rect: true);
        canvas.Add<Canvas>();
        var label = new SceneObject("Label", canvas.Transform, rect: true).Add<Label>();
        label.Rect.SizeDelta = new(width, 400);
        label.Text = text;
        return label;
    }

    /// <summary>What is drawn without its spaces, from left to right, with "|" between the lines. Brackets look mirrored where text runs to the left.</summary>
    static string Drawn(TestGame game, Label label)
    {
        CharacterPlace[] places = [];
        // Bend is called while the frame is made, so the places are known after game.Frame() and
        // not before. They are copied into an array to outlive the call.
        label.Bend = characters => places = characters.ToArray();
        game.Frame();
        string[] letters = [.. Letters(label.Text)];
        // Y grows upwards, so the highest line comes first. Grouping needs exactly the same Y for
        // the letters of one line.
        return string.Join('|', places
            .GroupBy(place => place.BottomLeft.Y)
            .OrderByDescending(line => line.Key)
            .Select(line => string.Concat(line.OrderBy(place => place.BottomLeft.X).Select(place => letters[place.Character]))));
    }

    /// <summary>
    /// A letter is a text element, not a char: "e" with a combining accent is one.
    /// CharacterPlace.Character counts in the same way, which lets Drawn use it as an index.
    /// </summary>
    static IEnumerable<string> Letters(string text)
    {
        for (TextElementEnumerator letters = StringInfo.GetTextElementEnumerator(text); letters.MoveNext();)
            yield return letters.GetTextElement();
    }

    [Fact]
    public void Letters_measure_the_same_on_every_machine() => Fresh.Game(static game =>
    {
        Label label = Make("Out of energy");
        Assert.Equal(new Vector2(251.36f, 48), label.Measure(), Near);
        // Width and height must grow in proportion to the size, here to double.
        label.Size = 80;
        Assert.Equal(new Vector2(502.72f, 96), label.Measure(), Near);
    });

    [Fact]
    public void Every_language_finds_its_letters() => Fresh.Game(static game =>
    {
        Label label = Make("");
        foreach (string text in new[]
        {
            "Out of energy! 1,234 + 5%", "能量用完了！“立即”补充、领取", "能量用完囉！「立即」補充、領取", "エネルギー切れ！補充する？ヴァ",
            "Энергия кончилась! Ёж щиплет «съешь»", "Plus d’énergie ! Œuf, çà et là…", "Keine Energie! Äpfel, Öl, Übung, ß", "Sem energia! Ação, maçã, três",
            "¡Sin energía! ¿Más? Año, pingüino", "에너지가 부족해요! 쉽게 채워요", "Energi habis! Isi ulang", "نفدت الطاقة! هل تريد المزيد؟",
            "Energia esaurita! Perché no? È più", "พลังงานหมดแล้ว! เติมที่นี่ ๆ ฯ",
        })
        {
            label.Text = text;
            // Drawn gives whole letters, which may consist of several runes, so the surplus runes
            // are taken off again. A Thai text of 6 runes in 2 letters has 4 marks, and 6 - 4 = 2
            // letters must have been drawn. A letter without a place would make the number too
            // small.
            Assert.Equal(Letters(text).Count(letter => letter != " "), Drawn(game, label).Replace("|", "").EnumerateRunes().Count() - Marks(text));
        }

        static int Marks(string text) => text.EnumerateRunes().Count() - Letters(text).Count();
    });

    [Fact]
    public void Lines_end_where_the_language_allows_it() => Fresh.Game(static game =>
    {
        Label label = Make("");
        // Aligned to the left, lines are filled as far as they go. Centred ones are balanced,
        // which has its own test below.
        label.Align = Align.Left;
        // Among the rules shown: no line begins with a closing mark or a comma, or ends with an
        // opening bracket; Thai breaks at the zero-width space; a single word too long for the
        // width is broken inside. An empty line has no letters and so leaves no trace in the
        // expected text. The Arabic result is reversed because Drawn reads from left to right.
        foreach ((string text, float width, string lines) in new[]
        {
            ("Merge two equal things", 260, "Mergetwo|equalthings"),
            ("one\n\ntwo\n", 260, "one|two"),
            ("Merge two equal things to go on", 550, "Mergetwoequal|thingstogoon"),
            ("well-known -5 and/or", 230, "well-known|-5and/or"),
            ("Bientôt « Été » !", 230, "Bientôt|«Été»!"),
            ("Wiederaufbau", 120, "Wiede|raufb|au"),
            ("把两个相同的物品合并，就能", 360, "把两个相同的物品合|并，就能"),
            ("お手紙を見せて。灯台の切手があるよ", 430, "お手紙を見せて。灯台の|切手があるよ"),
            ("注文「スター」がもらえるよ", 105, "注文|「ス|ター」|がもら|えるよ"),
            ("같은 물건 두 개를", 200, "같은물건두|개를"),
            ("หมด\u200Bแล้ว", 90, "หมด|แล้ว"),
            ("ส่ง\u200Bออร์เดอร์", 160, "ส่ง|ออร์เดอร์"),
            ("ادمج عنصرين متماثلين", 260, "نيرصنعجمدا|نيلثامتم"),
        })
        {
            label.Rect.SizeDelta = new(width, 400);
            label.Text = text;
            Assert.Equal((text, lines), (text, Drawn(game, label)));
        }
    });

    [Fact]
    public void Centred_lines_are_about_equally_long() => Fresh.Game(static game =>
    {
        Label label = Make("");
        // Filled from the left, the first line could take more than the second. Here the break is
        // moved to even them out, but a line break in the text stays where it is, however unequal
        // the lines.
        foreach ((string text, float width, string lines) in new[]
        {
            ("The game will close now", 400, "Thegamewill|closenow"),
            ("ゲームを終了します。次に開いたときは、", 620, "ゲームを終了します。|次に開いたときは、"),
            ("One\nand another", 400, "One|andanother"),
        })
        {
            label.Rect.SizeDelta = new(width, 400);
            label.Text = text;
            Assert.Equal((text, lines), (text, Drawn(game, label)));
        }
    });

    [Fact]
    public void Arabic_runs_from_right_to_left_around_numbers_and_names() => Fresh.Game(static game =>
    {
        Label label = Make("");
        // The first letter decides the direction of the whole line: with "cd" in front the line
        // runs to the right, with Arabic in front to the left, and numbers and Latin words keep
        // their inner order. Expected texts are stored in the order of the screen, so "(cd) 5"
        // after Arabic becomes "5)cd(". An editor may show these strings rearranged; the stored
        // order is what counts.
        foreach ((string text, string drawn) in new[]
        {
            ("اب 12 cd دذ", "ذدcd12با"),
            ("اب (cd) 5", "5)cd(با"),
            ("cd اب 12!", "cd12با!"),
            ("cd (اب) ef", "cd(با)ef"),
            ("اب: 1,234.5%", "%1,234.5:با"),
            ("12 + 5", "12+5"),
            ("اب cd (ef) دذ", "ذدcd(ef)با"),
        })
        {
            label.Text = text;
            Assert.Equal((text, drawn), (text, Drawn(game, label)));
        }
    });

    [Fact]
    public void On_the_left_side_Arabic_lines_begin_below_each_other_and_mirrored_ones_on_the_right() => Fresh.Game(static game =>
    {
        Label label = Make("ادمج عنصرين\nالآن");
        label.Rect.SizeDelta = new(600, 400);
        label.Align = Align.Left;
        // Both lines start at the same X, at the right edge of the block of text, though their
        // lengths differ.
        Assert.Equal(label.Caret(0).X, label.Caret("ادمج عنصرين\n".Length).X, .01f);
        Assert.InRange(label.Caret(0).X, label.Rect.Rect.X + 50, label.Rect.Rect.Right - 50);   // and still on the left
        label.Mirror = true;
        // Mirrored, the block moves to the right edge of the label, where Arabic lines start.
        Assert.Equal(label.Rect.Rect.Right, label.Caret(0).X, .01f);
        label.Text = "Merge two";
        // Text that runs to the right stays at the left edge even when mirrored.
        Assert.Equal(label.Rect.Rect.X, label.Caret(0).X, .01f);
    });

    [Fact]
    public void Known_tags_are_not_counted_and_all_else_stands_as_typed() => Fresh.Game(static game =>
    {
        Label label = Make("");
        // A known tag counts nothing, but a sprite counts as one character: "a", the gem and "b"
        // make 3. A tag with an unknown colour is plain text, so "<color=nosuch>a" has 14 + 1
        // characters. A line break counts as one, and so does "e" with its accent: 4 + 1 + 6 = 11.
        foreach ((string text, int count) in new[]
        {
            ("", 0),
            ("<b>Hi</b> <color=#C633BF>you</color>", 6),
            ("<size=50%>a</size><sprite=gem><color=red>b", 3),
            ("a < b > c", 9),
            ("1<2", 3),
            ("<Pip>", 5),
            ("<color=nosuch>a", 15),
            ("ที่นี่", 2),
            ("Cafe\u0301\nOffice", 11),
        })
        {
            label.Text = text;
            Assert.Equal((text, count), (text, label.CharacterCount));
        }
        label.Tags = false;
        label.Text = "<b>Hi</b>";
        Assert.Equal(9, label.CharacterCount);
    });

    [Fact]
    public void Labels_follow_the_font_of_the_language_unless_they_have_their_own() => Fresh.Game(static game =>
    {
        Label label = Make("「骨」。"), own = Make(label.Text);
        // Set by hand, the font stays with this label even though it is the default at this
        // moment.
        own.Font = Font.Default;
        game.Frame(2);
        int painted = game.Platform.Gpu.Updates;
        Font.Default = Assets.Find<Font>("font_jp");
        game.Frame(2);
        // One upload more: the label without a font of its own is painted again, the other isn't.
        Assert.Equal(painted + 1, game.Platform.Gpu.Updates);
    });

    [Fact]
    public void A_text_shrinks_into_its_room_or_ends_with_dots() => Fresh.Game(static game =>
    {
        Label label = Make("Every order brings stars", 300);
        // At its full size the text needs more than one line, and 50 units of height have room for
        // just one.
        label.Rect.SizeDelta = new(300, 50);
        (label.Fit, label.MinSize) = (true, 10);
        Assert.Equal(("Everyorderbringsstars", true), (Drawn(game, label), label.HasRoom));
        (label.Fit, label.Cut) = (false, true);
        // With Cut the size stays and the end is dropped, so the beginning is compared and HasRoom
        // tells that something is missing. The count below is still that of the whole text.
        Assert.Equal(("Everyorder", false), (Drawn(game, label)[..10], label.HasRoom));
        Assert.Equal(24, label.CharacterCount);
    });

    [Fact]
    public void A_label_is_painted_once_and_a_rolling_number_stays_in_its_place() => Fresh.Game(static game =>
    {
        TestGpu gpu = game.Platform.Gpu;
        Label label = Make("0");
        label.Style = new() { Outline = Color.Black, OutlineWidth = 8 };
        game.Frame(3);
        int painted = gpu.Updates;
        // Colour, number of visible letters and position may change without a new painting, so the
        // number of uploads has to stay at 1.
        label.Color = Color.White.WithAlpha(.5f);
        label.VisibleCount = 0;
        label.Transform.LocalPosition += Vector3.UnitX;
        game.Frame(3);
        Assert.Equal((1, painted), (painted, gpu.Updates));

        int textures = gpu.Textures;
        for (int i = 0; i < 3000; i++)
        {
            label.Text = i.ToString(CultureInfo.InvariantCulture);
            label.VisibleCount = 9;
            game.Frame();
        }
        // The first pass sets "0", the text that is already there, so 3000 passes bring 2999
        // uploads. The number of textures stays the same, because the new pictures go into the
        // pages at hand.
        Assert.Equal((textures, painted + 2999), (gpu.Textures, gpu.Updates));
    });

    [Fact]
    public void Labels_share_pages_that_are_freed_with_them() => Fresh.Game(static game =>
    {
        List<Label> labels = [];
        Assert.NotNull(Font.Default);
        game.Frame(5);   // brings the pictures that lie beside the font
        int before = game.Platform.Gpu.Textures;
        for (int i = 0; i < 150; i++)
        {
            labels.Add(Make($"Label {i} of many"));
            labels[i].Size = 90;
        }
        game.Frame();
        int full = game.Platform.Gpu.Textures - before;
        // The two labels left over must fit into the one page that remains. Pages aren't expected
        // to go at once, hence the 20 frames.
        foreach (Label label in labels[..^2])
            label.Object.Destroy();
        game.Frame(20);
        Assert.InRange(full, 3, 9);
        Assert.Equal(1, game.Platform.Gpu.Textures - before);
    });

    [Fact]
    public void A_damaged_font_file_is_named_and_others_take_its_place() => Fresh.Game(static game =>
    {
        byte[] font = new BundleArchive("resources", game.Platform.Package.Read("resources")).Read("fonts/font_normal/nunito_900black.ttf")!.Value.ToArray();
        Label label = Make("Hi");
        // Both faces hold the same font, but the first is cut off after 50000 bytes. The letters
        // must then come from the second, with a single error that names the damaged file.
        label.Font = (Font)AssetKinds.Read(new("ui/test", "odd.font", "face cut cut.ttf\nface whole whole.ttf"u8.ToArray(), path => SKData.CreateCopy(path == "odd/cut.ttf" ? font.AsSpan(0, 50000) : font)));
        Assert.Equal("Hi", Drawn(game, label));
        Assert.Contains("ui/test/odd/cut.ttf", Assert.Single(game.ErrorLines));
    });

    [Fact]
    public void A_mistake_in_a_style_is_told_with_its_line()
    {
        byte[] text = "# White\nfill FFFFFF\noutline 0E5750 wide"u8.ToArray();
        var error = Assert.Throws<InvalidDataException>(() => AssetKinds.Read(new("resources", "styles/a.style", text, _ => default)));
        Assert.Equal("resources/styles/a.style(3): \"wide\" is not a number.", error.Message);
    }

    /// <summary>
    /// Measures are fractions, so a distance below .02 units counts as equal.
    /// </summary>
    static bool Near(Vector2 a, Vector2 b) => Vector2.Distance(a, b) < .02f;
}
