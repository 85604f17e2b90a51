/*
 * Pins down how EngineJson turns records into text and back. The nested types each bring a case of
 * their own: inherited fields, a list with fields, a type that holds itself, an interface with
 * several kinds and a field that can't be stored. Most tests compare against a literal text, while
 * others write, read and write again to show that nothing is lost.
 */
using System.Numerics;

namespace Pebblewick.Engine.Tests.Data;

public class EngineJsonTests
{
    public enum Day : byte { Monday, Tuesday, Wednesday }

    public class Base
    {
        public int id = 7;
    }

    /// <summary>
    /// The last four members must stay out of the text: one is marked NonSerialized, one is
    /// readonly, one is static and one is a property. Many defaults differ from zero, so that a
    /// test can tell a value left by the constructor from one that was wiped.
    /// </summary>
    public sealed class Record : Base
    {
        public string name = "new";
        public float share = .1f;
        public double exact = 1;
        public long ticks;
        public bool on;
        public Day day;
        public Vector3 place;
        public Color color;
        public Inner inner = new() { count = 5 };
        public Inner? other;
        public List<int> numbers = [1, 2];
        public string?[] words = [];
        [NonSerialized] public Action? Changed;
        public readonly int Fixed = 1;
        public static int Shared = 1;
        public int Property { get; set; } = 1;
    }

    /// <summary>
    /// The count of -1 shows that the constructor ran; the 5 set in Record marks the instance which
    /// Record itself made.
    /// </summary>
    public sealed class Inner
    {
        public int count = -1;
        public List<Inner>? more;
    }

    /// <summary>
    /// A list that is also a record is stored by its fields, so its items reach the text only
    /// through values: BeforeWrite fills the array from the list and AfterRead adds it back.
    /// </summary>
    public sealed class Grid : List<int>, IStored
    {
        public int row;
        public int[] values = [];

        public void BeforeWrite() => values = [.. this];
        public void AfterRead() => AddRange(values);
    }

    public sealed class Chain
    {
        public int at;
        public Chain? next;
    }

    /// <summary>
    /// An element of this type is stored with a "kind" that names its class, which tells the reader
    /// what to create.
    /// </summary>
    [HasKinds]
    public interface IStep;

    public sealed class Walk : IStep
    {
        public float speed = 2;
    }

    public sealed class Talk : IStep
    {
        public string text = "";
    }

    /// <summary>
    /// Doesn't implement IStep, so a row of steps that names it must be refused.
    /// </summary>
    public sealed class Stranger
    {
        public int age;
    }

    public sealed class Tour
    {
        public List<IStep> steps = [];
    }

    public sealed class Unfit
    {
        public Dictionary<string, int> counts = [];
    }

    /// <summary>
    /// Inherited fields come first and the enum is written as its number. Nothing is written as
    /// null: a null text becomes "", a null list [], and the null other a fresh Inner with its
    /// count of -1. The NaN in place comes out as 0. The expected text is broken in two only for
    /// reading, and ReplaceLineEndings joins it.
    /// </summary>
    [Fact]
    public void A_record_is_written_by_its_fields_and_nothing_as_null() => Assert.Equal(
        """
        {"id":7,"name":"","share":0.1,"exact":0.1,"ticks":637134336000000000,"on":true,"day":2,"place":{"x":1,"y":2.5,"z":0},
        "color":{"r":1,"g":0.5,"b":0,"a":1},"inner":{"count":5,"more":[]},"other":{"count":-1,"more":[]},"numbers":[],"words":["",""]}
        """.ReplaceLineEndings(""),
        EngineJson.Write(new Record
        {
            name = null!, exact = .1, ticks = 637134336000000000, on = true, day = Day.Wednesday, place = new(1, 2.5f, float.NaN), color = new(1, .5f, 0),
            numbers = null!, words = [null, ""], Changed = () => { },
        }));

    [Fact]
    public void Everything_comes_back()
    {
        // Thirds only come back equal if enough digits are written, and the name has a quote, a
        // line break and letters beyond ASCII to be escaped or kept.
        var record = new Record { id = -1, name = "Café 海 \"\n", share = 1 / 3f, exact = 1 / 3d, ticks = long.MinValue, other = new() { more = [new() { count = 3 }] }, numbers = [] };
        string text = EngineJson.Write(record, indented: true);
        Record again = EngineJson.Read<Record>(text)!;
        Assert.Equal((record.name, record.share, record.exact, 3), (again.name, again.share, again.exact, again.other!.more![0].count));
        // Equal texts also cover the fields not compared above, such as ticks and id.
        Assert.Equal(text, EngineJson.Write(again, indented: true));
    }

    [Fact]
    public void Missing_unknown_and_null_members_leave_what_the_constructor_made()
    {
        // "NAME" doesn't match name, since case counts, so "new" stays. Members that are not
        // stored are skipped like unknown ones. The inner object is read into the instance the
        // constructor made, so its count is 5 and not the -1 of a fresh Inner.
        Record record = EngineJson.Read<Record>("""{"NAME":"x","extra":{"a":[1,{}]},"inner":{"more":[]},"id":null,"numbers":null,"Fixed":5,"Property":5,"Changed":{}}""")!;
        Assert.Equal(("new", 5, 7, 1, 1), (record.name, record.inner.count, record.id, record.Fixed, record.Property));
        Assert.Equal([1, 2], record.numbers);
        Assert.Null(record.other);
        // A list in the text replaces the default [1, 2] and isn't added to it.
        Assert.Equal([9], EngineJson.Read<Record>("""{"numbers":[9]}""")!.numbers);
    }

    [Fact]
    public void Roots_may_be_lists_numbers_and_records_that_are_lists()
    {
        Assert.Equal("[1,2]", EngineJson.Write(new List<int> { 1, 2 }));
        Assert.Equal([1, 2], EngineJson.Read<int[]>(" [1, 2] ")!);
        // A null in a list becomes a new Inner, not an empty place.
        Assert.Equal(-1, EngineJson.Read<List<Inner>>("[null]")![0].count);
        Assert.Equal("""{"row":0,"values":[4,5]}""", EngineJson.Write(new Grid { 4, 5 }));
        Assert.Equal([4, 5], EngineJson.Read<Grid>("""{"row":1,"values":[4,5]}""")!);
        // Enums are written as numbers but may also be read by name.
        Assert.Equal(Day.Tuesday, EngineJson.Read<Day>("\"Tuesday\""));
        // A fraction is cut off, not rounded.
        Assert.Equal(3, EngineJson.Read<int>("3.9"));
    }

    [Fact]
    public void A_record_within_itself_ends()
    {
        // The innermost next is null and is left out. Filling it with a fresh record, as is done
        // for Record.other, would go on without end, because each Chain holds another.
        string text = """{"at":1,"next":{"at":2}}""";
        Assert.Equal(text, EngineJson.Write(EngineJson.Read<Chain>(text)!));
    }

    /// <summary>
    /// The shell takes two chars and the cut keeps only the first. Half a pair can't be encoded, so
    /// it is replaced by U+FFFD.
    /// </summary>
    [Fact]
    public void A_text_cut_within_a_character_is_written_all_the_same() =>
        Assert.Equal("ab\uFFFD", EngineJson.Read<string>(EngineJson.Write("ab🐚"[..3])));

    [Theory]
    [InlineData(null)]
    [InlineData("")]
    [InlineData(" \r\n\t")]
    [InlineData("\uFEFF")]
    public void Blank_text_is_no_record(string? text) => Assert.Null(EngineJson.Read<Record>(text));

    [Theory]
    [InlineData("{\n\"id\": 1,\n\"name\": \"cut", 3)]
    [InlineData("{\n\"id\": \"one\"}", 2)]
    [InlineData("{\"id\": 3000000000}", 1)]
    [InlineData("{\n\n\"inner\": 5}", 3)]
    [InlineData("{\n\"day\": \"Someday\"}", 2)]
    [InlineData("[1]", 1)]
    [InlineData("{}\n{}", 2)]
    [InlineData("<html>", 1)]
    public void What_does_not_fit_is_told_with_its_line(string text, int line) =>
        Assert.Contains($"line {line}:", Assert.Throws<InvalidDataException>(() => EngineJson.Read<Record>(text)).Message);

    [Fact]
    public void Rows_of_several_kinds_name_one_of_theirs_and_no_other_class()
    {
        string text = """{"steps":[{"kind":"Walk","speed":3},{"kind":"Talk","text":"Hello"}]}""";
        Tour tour = EngineJson.Read<Tour>(text)!;
        Assert.Equal(3, Assert.IsType<Walk>(tour.steps[0]).speed);
        Assert.Equal(text, EngineJson.Write(tour));
        // The kind needn't come first; here another member precedes it.
        Assert.Equal("Hi", Assert.IsType<Talk>(EngineJson.Read<IStep>("""{"text":"Hi","kind":"Talk"}""")).text);
        // A name is accepted only if it belongs to a class of IStep. A public class beside it, its
        // full name, a class of the framework and an empty name all fail.
        foreach (string kind in new[] { nameof(Stranger), typeof(Stranger).AssemblyQualifiedName!, "System.IO.FileInfo", "" })
            Assert.Throws<InvalidDataException>(() => EngineJson.Read<Tour>("""{"steps":[{"kind":"KIND"}]}""".Replace("KIND", kind)));
        Assert.Throws<InvalidDataException>(() => EngineJson.Read<Tour>("""{"steps":[{"speed":3}]}"""));
        // Where the type has no kinds, "$type" and "kind" are unknown members like others and
        // change nothing about what is created.
        Assert.IsType<Stranger>(EngineJson.Read<Stranger>("""{"$type":"System.IO.FileInfo","kind":"Walk","age":3}"""));
    }

    [Fact]
    public void A_field_that_can_not_be_stored_is_named() =>
        Assert.Contains("Unfit.counts", Assert.Throws<NotSupportedException>(() => EngineJson.Write(new Unfit())).Message);
}
