/*
 * Turns a file, a recipe's name and a light into an action that paints that recipe as a layer.
 * Read takes the three from the words, gets from Find a function that makes a Scene for a light,
 * and runs it. That function is kept by file and name, so one parsed recipe serves later lights
 * too.
 */
using System.Collections.Concurrent;
using System.Text;
using Pebblewick.ContentBuilder.Recipes;
using SkiaSharp;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>What stands on the maps, as a layer of a picture. Any thread may ask.</summary>
sealed class SceneryPictures(Import import)
{
    readonly Lazy<Art> m_art = new(() => new(import));
    readonly ConcurrentDictionary<(string File, string Name), Func<Daylight, Scene>> m_scenes = [];

    /// <summary>Reads a file, one of its recipes, and the light. A building is complete, with its garden.</summary>
    public Action<SKCanvas> Read(Words words)
    {
        (string file, string name) = (words.Text(), words.Text());
        Daylight light = Daylight.Next(words);
        // The light is no part of the key. Threads that race may each run Find, but one result is
        // kept; a throw keeps none, so the next ask tries again.
        Scene scene = m_scenes.GetOrAdd((file, name), _ => Find(file, name, words))(light);
        return canvas =>
        {
            light.Wash(canvas, scene.PaintGround);
            light.Wash(canvas, scene.PaintThings);
            // Lamps come last and without the wash.
            scene.PaintLamps(canvas);
        };
    }

    Func<Daylight, Scene> Find(string file, string name, Words words)
    {
        string text = Encoding.UTF8.GetString(import.Content(file, words.Line));
        Recipe recipe = RecipeReader.Read($"content/{file}", text).Find(recipe => recipe.Name == name) ?? throw words.Error($"There is no \"{name}\" in content/{file}.");
        if (recipe.Head.Take("building") || recipe.Head.Take("home"))
        {
            var building = new Building(recipe, m_art.Value);
            return light => building.In(BuildingState.Garden, light);
        }
        Thing thing = Composition.Read(recipe, m_art.Value, Daylight.Read(recipe.Head)).Thing;
        return light =>
        {
            var scene = new Scene(light);
            thing(scene, 0, 0, 1);
            return scene;
        };
    }
}
