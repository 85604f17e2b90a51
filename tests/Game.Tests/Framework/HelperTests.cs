/*
 * Covers the small helpers: JSON layout, packing, digests, one-time callbacks, date names,
 * singletons and cached strings. Most tests compare a result with a fixed value or undo one step
 * with its counterpart; only the singleton test needs a running game.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class HelperTests
{
    /// <summary>
    /// White space goes only outside of strings, and an escaped quote doesn't end one. A text cut
    /// off inside a string is taken as it is.
    /// </summary>
    [Theory]
    [InlineData("{ \"a b\" : [ 1,\n\t2 ], \"c\\\" d\": \"\\\\\" , \"e\": { } }", "{\"a b\":[1,2],\"c\\\" d\":\"\\\\\",\"e\":{}}")]
    [InlineData(" [ true , \"cut", "[true,\"cut")]
    [InlineData("", "")]
    public void Texts_that_say_the_same_are_equal_without_their_layout(string json, string packed)
    {
        Assert.Equal(packed, GameMd5Helper.Compress(json));
        Assert.Equal(packed, GameMd5Helper.Compress(GameMd5Helper.Format(json)));
    }

    [Fact]
    public void Json_is_laid_out_an_element_a_line() => Assert.Equal("{\n\t\"a:b\": [\n\t\t1,\n\t\t2\n\t],\n\t\"c\": null\n}", GameMd5Helper.Format("{\"a:b\":[1,2],\"c\":null}"));

    [Fact]
    public void A_packed_text_is_short_and_whole_again()
    {
        string text = string.Concat(Enumerable.Repeat("Möwe 海鷗 ", 100)), packed = ZipHelper.GZipCompressString(text);
        Assert.True(packed.Length < 100 && packed.All(char.IsAscii));
        Assert.Equal((text, ""), (ZipHelper.GZipDecompressString(packed), ZipHelper.GZipDecompressString(ZipHelper.GZipCompressString(""))));
    }

    [Fact]
    public void Files_have_the_same_digest_when_only_their_layout_differs()
    {
        string file = Path.GetTempFileName();
        File.WriteAllText(file, "{ \"a\" : 1 }");
        // The file is hashed in its compact form, so it matches the digest of the same JSON
        // without spaces.
        Assert.Equal(GameMd5Helper.GetStringMD5("{\"a\":1}"), GameMd5Helper.GetJsonFileMD5(file));
        Assert.Equal("0bee89b07a248e27c83fc3d5951213c1", GameMd5Helper.GetStringMD5("abc\n"));
        File.Delete(file);
        // A missing file gives an empty digest instead of an exception.
        Assert.Equal("", GameMd5Helper.GetByteFileMD5(file) + GameMd5Helper.GetJsonFileMD5(file));
    }

    [Fact]
    public void A_callback_is_called_once_unless_it_sets_another()
    {
        int sum = 0;
        Action<int, int, int>? three = (a, b, c) => sum += a + b + c;
        SafeCall.Call(ref three, 1, 2, 3);
        SafeCall.Call(ref three, 1, 2, 3);
        // The reference is cleared by the first call, so the second does nothing and the sum stays
        // 1 + 2 + 3 = 6.
        Assert.Equal((null, 6), (three, sum));

        Action<int, int, int, int>? four = null;
        Action<int, int, int, int> next = static (_, _, _, _) => { };
        // The callback replaces itself while it runs. Clearing must therefore come before the
        // call, or it would wipe out the new one.
        four = (_, _, _, _) => four = next;
        SafeCall.Call(ref four, 1, 2, 3, 4);
        Assert.Same(next, four);
    }

    /// <summary>
    /// Weeks start on Monday, and the one with 1 January is the first: Sunday the 3rd is still in
    /// week 1, Monday the 4th in week 2.
    /// </summary>
    [Theory]
    [InlineData("2027-01-03 23:59:58.5", "2027_01_03", 1)]   // a Sunday
    [InlineData("2027-01-04 00:00:00", "2027_01_04", 2)]
    [InlineData("2026-12-31 12:00:00", "2026_12_31", 53)]
    public void Days_and_weeks_have_names(string text, string day, int week)
    {
        var time = DateTime.Parse(text, System.Globalization.CultureInfo.InvariantCulture);
        Assert.Equal((day, week), (time.ToChallengeDay(), time.WeekOfYear()));
        DateTime stored = time.ToMongoDate();
        // The fraction is cut off, not rounded: 58.5 seconds become 58.
        Assert.Equal((DateTimeKind.Utc, 0, time.Second), (stored.Kind, stored.Millisecond, stored.Second));
    }

    sealed class Found : MBSingleton<Found>;

    sealed class Made : MBSingleton<Made>;

    [Fact]
    public void A_singleton_is_found_or_made_and_gone_for_good() => Fresh.Game(static game =>
    {
        Found found = new SceneObject("Bridge").Add<Found>();
        Assert.Same(found, Found.Instance);
        Found other = new SceneObject("Other").Add<Found>();
        // The first instance holds its place, and the newcomer is destroyed by the next frame.
        Found.Instance = other;
        game.Frame();
        Assert.Equal((true, false), (other.Destroyed, found.Destroyed));
        Assert.Same(found, Found.Instance);
        found.Object.Destroy();
        game.Frame();
        // Once the instance is destroyed, the property gives null and makes no replacement.
        Assert.Null(Found.Instance);
        Assert.Same(Made.Instance, Made.Instance);
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>
    /// Same asks for one object, so an equal text built anew would fail.
    /// </summary>
    [Fact]
    public void A_key_is_built_once() => Assert.Same(StringCache.Get("Day", DayOfWeek.Monday), StringCache.Get("Day", DayOfWeek.Monday));
}
