using Pebblewick.Engine;

namespace Pebblewick.ContentBuilder.Importers;

/// <summary>Takes the files that a font names out of the art packages and lays them beside it.</summary>
sealed class FontImporter : Importer
{
    public override string Ending => ".font";

    public override void Import(Import import)
    {
        foreach (string file in Read(import).Files)
            import.Write(Font.StoredAs(import.Path, file), import.Package(file));
        import.Write(import.Path + Ending, import.Source);
    }

    static Font Read(Import import)
    {
        int folder = import.File.LastIndexOf('/');
        try
        {
            return (Font)AssetKinds.Read(new(import.File[..folder], import.File[(folder + 1)..], import.Source, _ => default));
        }
        catch (InvalidDataException mistake)
        {
            throw ContentException.Of(mistake);
        }
    }
}
