/*
 * Passes files through the engine's reader and turns its InvalidDataException into a report. Run
 * sorts out unknown kinds and templates, Read tries the rest, and a clip goes on to FindSprites,
 * which also notes that its bundle needs those of its atlases.
 */
using Pebblewick.Engine;

namespace Pebblewick.ContentBuilder.Checks;

/// <summary>Reads what its author wrote by hand as the game will. Templates have a check of their own.</summary>
sealed class ReadCheck : Check
{
    public override void Run(Content content)
    {
        // The source ends like the made file only when the kind stayed the same; a .json that was
        // made from a source with another ending is left out.
        foreach (ContentFile file in content.Files.Where(file => file.Source.EndsWith(file.Ending, StringComparison.OrdinalIgnoreCase)))
        {
            if (AssetKinds.Of(file.Path) is not { } kind)
                Report(file, 1, $"The game reads no {file.Ending} files.");
            else if (kind != typeof(Template))
                Read(content, file);
        }
    }

    void Read(Content content, ContentFile file)
    {
        try
        {
            if (AssetKinds.Read(file.ForReader()) is Clip clip)
                FindSprites(content, file, clip);
        }
        catch (InvalidDataException mistake)
        {
            Report(mistake);
        }
    }

    void FindSprites(Content content, ContentFile file, Clip clip)
    {
        foreach (string name in clip.Sprites.Select(sprite => sprite.Name).Distinct())
        {
            if (content.Sprites[name].FirstOrDefault() is { } atlas)
                content.Depend(file, atlas);
            else
                Report(file, 1 + Array.FindIndex(file.Text.Split('\n'), line => line.Contains(' ' + name, StringComparison.OrdinalIgnoreCase)), $"There is no sprite \"{name}\".");
        }
    }
}
