/*
 * Pins down the exact texts that GameSerialization writes and what it accepts back, and then how
 * ArchiveLoader and ConfigLoader behave on top of it when data is missing or broken. The engine
 * format carries the game's own containers, the Arbor format uses Newtonsoft attributes. Archive
 * serves as the sample throughout, and the loader tests need a fresh game for the stored data and
 * the error lines.
 */
using Newtonsoft.Json;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class SerializationTests
{
    /// <summary>
    /// Level starts at 3, so a test can tell a newly made archive from one that was read with 4 or
    /// 8.
    /// </summary>
    public sealed class Archive
    {
        public SerializableDictionary<int, string> names = [];
        public SerializableList<int> numbers = [];
        public Layer? layer;
        public int level = 3;
    }

    public sealed class Layer(int row, int col) : SerializableArray<int>(row, col);

    sealed class Reply
    {
        [JsonProperty("user_name")] public string Name { get; set; } = "";
        public object? Extra { get; set; }
    }

    [Fact]
    public void Containers_come_back_as_they_were_and_keep_their_order()
    {
        var archive = new Archive { names = { [5] = "five", [2] = "two", [9] = "nine" }, numbers = [1, 2], layer = new(2, 3) { [1, 2] = 5 } };
        // The key added after a removal must go to the end, giving 2, 9, 1. A plain Dictionary
        // would put it into the freed first place.
        archive.names.Remove(5);
        archive.names[1] = "one";
        string text = GameSerialization.ToEngineJson(archive, false);
        // The layer is written row by row: cell [1, 2] of 2 by 3 has the index 1 * 3 + 2 = 5, the
        // last of six.
        Assert.Equal("""{"names":{"keys":[2,9,1],"values":["two","nine","one"]},"numbers":{"data":[1,2]},"layer":{"row":2,"col":3,"values":[0,0,0,0,0,5]},"level":3}""", text);

        Archive again = GameSerialization.FromEngineJson<Archive>(text)!;
        Assert.Equal((5, "one", 2), (again.layer![1, 2], again.names[1], again.numbers[1]));
        Assert.Equal(text, GameSerialization.ToEngineJson(again, false));
        // A layer that is null is written as an empty one with 0 rows, not as null.
        Assert.Contains("\"row\":0", GameSerialization.ToEngineJson(new Archive(), false));
    }

    [Fact]
    public void Containers_take_the_pairs_that_are_whole_and_refuse_what_does_not_fit()
    {
        // Three keys but two values make two whole pairs, and key 3 is dropped.
        Assert.Equal([1, 2], GameSerialization.FromEngineJson<Archive>("""{"names":{"keys":[1,2,3],"values":["a","b"]}}""")!.names.Keys);
        Assert.Throws<InvalidDataException>(() => GameSerialization.FromEngineJson<Archive>("""{"names":{"keys":[1,1],"values":["a","b"]}}"""));
        // 30000 by 30000 would be 900 million cells for a single value, so the size is checked
        // against the values.
        Assert.Throws<InvalidDataException>(() => GameSerialization.FromEngineJson<Archive>("""{"layer":{"row":30000,"col":30000,"values":[1]}}"""));
    }

    [Fact]
    public void General_texts_never_name_a_type()
    {
        Reply reply = GameSerialization.FromArborJson<Reply>("""{"$type":"System.IO.FileInfo","user_name":"Pip","Extra":{"$type":"System.Diagnostics.Process, System.Diagnostics.Process","a":1}}""")!;
        Assert.Equal("Pip", reply.Name);
        // The type named in the text is not created; the object stays plain JSON data.
        Assert.IsType<Newtonsoft.Json.Linq.JObject>(reply.Extra);
        Assert.Equal("""{"user_name":"Pip","Extra":null}""", GameSerialization.ToArborJson(new Reply { Name = "Pip" }, false));
    }

    [Fact]
    public void Nothing_is_read_as_nothing_and_never_written()
    {
        Assert.Null(GameSerialization.FromEngineJson<Archive>(" \n"));
        Assert.Null(GameSerialization.FromArborJson<Archive>(" \n"));
        Assert.Null(GameSerialization.FromGraphBinary<Archive>([]));
        Assert.Equal("序列化的对象是null", Assert.Throws<ArgumentException>(() => GameSerialization.ToEngineJson(null!, false)).Message);
    }

    [Fact]
    public void An_archive_that_can_not_be_read_begins_anew_and_is_kept() => Fresh.Game(static game =>
    {
        Assert.Equal(3, ArchiveLoader.Load<Archive>("PetArchive").level);
        ArchiveLoader.Save("PetArchive", new Archive { level = 8 });
        Assert.Equal(8, ArchiveLoader.Load<Archive>("PetArchive").level);
        // A text that breaks off in the middle can't be parsed. Loading then gives a new archive
        // with level 3, keeps the broken text under the name with _Damaged and writes one error.
        DB.SetString("PetArchive", """{"level":""");
        Assert.Equal(3, ArchiveLoader.Load<Archive>("PetArchive").level);
        Assert.Equal("""{"level":""", DB.GetString("PetArchive_Damaged"));
        Assert.Contains("PetArchive", Assert.Single(game.ErrorLines));
    });

    [Fact]
    public void A_configuration_is_found_by_name_or_told_missing() => Fresh.Game(static game =>
    {
        // Configurations are asked for by file name alone, without the folder or the ending.
        AssetBundle.Open("datas/test", new("datas/test", BundleArchive.Write([("good.json", """{"level":4}"""u8.ToArray()), ("bad.json", "{"u8.ToArray()), ("blank.json", " "u8.ToArray())])));
        Assert.Equal(4, ConfigLoader.Load<Archive>("good")!.level);
        foreach (string name in new[] { "bad", "blank", "none" })
            Assert.Null(ConfigLoader.Load<Archive>(name));
        // Only the "not found" messages contain the wide colon, so this filter leaves out the
        // parse error of "bad", which is checked below. The cut removes the prefix up to the
        // bracket and three more characters.
        Assert.Equal(["没有找到配置数据，请检查配置数据文件：blank", "没有找到配置数据，请检查配置数据文件：none"], game.ErrorLines.Where(line => line.Contains('：')).Select(line => line[(line.IndexOf(']') + 4)..]));
        Assert.Contains(game.ErrorLines, line => line.Contains("bad: "));
    });
}
