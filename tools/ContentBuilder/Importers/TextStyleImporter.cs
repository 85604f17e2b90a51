/*
 * Replaces each word after a space or tab that the palette knows with its top colour, and leaves
 * other words as they are.
 */
using System.Text;
using System.Text.RegularExpressions;
using Pebblewick.ContentBuilder.Sprites;

namespace Pebblewick.ContentBuilder.Importers;

/// <summary>Puts the colours of the palette in the place of their names.</summary>
sealed partial class TextStyleImporter : Importer
{
    public override string Ending => ".style";

    public override void Import(Import import)
    {
        var palette = new Palette(import);
        // SKColor prints as #aarrggbb; cutting three characters leaves rrggbb, without alpha.
        string text = Name().Replace(import.Text, name => palette.Find(name.Value) is { } found ? found.Top.ToString()[3..] : name.Value);
        import.Write(import.Path + Ending, Encoding.UTF8.GetBytes(text));
    }

    [GeneratedRegex(@"(?<=[ \t])[a-z][a-z.-]+")]
    private static partial Regex Name();
}
