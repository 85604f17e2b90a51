using Pebblewick.ContentBuilder.Board;
using Pebblewick.Engine;

namespace Pebblewick.ContentBuilder.Checks;

/// <summary>Every item of the board has a picture and a name, as has its kind, and there are the sounds with which some break.</summary>
sealed class CatalogueCheck : Check
{
    public override void Run(Content content)
    {
        if (content.Find(nameof(MergeData)) is not { } file || !file.Source.EndsWith(CatalogueImporter.Source, StringComparison.Ordinal))
            return;
        var things = new NamedThings(content);
        foreach (MergeData.MergeGroup group in EngineJson.Read<MergeData>(file.Text)!.groupConfig.Values)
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
            }
        }
    }
}
