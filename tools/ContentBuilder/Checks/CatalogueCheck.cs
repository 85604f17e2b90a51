using Pebblewick.ContentBuilder.Board;
using Pebblewick.Engine;

namespace Pebblewick.ContentBuilder.Checks;

/// <summary>
/// Every item of the board has a picture and a name, as has its kind. There are the sounds with which some break, and the effects of all that are
/// used up.
/// </summary>
sealed class CatalogueCheck : Check
{
    public override void Run(Content content)
    {
        if (content.Find(nameof(MergeData)) is not { } file || !file.Source.EndsWith(CatalogueImporter.Source, StringComparison.Ordinal))
            return;
        var things = new NamedThings(content);
        MergeData data = EngineJson.Read<MergeData>(file.Text)!;
        HashSet<int> spent = [.. FindSpent(data, content)];
        foreach ((int id, MergeData.MergeGroup group) in data.groupConfig)
        {
            if (group.breakSound != "" && things.Mistake("sound", group.breakSound) is { } mistake)
                Report(file, 1, mistake);
            if (!content.Texts.Has(group.name))
                Report(file, 1, $"There is no text \"{group.name}\" for all of its kind.");
            for (int level = 0; level <= group.maxLevel; level++)
            {
                if (!content.Sprites.Contains(group.resName + level))
                    Report(file, 1, $"There is no picture \"{group.resName}{level}\".");
                if (!content.Texts.Has(group.name + level))
                    Report(file, 1, $"There is no text \"{group.name}{level}\" for its name.");
                if (spent.Contains(MergeDataManager.GetMergeId(id, level)) && things.Asset("tpl", $"Effect_{group.resName}{level}") == null)
                    Report(file, 1, $"There is no effect \"Effect_{group.resName}{level}\", with which it goes when it is used up.");
            }
        }
    }

    /// <summary>Items that end or become something else once they have given all they have.</summary>
    static IEnumerable<int> FindSpent(MergeData data, Content content)
    {
        MaterialItemConfig? materials = content.Find(nameof(MaterialItemConfig)) is { } file ? EngineJson.Read<MaterialItemConfig>(file.Text) : null;
        return
        [
            .. data.containerConfig.Where(static row => row.Value.overType != MergeData.ContainerItem.OverType.CD).Select(static row => row.Key),
            .. data.giftConfig.Keys, .. data.factoryConfig.Keys, .. data.translatorConfig.Keys,
            .. materials?.materialBoxes.Select(static box => box.itemId) ?? [],
        ];
    }
}
