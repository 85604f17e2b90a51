/*
 * Exercises the key-value store behind DB and SaveFileDB: typed values, defaults, change counters,
 * the write lock and recovery from bad files. Values live in memory until Save writes them to the
 * platform's data under "save"; LoadRawBytes gives the same bytes without writing, and AppendRaw
 * puts such bytes in place of the values in memory. FillAll and FindAll are a pair that the tests
 * share to prove that a whole store survived. The two byte arrays hold saves that must stay
 * readable, so the expected values can't change freely.
 */
using System.Numerics;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class DBTests
{
    /// <summary>What players have on their disks since the first release.</summary>
    static readonly byte[] s_firstSave = Convert.FromBase64String("H4sIAAAAAAAEAwKMg4GBgTkzr4Th5////1ly8vPSGf9DQD1rWk5+YgkTA8OB/2wp+aVJOanMoWBw1Z6lJLWihEXQOTHt8EqFZ1u3K3yYP2HW+/172cpSk0vyi1gZGBrsGRgUHBgYHA6w55XmJqUWFbMxg6xiYGBgZGBgYGJgYGAFGVLMDhJmTGRgTAIA0Z+I5osAAAA=");

    /// <summary>The same for collections.</summary>
    static readonly byte[] s_firstCollections = Convert.FromBase64String("H4sIAAAAAAAEAwKMg4GBgbU4vzQvhQEE2Asyk0tKi1I5mRkYGBgZ/jMXp5ZwMTEwMED4DAyshaWppanCICGQegaGB/YQmsGBNS0nMb1YBiTFyMBWkJOYnFosyQiWbbBnYIBglsT01GI+kBpmx5REsCRIyX8oYM1LzE0tlgAJsYNdllqWmgcAdXnlYqQAAAA=");

    /// <summary>
    /// Stores a value of each basic kind, picked for its edge: the largest long, NaN, a fraction
    /// without an exact binary form, an empty text within a list. FindAll expects the same from
    /// s_firstSave, so a key or value changed here no longer matches that save.
    /// </summary>
    static void FillAll()
    {
        DB.SetInt("int", -7);
        DB.SetLong("long", long.MaxValue);
        DB.SetFloat("float", float.NaN);
        DB.SetDouble("double", 1 / 3d);
        DB.SetString("text", "Café 海 🐚" + "🐚"[..1]);
        DB.SetVector3("vector", new(1, 2.5f, -3));
        DB.SetIntArray("numbers", [3, 1, 2]);
        DB.SetList("texts", ["a", "", "b"]);
    }

    static void FindAll()
    {
        // Tuples compare their items with Equals, for which NaN equals NaN; a comparison with ==
        // would fail here.
        Assert.Equal((-7, long.MaxValue, float.NaN, 1 / 3d, new Vector3(1, 2.5f, -3)),
            (DB.GetInt("int"), DB.GetLong("long"), DB.GetFloat("float"), DB.GetDouble("double"), DB.GetVector3("vector")));
        // The text ended in half a surrogate pair, which has no valid encoding, so it comes back
        // as the replacement character.
        Assert.Equal("Café 海 🐚\uFFFD", DB.GetString("text"));
        Assert.Equal([3, 1, 2], DB.GetIntArray("numbers"));
        Assert.Equal(["a", "", "b"], DB.GetList<string>("texts"));
    }

    [Fact]
    public void What_was_saved_is_there_at_the_next_start() => Fresh.Game(static game =>
    {
        DB.Init();
        FillAll();
        byte[] bytes = DB.LoadRawBytes();
        Assert.False(game.Platform.Data.Exists("save"));
        Assert.True(DB.Save());
        Assert.Equal(bytes, game.Platform.Data.Read("save"));
        DB.SetInt("int", 8);
        // A second Init must not load again: the unsaved 8 would fall back to the -7 on the disk.
        DB.Init();
        Assert.Equal(8, DB.GetInt("int"));

        DB.AppendRaw(game.Platform.Data.Read("save"));
        FindAll();
    });

    [Fact]
    public void Keys_without_a_value_read_as_their_default() => Fresh.Game(static game =>
    {
        Assert.Equal((0, 7, "", "none", Vector3.Zero), (DB.GetInt("a"), DB.GetInt("a", 7), DB.GetString("a"), DB.GetString("a", "none"), DB.GetVector3("a")));
        Assert.Empty(DB.GetIntArray("a"));
        // A missing key yields a new list at each call, so adding to it stores nothing and doesn't
        // create the key.
        DB.GetList<string>("a").Add("not stored");
        Assert.Empty(DB.GetList<string>("a"));
        Assert.False(DB.HasKey("a"));
    });

    [Fact]
    public void Lists_are_stored_as_they_were_and_empty_numbers_not_at_all() => Fresh.Game(static game =>
    {
        int[] numbers = [1, 2];
        Assert.True(DB.SetIntArray("a", numbers));
        // Changing the array that was passed in, or the one handed out, must not reach the store:
        // both would otherwise spoil the [1, 2] expected below.
        numbers[0] = 5;
        DB.GetIntArray("a")[1] = 5;
        // An empty array is refused with false, and the value stored before stays.
        Assert.False(DB.SetIntArray("a", []));
        Assert.Equal([1, 2], DB.GetIntArray("a"));
        // minSize only lengthens: two numbers with a minimum of 4 gain two nines, while a minimum
        // of 1 cuts nothing.
        Assert.Equal([1, 2, 9, 9], DB.GetIntArray("a", defaultValue: 9, minSize: 4));
        Assert.Equal([1, 2], DB.GetIntArray("a", defaultValue: 9, minSize: 1));
        // The element type decides, not the content, so even an empty list of objects throws.
        Assert.Throws<ArgumentException>(() => DB.SetList<object>("b", []));
        Assert.Throws<ArgumentException>(() => DB.SetString("b", null!));
        Assert.True(DB.Save());
    });

    [Fact]
    public void Collections_of_any_value_come_back_as_they_were() => Fresh.Game(static game =>
    {
        DB.SetBool("sound", false);
        DB.SetBytes("picture", [1, 0, 255]);
        DB.SetList("set", new HashSet<int> { 3, 1 });
        DB.SetList("queue", new Queue<double>([.5, 2]));
        DB.SetList("flags", [true, false]);
        DB.SetList("places", [Vector3.One]);
        DB.SetDictionary("ages", new Dictionary<string, long> { ["Ada"] = 1L << 40, [""] = -1 });
        DB.SetDictionary("names", new Dictionary<int, string> { [7] = "seven" });
        Assert.Throws<ArgumentException>(() => DB.SetDictionary("b", new Dictionary<float, string>()));
        // The same checks run on a save packed just now and on the stored one, so a change of
        // format that only new saves survive fails in the second round.
        foreach (byte[] save in new[] { DB.LoadRawBytes(), s_firstCollections })
        {
            DB.AppendRaw(save);
            // A stored false wins over the default true, and read as a number it gives 0 rather
            // than the default 7.
            Assert.Equal((false, true, 0), (DB.GetBool("sound", true), DB.GetBool("music", true), DB.GetInt("sound", 7)));
            Assert.Equal([1, 0, 255], DB.GetBytes("picture"));
            Assert.Equal([3, 1], DB.GetList<int>("set"));
            Assert.Equal([.5, 2], DB.GetList<double>("queue"));
            Assert.Equal([true, false], DB.GetList<bool>("flags"));
            Assert.Equal([Vector3.One], DB.GetList<Vector3>("places"));
            Assert.Equal(new() { ["Ada"] = 1L << 40, [""] = -1 }, DB.GetDictionary<string, long>("ages"));
            Assert.Equal("seven", DB.GetDictionary<int, string>("names")[7]);
            Assert.Empty(DB.GetDictionary<int, int>("names"));   // of another kind
        }
    });

    [Fact]
    public void A_store_adds_up_how_far_its_core_resources_have_moved() => Fresh.Game(static game =>
    {
        // The names after the first are the core keys, for which the store keeps a sum under the
        // key plus "_Change". Setting gems to 10, 4 and 7 adds 10, -6 and 3, so the sum reads 10,
        // 4, 7. "others" is no core key and gets no sum, hence the default 0.
        var store = new SaveFileDB("other", "gems", "time", "share", "counts");
        (string Key, object Value, object Change)[] steps =
        [
            ("gems", 10, 10), ("gems", 4, 4), ("gems", 7, 7), ("time", 1L << 40, 1L << 40), ("share", .5f, .5f), ("share", .25f, .25f),
            ("others", 3, 0),
        ];
        foreach ((string key, object value, object change) in steps)
        {
            store.Set(key, value);
            Assert.Equal((key, change), (key, store.Get(key + "_Change", (object)0)));
        }
        store.Set("counts", (int[])[1, 2]);
        store.Set("counts", (int[])[5]);
        // Arrays are summed by position, and a missing number counts as zero: [1, 2] followed by
        // [4, -2] gives [5, 0].
        Assert.Equal([5, 0], store.Get<int[]>("counts_Change", []));
        store.Set("gems_Change", 0);   // somebody has taken notice
        // Adds the distance from the stored 7 to 9, which is 2, to the sum but leaves gems itself
        // at 7.
        store.SaveIntChanges("gems", 9);
        Assert.Equal((2, 7), (store.Get("gems_Change", 0), store.Get("gems", 0)));
        Assert.True(store.Save());
        // Deletes in memory only. Without a Save after it, the next store opened under this name
        // still finds gems on the disk.
        store.DeleteKeyByContainString("ge");
        store = new("other");
        Assert.Equal((7, false), (store.Get("gems", 0), DB.HasKey("gems")));
        store.DeleteKeyByContainString("ge");
        Assert.False(store.HasKey("gems") || store.HasKey("gems_Change") || !store.HasKey("share"));
    });

    [Fact]
    public void A_lock_holds_back_all_but_deleting() => Fresh.Game(static game =>
    {
        DB.SetInt("a", 1);
        DB.SetInt("b", 1);
        DB.Save();
        DB.LockWrite();
        // While locked, setters change nothing and Save returns false, but DeleteKey still works
        // on the memory.
        DB.SetInt("a", 2);
        DB.DeleteKey("b");
        Assert.False(DB.SetIntArray("c", [1]) || DB.SetVector3("c", default) || DB.Save());
        Assert.Equal((1, false, false), (DB.GetInt("a"), DB.HasKey("b"), DB.HasKey("c")));
        // The deletion of b hasn't reached the disk, since the locked Save wrote nothing.
        Assert.Equal(1, DB.ReadFromRaw(game.Platform.Data.Read("save"), "b", 0));
        DB.UnlockWrite();
        DB.SetInt("a", 2);
        Assert.True(DB.Save());
        Assert.Equal(2, DB.GetInt("a"));
    });

    [Fact]
    public void Another_save_takes_the_place_of_this_one_on_the_disk_with_the_next_save() => Fresh.Game(static game =>
    {
        DB.SetInt("MergeLevel", 9);
        byte[] other = DB.LoadRawBytes();
        DB.DeleteKey("MergeLevel");
        DB.SetInt("mine", 1);
        DB.Save();
        byte[] mine = game.Platform.Data.Read("save");

        // ReadFromRaw looks into the given bytes without loading them; the 1 is the default for a
        // save that lacks the key.
        Assert.Equal((9, 1), (DB.ReadFromRaw(other, "MergeLevel", 1), DB.ReadFromRaw(mine, "MergeLevel", 1)));
        Assert.False(DB.HasKey("MergeLevel"));
        // Replaces instead of merging, so "mine" is gone from memory, while the file stays as it
        // was until Save.
        DB.AppendRaw(other);
        Assert.Equal((9, false), (DB.GetInt("MergeLevel"), DB.HasKey("mine")));
        Assert.Equal(mine, game.Platform.Data.Read("save"));
        DB.Save();
        Assert.Equal(other, game.Platform.Data.Read("save"));
        DB.DeleteAll();
        Assert.False(DB.HasKey("MergeLevel"));
        // DeleteAll removes the files at once, without a Save.
        Assert.Empty(game.Platform.Data.List(""));
    });

    [Fact]
    public void A_save_that_is_cut_or_altered_anywhere_is_refused_and_the_own_one_stays() => Fresh.Game(static game =>
    {
        FillAll();
        byte[] whole = DB.LoadRawBytes();
        DB.AppendRaw(whole);
        // Tries every shorter length, zero included, and then every byte with its lowest bit
        // flipped. A changed copy may be accepted only if it still yields the same values, which
        // is why FindAll runs after each attempt, refused or not.
        for (int length = 0; length < whole.Length; length++)
            Refuse(whole[..length]);
        for (int i = 0; i < whole.Length; i++)
        {
            byte[] altered = [.. whole];
            altered[i] ^= 1;
            Refuse(altered);
        }

        static void Refuse(byte[] bytes)
        {
            // A few bits mean nothing, such as the day on which it was packed.
            if (Record.Exception(() => DB.AppendRaw(bytes)) is { } error)
                Assert.IsType<InvalidDataException>(error);
            FindAll();
        }
    });

    [Fact]
    public void A_damaged_save_is_put_aside_and_the_one_before_steps_in() => Fresh.Game(static game =>
    {
        game.Platform.Data.Write("save", "?"u8);
        game.Platform.Data.Write("save.old", s_firstSave);
        // The first read triggers loading. The unreadable "save" is renamed instead of
        // overwritten, and the values come from "save.old", which itself stays in place.
        FindAll();
        DB.Save();
        Assert.Equal(["save", "save.damaged1", "save.old"], game.Platform.Data.List(""));
        Assert.Single(game.ErrorLines);
    });

    [Fact]
    public void A_full_disk_is_told_and_costs_nothing() => Fresh.Game(static game =>
    {
        IOException? told = null;
        DB.OnIOError = error => told = error;
        DB.SetInt("a", 1);
        DB.Save();
        DB.SetInt("a", 2);
        game.Platform.Data.Fault = new IOException("The disk is full.");
        // A failed Save returns false, hands the very same exception to OnIOError and logs it
        // once. The file keeps the earlier 1 and the memory keeps the 2, so the next Save writes
        // it without another SetInt.
        Assert.False(DB.Save());
        Assert.Same(game.Platform.Data.Fault, told);
        Assert.EndsWith("<DB>---[0]---The disk is full.", Assert.Single(game.ErrorLines));
        Assert.Equal(1, DB.ReadFromRaw(game.Platform.Data.Read("save"), "a", 0));
        game.Platform.Data.Fault = null;
        Assert.True(DB.Save());
        Assert.Equal(2, DB.ReadFromRaw(game.Platform.Data.Read("save"), "a", 0));
    });
}
