/*
 * Copies the state around a game into one dictionary, puts it back for another start, and judges
 * what it holds. Take fills the dictionary with keys that begin with their place, such as
 * data/save, and the two Put methods strip that beginning again through Below. Furthest and
 * Describe read the same dictionary without a game: the first gives levels to compare, the second
 * a text by which equal moments are known.
 */
using System.Text;
using Newtonsoft.Json.Linq;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Cloud;

/// <summary>All that the next start finds: the files and secrets of the machine, and the records of the backend.</summary>
static class Outside
{
    const string Data = "data/", Secrets = "secrets/", Backend = "backend/", New = ".new";

    public static Dictionary<string, byte[]> Take(TestGame game, string backend)
    {
        Dictionary<string, byte[]> all = [];
        foreach (string name in game.Platform.Data.List(""))
            all[Data + name] = game.Platform.Data.Read(name);
        foreach ((string name, string value) in game.Platform.Secrets.All)
            all[Secrets + name] = Encoding.UTF8.GetBytes(value);
        foreach (string file in Directory.GetFiles(backend, "*", SearchOption.AllDirectories))
            all[Backend + Path.GetRelativePath(backend, file)] = File.ReadAllBytes(file);
        return all;
    }

    /// <summary>
    /// Only adds and overwrites, so the game should have a fresh machine, and this must run before
    /// it reads its files.
    /// </summary>
    public static void PutOnMachine(Dictionary<string, byte[]> all, TestGame game)
    {
        foreach ((string name, byte[] bytes) in Below(all, Data))
            game.Platform.Data.Write(name, bytes);
        foreach ((string name, byte[] bytes) in Below(all, Secrets))
            game.Platform.Secrets.Set(name, Encoding.UTF8.GetString(bytes));
    }

    public static void PutInBackend(Dictionary<string, byte[]> all, string backend)
    {
        foreach ((string name, byte[] bytes) in Below(all, Backend))
        {
            string file = Path.Combine(backend, name);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllBytes(file, bytes);
        }
    }

    /// <summary>The levels of the furthest saves that the machine and each record of the backend have.</summary>
    public static Dictionary<string, int> Furthest(Dictionary<string, byte[]> all)
    {
        // A save that waits in save.cloud counts like one in save, so moving it from one to the
        // other is no loss.
        Dictionary<string, int> furthest = new() { ["machine"] = Math.Max(LevelOf(all, "save"), LevelOf(all, "save.cloud")) };
        foreach ((string name, JObject record) in Records(all))
            furthest[name] = Math.Max(LevelOf((string?)record["SavedData"]), LevelOf((string?)record["FurtherData"]));
        return furthest;
    }

    /// <summary>The same for moments between which a start sees no difference.</summary>
    public static string Describe(Dictionary<string, byte[]> all)
    {
        // Only names and levels count, not bytes. A save of level 12 with records of 5 and 20
        // gives "record 20 0, record 5 0, save 12" and the names of the secrets. Sorting makes the
        // text independent of the order in which files were listed.
        IEnumerable<string> files = Below(all, Data)
            .Where(file => file.Name.StartsWith("save", StringComparison.Ordinal) && !IsIgnored(all, file.Name))
            .Select(static file => $"{file.Name} {LevelOf(file.Bytes)}");
        IEnumerable<string> records = Records(all)
            .Select(static record => $"record {LevelOf((string?)record.Fields["SavedData"])} {LevelOf((string?)record.Fields["FurtherData"])}");
        IEnumerable<string> secrets = Below(all, Secrets).Select(static secret => secret.Name);
        return string.Join(", ", files.Concat(records).Concat(secrets).Order(StringComparer.Ordinal));
    }

    /// <summary>
    /// For save.new it asks about save: the new file counts only when save is missing and save.old
    /// is there.
    /// </summary>
    static bool IsIgnored(Dictionary<string, byte[]> all, string name) =>
        name.EndsWith(New, StringComparison.Ordinal) && !IsAboutToGetItsName(all, name[..^New.Length]);

    /// <summary>Only then is a new file sure to be whole.</summary>
    static bool IsAboutToGetItsName(Dictionary<string, byte[]> all, string file) => !all.ContainsKey(Data + file) && all.ContainsKey(Data + file + ".old");

    static IEnumerable<(string Name, JObject Fields)> Records(Dictionary<string, byte[]> all) =>
        Below(all, Backend + "table_UserBigSave/").Select(static file => (file.Name, JObject.Parse(Encoding.UTF8.GetString(file.Bytes))));

    /// <summary>
    /// Reads the new file in place of the missing one in that case. A file that doesn't exist has
    /// level 0.
    /// </summary>
    static int LevelOf(Dictionary<string, byte[]> all, string file) =>
        all.GetValueOrDefault(Data + file + (IsAboutToGetItsName(all, file) ? New : "")) is { } save ? LevelOf(save) : 0;

    static int LevelOf(string? text) => string.IsNullOrEmpty(text) ? 0 : LevelOf(Convert.FromBase64String(text));

    /// <summary>0 when there is nothing to read.</summary>
    static int LevelOf(byte[] save)
    {
        // Only damaged save data counts as level 0. Any other exception goes through and fails the
        // test.
        try
        {
            return SaveProgress.Of(save).Level;
        }
        catch (InvalidDataException)
        {
            return 0;
        }
    }

    static IEnumerable<(string Name, byte[] Bytes)> Below(Dictionary<string, byte[]> all, string place) =>
        all.Where(file => file.Key.StartsWith(place, StringComparison.Ordinal)).Select(file => (file.Key[place.Length..], file.Value));
}
