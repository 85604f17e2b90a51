using Pebblewick.Engine;

namespace Pebblewick.ContentBuilder.Checks;

/// <summary>Reads what its author wrote by hand as the game will. Templates have a check of their own.</summary>
sealed class ReadCheck : Check
{
    public override void Run(Content content)
    {
        foreach (ContentFile file in content.Files.Where(file => file.Source.EndsWith(file.Ending, StringComparison.OrdinalIgnoreCase)))
        {
            if (AssetKinds.Of(file.Path) is not { } kind)
                Report(file, 1, $"The game reads no {file.Ending} files.");
            else if (kind != typeof(Template))
                Read(file);
        }
    }

    void Read(ContentFile file)
    {
        try
        {
            AssetKinds.Read(file.ForReader());
        }
        catch (InvalidDataException mistake)
        {
            Report(mistake);
        }
    }
}
