/*
 * Reads recipes of animations and of windows into one PresetTables and writes its tables at the
 * end. A recipe named "window" goes to ReadWindow, and any other is a preset for PresetReader.
 * Names of presets are gathered on the way, so a window can only use presets that stand above it.
 */
using Pebblewick.ContentBuilder.Presets;
using Pebblewick.ContentBuilder.Recipes;

namespace Pebblewick.ContentBuilder.Importers;

/// <summary>Makes the tables of the animation presets and of the windows that play them.</summary>
sealed class PresetImporter : Importer
{
    const string Window = "window";

    public override string Ending => ".presets";
    public override bool UsesGame => true;

    public override void Import(Import import)
    {
        var tables = new PresetTables();
        HashSet<string> names = [];
        foreach (Recipe recipe in RecipeReader.Read(import.File, import.Text))
        {
            // Caught for each recipe, so one mistake doesn't keep the later recipes from being
            // read and checked.
            try
            {
                if (recipe.Name == Window)
                {
                    ReadWindow(recipe, tables, names);
                    continue;
                }
                // The name counts from here on, even if a line of the preset turns out to be
                // wrong.
                if (!names.Add(recipe.Name))
                    throw recipe.Head.Error($"\"{recipe.Name}\" is there already.");
                recipe.Head.End();
                new PresetReader(recipe.Name, tables).Read(recipe.Lines);
            }
            catch (ContentException error)
            {
                import.Report(error);
            }
        }
        tables.Write(import);
    }

    /// <summary>"window Sheet: show Sheet_Show hide Sheet_Hide", below the presets that it names.</summary>
    static void ReadWindow(Recipe recipe, PresetTables tables, HashSet<string> presets)
    {
        var window = new UIWindowSchema { objectId = recipe.Head.Text() };
        foreach (Words line in recipe.Lines)
        {
            // Each line sets all three moments, and a missing one becomes empty, so a window needs
            // them on a single line.
            window.Show = Preset(line, "show");
            window.Hide = Preset(line, "hide");
            window.Idle = Preset(line, "idle");
            line.End();
        }
        recipe.Head.End();
        tables.Windows.Add(window);

        string Preset(Words line, string moment)
        {
            if (!line.Take(moment))
                return "";
            string name = line.Text();
            return presets.Contains(name) ? name : throw line.Error($"There is no preset \"{name}\" above.");
        }
    }
}
