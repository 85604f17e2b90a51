/*
 * Reads small XML templates and checks what becomes of them: the objects and field values made,
 * where rectangles lie, and what is told about mistakes and named resources. Read parses a text
 * and has it checked with Part as the finder of other templates, and Part looks into s_files and
 * calls Read in turn. Sample is the component that the templates fill, with fields of many types
 * and a log of its awakenings. Tests that make objects run inside Fresh.Game, while those about
 * mistakes and names stop after the check.
 */
using System.Numerics;
using System.Text;
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests;

public class TemplateTests
{
    public enum Mood { Calm, Wild }

    public sealed class Sample : Component
    {
        public string Text = "";
        public int Count = 3;
        public float? Share;
        public Mood Mood;
        public LayerMask Seen;
        public Color Color;
        public Curve? Curve;
        public Sprite? Icon;
        public string Sound = "";
        /// <summary>
        /// The attribute has Check list the value of this field under the kind "saying", as it
        /// lists sprites and sounds.
        /// </summary>
        [Names("saying")] public string Says = "";
        public SceneObject? Node;
        public RectTransform? Area;
        public Sample? Other;
        public List<Vector2> Points = [];
        public Sample[] Others = [];
        public Action? Clicked;
        /// <summary>
        /// Marked this way, the field is also out of reach for templates: runtime="1" fails with
        /// 'no field "runtime"'.
        /// </summary>
        [NotCopied] public int Runtime;

        public static readonly List<string> Woken = [];

        /// <summary>
        /// Other's text is part of the entry, so the log shows whether references were already set
        /// when the component woke.
        /// </summary>
        protected override void Awake() => Woken.Add($"{Object.Name} {Text} {Other?.Text}");
    }

    /// <summary>
    /// The keys must be in lower case because Part lowers a name before it looks. The parts build
    /// on each other: "panel" hands its {name} on as the text of "title", and its slot takes the
    /// content given by the user. "faulty" and "loop" are wrong on purpose, for the tests of
    /// mistakes.
    /// </summary>
    static readonly Dictionary<string, string> s_files = new()
    {
        ["title"] = """
            <Part name="Title" text="" size="64" rect="top 0 60 700 140">
              <Sample icon="sprite:title" other="#Text" />
              <Node name="Text" rect="fill 40 10 40 20"><Sample text="{text}" says="{text}" count="{size}" /></Node>
            </Part>
            """,
        ["panel"] = """
            <Part name="Panel">
              <Node use="Title" text="{name}" />
              <Node name="Body" rect="fill 10 10 10 10"><Node name="Inner" slot="true" /></Node>
            </Part>
            """,
        ["faulty"] = """<Part><Sample node="#C" /></Part>""",
        ["loop"] = """<Part><Node use="loop" /></Part>""",
    };

    /// <summary>
    /// Registration must come before the first template is parsed, or &lt;Sample&gt; would be an
    /// unknown component. A static constructor runs before the first test of the class.
    /// </summary>
    static TemplateTests() => ComponentKinds.Register(typeof(Sample).Assembly);

    /// <summary>
    /// A text from s_files is parsed but not checked here, since it is reached through the check of
    /// the template that uses it. If "loop" were checked here too, its check would ask Part for
    /// "loop" and so start another check without end.
    /// </summary>
    static Template Read(string name, string xml)
    {
        Template template = Template.Read(new("ui/test", name + ".xml", Encoding.UTF8.GetBytes(xml), static _ => default));
        if (!s_files.ContainsKey(name.ToLowerInvariant()))
            template.Check(Part);
        return template;
    }

    /// <summary>
    /// Upper and lower case don't matter for finding a part, but the name goes on as written, so
    /// use="Title" is told as ui/test/Title.xml. An unknown name gives null, from which the check
    /// makes its 'no part' mistake.
    /// </summary>
    static Template? Part(string name) => s_files.TryGetValue(name.ToLowerInvariant(), out string? xml) ? Read(name, xml) : null;

    [Fact]
    public void Fields_take_every_form_of_value() => Fresh.Game(static game =>
    {
        SceneObject made = Read("sample", """
            <Node name="Root" layer="Map" tag="x" pos="1 2 3" scale="2" angles="90">
              <Sample text="{0} of sound" count="-7" share=".5" mood="wild" seen="Map, UI" color="FF000080" curve="0 0; 1 2 3 4" icon="sprite:acorn"
                      sound="sound:click" node="#Root/A" area="#B" other="#A" points="1 2, 3 4" others="#A, #B" />
              <Node name="A"><Sample text="a" /></Node>
              <Node name="B" active="false" rect="center 0 0 10 20"><Sample enabled="false" /></Node>
            </Node>
            """).Create();

        Sample sample = made.Get<Sample>()!;
        Assert.Equal("Root(Clone)", made.Name);
        // A names no layer of its own and gets Map from its parent.
        Assert.Equal((Layers.Map, Layers.Map, "x"), (made.Layer, made.Find("A")!.Layer, made.Tag));
        // One number for the scale counts for three axes, and one number for the angles turns
        // around Z.
        Assert.Equal((new Vector3(1, 2, 3), new Vector3(2), new Vector3(0, 0, 90)), (made.Transform.LocalPosition, made.Transform.LocalScale, made.Transform.LocalAngles));
        // {0} stays as it was typed, while a name in braces, such as {title}, would be taken for a
        // parameter.
        Assert.Equal(("{0} of sound", -7, .5f, Mood.Wild), (sample.Text, sample.Count, sample.Share, sample.Mood));
        Assert.Equal<int>(1 << Layers.Map | 1 << Layers.UI, sample.Seen);
        // The lowest byte of Packed is the first pair of digits in the text, here FF.
        Assert.Equal(0xFF, (int)(sample.Color.Packed & 0xFF));
        Assert.Equal([new CurveKey(0, 0), new CurveKey(1, 2, 3, 4)], sample.Curve!.Keys);
        Assert.Same(Sprite.Named("acorn"), sample.Icon);
        Assert.Equal("click", sample.Sound);
        // The path begins with the name in the template, "Root", although the object made from it
        // is called "Root(Clone)".
        Assert.Same(made.At("A"), sample.Node);
        Assert.Same(made.At("B")!.Rect, sample.Area);
        Assert.Equal([new(1, 2), new(3, 4)], sample.Points);
        Assert.Equal([made.At("A")!.Get<Sample>()!, made.At("B")!.Get<Sample>()!], sample.Others);
        // The parent wakes before its child and already sees the text "a" of the other component.
        // A has no Other, hence the space at its end. B is inactive and doesn't wake.
        Assert.Equal(["Root(Clone) {0} of sound a", "A a "], Sample.Woken);
        Assert.False(sample.Others[1].Enabled);
    });

    [Fact]
    public void Parts_take_parameters_changes_and_content() => Fresh.Game(static game =>
    {
        SceneObject made = Read("shop", """
            <Node name="UIShop" rect="center 0 0 1000 2000">
              <Node use="Panel" name="Shop" rect="center 0 0 900 1400">
                <Sample text="added" other="#Own" />
                <At path="Title/Text" active="false"><Sample count="5" /></At>
                <Node name="Own"><Sample text="own" /></Node>
              </Node>
            </Node>
            """).Create();

        SceneObject panel = made.At("Shop")!;
        Sample text = panel.At("Title/Text")!.Get<Sample>()!;
        // The path #Own is found although the node was moved into the slot of the panel.
        Assert.Equal("own", panel.Get<Sample>()!.Other!.Text);
        // "Shop" travels from the name of the used panel through {name} and {text} into the field.
        // The count would be 64, the size given by Title, but <At> is applied over it.
        Assert.Equal(("Shop", 5), (text.Text, text.Count));
        Assert.False(text.Object.ActiveSelf);
        Assert.Same(text, panel.At("Title")!.Get<Sample>()!.Other);
        // Own and Inner have no rect and fill their parents, so the size is that of Body: 900 - 10
        // - 10 by 1400 - 10 - 10.
        Assert.Equal(new Vector2(880, 1380), panel.At("Body/Inner/Own")!.Rect.Size);
    });

    [Fact]
    public void A_rectangle_lies_where_its_anchor_says_whatever_its_pivot() => Fresh.Game(static game =>
    {
        (string Rect, Rect Expected)[] cases =
        [
            ("center 5 6 20 10", new(45, 101, 20, 10)),
            ("top 0 -7 20 10", new(40, 183, 20, 10)),
            ("bottom-right -3 4 20 10", new(77, 4, 20, 10)),
            ("top-fill 0 -7 -20 10", new(10, 183, 80, 10)),
            ("left-fill 2 0 30 -40", new(2, 20, 30, 160)),
            ("fill 1 2 3 4", new(1, 4, 96, 194)),
            ("fill", new(0, 0, 100, 200)),
        ];
        foreach ((string rect, Rect expected) in cases)
        {
            foreach (string pivot in (string[])["0.5 0.5", "0 1"])
            {
                SceneObject made = Read("rect", $"""
                    <Node rect="center 0 0 100 200" pivot="0 0"><Node name="It" rect="{rect}" pivot="{pivot}" /></Node>
                    """).Create();
                RectTransform it = made.At("It")!.Rect;
                // The local position is that of the pivot, and Rect.Min leads from there to the
                // corner. In the first case that is (55, 106) + (-10, -5) for the pivot in the
                // middle and (45, 111) + (0, -10) for the other, both (45, 101).
                Vector3 corner = it.LocalPosition + new Vector3(it.Rect.Min, 0);
                Assert.Equal((rect, expected), (rect, new Rect(corner.X, corner.Y, it.Width, it.Height)));
            }
        }
    });

    /// <summary>
    /// The number is the line of the wrong attribute where there is one, not that of its element,
    /// as "colour" shows. The empty text in the last case fits whatever the XML parser says.
    /// </summary>
    [Theory]
    [InlineData(2, "no component \"Imag\"", "<Node>\n<Imag /></Node>")]
    [InlineData(2, "no field \"colour\"", "<Node><Sample\n colour=\"1\" /></Node>")]
    [InlineData(1, "no field \"runtime\"", "<Node><Sample runtime=\"1\" /></Node>")]
    [InlineData(1, "no field \"clicked\"", "<Node><Sample clicked=\"1\" /></Node>")]
    [InlineData(1, "no component \"String\"", "<Node><String /></Node>")]
    [InlineData(2, "\"much\" is not a number", "<Node>\n<Sample count=\"much\" /></Node>")]
    [InlineData(2, "\"much\" is not a number", "<Node>\n<Node use=\"Title\" size=\"much\" /></Node>")]
    [InlineData(1, "not one of Calm, Wild", "<Node><Sample mood=\"1\" /></Node>")]
    [InlineData(1, "not sprite:name", "<Node><Sample icon=\"acorn\" /></Node>")]
    [InlineData(3, "no node \"Btn\"", "<Node>\n<Node>\n<Sample node=\"#Btn\" /></Node></Node>")]
    [InlineData(1, "no RectTransform on \"A\"", "<Node><Sample area=\"#A\" /><Node name=\"A\" /></Node>")]
    [InlineData(2, "no part \"Titel\"", "<Node>\n<Node use=\"Titel\" /></Node>")]
    [InlineData(2, "no parameter \"txt\"", "<Node>\n<Node use=\"Title\" txt=\"x\" /></Node>")]
    [InlineData(1, "no parameter \"title\"", "<Node><Sample text=\"{title}\" /></Node>")]
    [InlineData(1, "no node \"Txt\"", "<Node><Node use=\"Title\"><At path=\"Txt\" /></Node></Node>")]
    [InlineData(1, "<Node> has no \"pose\"", "<Node pose=\"1 2 3\" />")]
    [InlineData(1, "<Node> has no \"path\"", "<Node path=\"a\" />")]
    [InlineData(1, "<At> has no \"use\"", "<Node><Node name=\"a\" /><At path=\"a\" use=\"Title\" text=\"\" /></Node>")]
    [InlineData(1, "A Part can't be another part", "<Part use=\"Title\" />")]
    [InlineData(1, "is not an anchor", "<Node rect=\"middle 0 0 1 1\" />")]
    [InlineData(1, "no layer \"Sky\"", "<Node layer=\"Sky\" />")]
    [InlineData(1, "uses itself", "<Node><Node use=\"loop\" /></Node>")]
    [InlineData(3, "", "<Node>\n<Sample>\n</Node>")]
    public void A_mistake_is_told_with_file_and_line(int line, string what, string xml)
    {
        string message = Assert.Throws<InvalidDataException>(() => Read("bad", xml)).Message;
        // A wrong value handed to a part must be told where it was given: size="much" is a mistake
        // in bad.xml, not in Title. The part "loop" is at fault itself, so its own file may be
        // named.
        Assert.Matches($"""^ui/test/(bad|loop)\.xml\({line}\): """, message);
        Assert.Contains(what, message);
    }

    [Fact]
    public void The_content_tool_gets_all_mistakes_at_once()
    {
        List<InvalidDataException> mistakes = [];
        // Given a list, Check collects the mistakes and goes on instead of throwing. Template.Read
        // is called directly because the helper would check without a list and throw.
        Template.Read(new("ui/test", "bad.xml", "<Node><Sample node=\"#A\" other=\"#B\" count=\"x\" /><Imag /><Node use=\"Faulty\" /></Node>"u8.ToArray(), static _ => default))
            .Check(Part, mistakes);
        // Missing nodes come after wrong values and unknown components, and those of a used part
        // ("C") before those of the template around it ("A", "B").
        Assert.Equal(
            ["count: \"x\" is not a number of the kind Int32.", "There is no component \"Imag\".", "There is no node \"C\" in this template.",
                "There is no node \"A\" in this template.", "There is no node \"B\" in this template."],
            mistakes.Select(mistake => mistake.Message[(mistake.Message.IndexOf(' ') + 1)..]));
    }

    [Fact]
    public void Everything_named_is_told_where_it_was_written() => Assert.Equal(
        [new("ui/test/a.xml", 2, "sprite", "x"), new("ui/test/a.xml", 3, "sound", "y"), new("ui/test/Title.xml", 2, "sprite", "title"), new("ui/test/a.xml", 4, "saying", "hello")],
        Read("a", "<Node>\n<Sample icon=\"sprite:x\"\n sound=\"sound:y\" /><Node use=\"Title\"\n text=\"hello\" /></Node>").Check(Part));
}
