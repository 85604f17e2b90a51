using Pebblewick.Engine;

namespace Pebblewick.ContentBuilder.Importers;

/// <summary>Takes the files that a font names out of the art packages and lays them beside it.</summary>
sealed class FontImporter : Importer
{
    public override string Ending => ".font";

    public override void Import(Import import)
    {
        foreach (FontFile file in Read(import).Files)
        {
            byte[] bytes = import.Package(file.Package);
            import.Write(Font.StoredAs(import.Path, file), file.Sets.Count == 0 ? bytes : FontCutter.Keep(bytes, file.Sets));
        }
        import.Write(import.Path + Ending, import.Source);
    }

    static Font Read(Import import)
    {
        try
        {
            return (Font)AssetKinds.Read(new ContentFile("", "", import.Source, import.File).ForReader());
        }
        catch (InvalidDataException mistake)
        {
            throw ContentException.Of(mistake);
        }
    }
}
