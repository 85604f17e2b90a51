/*
 * Makes several tables of the game from the one catalogue, each a JSON file named after its class,
 * so renaming a class renames its file.
 */
using System.Text;
using Pebblewick.Engine;

namespace Pebblewick.ContentBuilder.Board;

/// <summary>Expands the table of all items for the game.</summary>
sealed class CatalogueImporter : Importer
{
    public const string Source = ".items";

    public override string Ending => Source;
    public override bool UsesGame => true;

    public override void Import(Import import)
    {
        Catalogue catalogue = Catalogue.Read(import);
        Write(nameof(MergeData), catalogue.Data);
        // Takes nothing from the source: it is written with the values that the class starts with.
        Write(nameof(MergeBagConfig), new MergeBagConfig());
        Write(nameof(GenData.DifficultyConfig), ItemValues.Difficulties(catalogue.Data));
        Write(nameof(GenData.TransactionConfig), ItemValues.Prices(catalogue.Data));
        Write(nameof(GenData.CoverTaskConfig), new JsonTemplate<GenData.CoverTaskConfig> { values = catalogue.Surplus });

        // nameof gives only the last part and Import.Write makes it lower-case:
        // "transactionconfig.json".
        void Write(string name, object table) => import.Write(name + ".json", Encoding.UTF8.GetBytes(EngineJson.Write(table)));
    }
}
