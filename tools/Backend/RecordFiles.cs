using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Pebblewick.Backend;

/// <summary>Keeps each record in a file of its own, which is never half there.</summary>
sealed class RecordFiles(string folder)
{
    const string Ending = ".json";

    public static string NewId() => Guid.NewGuid().ToString("N");

    public IEnumerable<JObject> All(string table)
    {
        string place = PlaceOf(table);
        return Directory.Exists(place) ? Directory.GetFiles(place, "*" + Ending).Order(StringComparer.Ordinal).Select(Read) : [];
    }

    public JObject? Find(string table, string id) => FileOf(table, id) is var file && File.Exists(file) ? Read(file) : null;

    public void Put(string table, string id, JObject record)
    {
        string file = FileOf(table, id), next = file + ".new";
        Directory.CreateDirectory(PlaceOf(table));
        File.WriteAllText(next, record.ToString());
        File.Move(next, file, overwrite: true);
    }

    /// <summary>Whether it is there or not.</summary>
    public void Delete(string table, string id)
    {
        if (FileOf(table, id) is var file && File.Exists(file))
            File.Delete(file);
    }

    /// <summary>The tables whose names begin so.</summary>
    public IEnumerable<string> Tables(string beginning) => Directory.GetDirectories(folder, beginning + "*").Select(static place => Path.GetFileName(place));

    /// <summary>Texts stay texts, also those that look like a date.</summary>
    static JObject Read(string file)
    {
        using var reader = new JsonTextReader(new StreamReader(file)) { DateParseHandling = DateParseHandling.None };
        return JObject.Load(reader);
    }

    string PlaceOf(string table) => Path.Combine(folder, Checked(table));
    string FileOf(string table, string id) => Path.Combine(PlaceOf(table), Checked(id) + Ending);

    /// <summary>Names come from whoever asks, and must not lead out of the folder.</summary>
    static string Checked(string name) => name.Length > 0 && name.All(static letter => char.IsAsciiLetterOrDigit(letter) || letter == '_')
        ? name
        : throw new ArgumentException($"\"{name}\" can't be a name.");
}
