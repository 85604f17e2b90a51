using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.Json;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Shell;

public class OldSavesTests
{
    /// <summary>All strings in the code of the game.</summary>
    static readonly Lazy<HashSet<string>> s_strings = new(static () =>
    {
        using PEReader file = new(File.OpenRead(typeof(DB).Assembly.Location));
        MetadataReader data = file.GetMetadataReader();
        HashSet<string> strings = [];
        for (UserStringHandle at = MetadataTokens.UserStringHandle(1); !at.IsNil; at = data.GetNextHandle(at))
            strings.Add(data.GetUserString(at));
        return strings;
    });

    static string Folder => Path.Combine(AppContext.BaseDirectory, "Saves");

    /// <summary>Each release leaves one there, of somebody who has played it for weeks; see the README.</summary>
    public static TheoryData<string> Saves => [.. new DirectoryInfo(Folder).GetFiles().Select(static file => file.Name)];

    [Theory]
    [MemberData(nameof(Saves))]
    public void Players_of_earlier_versions_keep_what_they_have(string file) => Fresh.Game(file, static (game, file) =>
    {
        byte[] save = File.ReadAllBytes(Path.Combine(Folder, file));
        game.Platform.Data.Write("save", save);
        game.Platform.Clock.Advance((new DateTime(DB.ReadFromRaw(save, "WaitTime", 0L), DateTimeKind.Utc) - game.Platform.Clock.UtcNow).TotalSeconds);
        Dictionary<string, object> before = Values();
        game.Login(hasEvents: true, hasOffers: true);
        game.EnterVillage();
        GameApp.Instance!.ForceSave();
        Dictionary<string, object> now = Values();

        Assert.Empty(game.ErrorLines);
        Assert.Equal("", string.Join(' ', before.Keys.Where(static key => !IsRead(key))));
        Assert.Empty(before.SelectMany(old => old.Value is string text && text.StartsWith('{') ? Lost(Json(text), Json((string)now[old.Key]), old.Key) : []));
        foreach (string riches in new[] { "MergeLevel", "MergeExp", "UserDiamond", "UserStar", "TileCoin" })
            Assert.Equal(before[riches], now[riches]);
    });

    /// <summary>
    /// Whether the code of the game still names a key. The save itself doesn't tell, since the store keeps for ever what nobody reads. Keys
    /// of a map, game or ranking are put together from a long name and a short one.
    /// </summary>
    static bool IsRead(string key) => s_strings.Value.Contains(key) || s_strings.Value.Any(text => text.Length > 10 && key.StartsWith(text, StringComparison.Ordinal));

    static Dictionary<string, object> Values() =>
        (Dictionary<string, object>)typeof(DB).Assembly.GetType("Pebblewick.SaveForm")!.GetMethod("Read")!.Invoke(null, [DB.LoadRawBytes()])!;

    static JsonElement Json(string text) => JsonDocument.Parse(text).RootElement;

    /// <summary>Fields that have another name now, and lists that have become shorter.</summary>
    static IEnumerable<string> Lost(JsonElement old, JsonElement now, string path) => old.ValueKind switch
    {
        _ when old.ValueKind is JsonValueKind.Object or JsonValueKind.Array && now.ValueKind != old.ValueKind => [path],
        JsonValueKind.Object => old.EnumerateObject().SelectMany(field => now.TryGetProperty(field.Name, out JsonElement value) ? Lost(field.Value, value, $"{path}/{field.Name}") : [$"{path}/{field.Name}"]),
        JsonValueKind.Array when now.GetArrayLength() < old.GetArrayLength() => [path],
        JsonValueKind.Array => old.EnumerateArray().Zip(now.EnumerateArray()).SelectMany(pair => Lost(pair.First, pair.Second, path)),
        _ => [],
    };
}
