/*
 * Builds preset rows in code, writes them as JSON tables into a bundle held in memory and has
 * AgileDB load that, so a test plays presets of its own. Move and Of make the rows; Load takes
 * them and returns when the database is ready.
 */
using System.Text;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.UI;

/// <summary>Preset tables for tests. A step moves 64 units to the right in a second, unless it says otherwise.</summary>
static class Presets
{
    public static Agile Of(string name, params AgileData[] steps) => new() { Name = name, datas = [.. steps] };

    public static AgileData Move(string name, Action<TweenerData_Pos>? change = null)
    {
        var move = new TweenerData_Pos { duration = 1, to = new(64, 0, 0) };
        // The change runs after the defaults are set, so it names just what differs.
        change?.Invoke(move);
        return new() { name = name, usePos = true, posData = move };
    }

    public static void Load(TestGame game, params Agile[] agiles) => Load(game, [], agiles);

    public static void Load(TestGame game, UIWindowSchema[] windows, params Agile[] agiles)
    {
        // Wraps the rows as a table with a list of values; without rows the table is written with
        // an empty list.
        byte[] Table<T>(params T[] rows) => Encoding.UTF8.GetBytes(EngineJson.Write(new JsonTemplate<T> { values = [.. rows] }));
        AssetBundle.Open("presets", new("presets", BundleArchive.Write([
            ("TweenerPos.json", Table<TweenerData_Pos>()),
            ("TweenerScale.json", Table<TweenerData_Scale>()),
            ("TweenerRotate.json", Table<TweenerData_Rotation>()),
            ("TweenerAlpha.json", Table<TweenerData_Alpha>()),
            ("TweenerColor.json", Table<TweenerData_Color>()),
            ("WindowSchema.json", Table(windows)),
            ("Agile.json", Table(agiles)),
        ])));
        Task loading = AgileDB.Load();
        game.RunUntil(() => loading.IsCompleted);
        // Throws here if loading failed, so that a test does not go on without its presets.
        loading.GetAwaiter().GetResult();
    }
}
