using Pebblewick.ContentBuilder.Recipes;
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>Stands along a way, which has x and y in turn.</summary>
delegate void Enclosure(Scene scene, float scale, float[] way);

/// <summary>What a garden or a field can be enclosed by. Neighbours should differ in it.</summary>
static class Enclosures
{
    static readonly Dictionary<string, Enclosure> s_all = new()
    {
        ["pickets"] = static (scene, scale, way) => Fence.Stand(scene, 29 * scale, SKColors.White, way),
        ["hedge"] = static (scene, scale, way) => Hedge.Stand(scene, 32 * scale, Rgb(0x4F9E44), way),
        ["stones"] = static (scene, scale, way) => FieldWall.Stand(scene, 20 * scale, way),
        ["rustic"] = static (scene, scale, way) => Fence.Stand(scene, 27 * scale, Rgb(0xE2AE72), way),
        ["vines"] = static (scene, scale, way) => Vines.Stand(scene, 48 * scale, way),
    };

    public static Enclosure Read(Words words)
    {
        string kind = words.Text();
        return s_all.GetValueOrDefault(kind) ?? throw words.Error($"An enclosure is one of: {string.Join(", ", s_all.Keys)}.");
    }
}
