using System.Text;
using Pebblewick.Engine;

namespace Pebblewick.ContentBuilder.Board;

/// <summary>Expands the table of all items for the game.</summary>
sealed class CatalogueImporter : Importer
{
    public const string Source = ".items";

    public override string Ending => Source;

    public override void Import(Import import)
    {
        import.Write("mergedata.json", Encoding.UTF8.GetBytes(EngineJson.Write(Catalogue.Read(import).Data)));
        import.Write("mergebagconfig.json", Encoding.UTF8.GetBytes(EngineJson.Write(new MergeBagConfig())));
    }
}
