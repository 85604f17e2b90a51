/*
 * Sees to it that each material in the font style table is the short name of a .style file, and
 * reports the first line that quotes a missing one.
 */
using Pebblewick.Engine;

namespace Pebblewick.ContentBuilder.Checks;

sealed class FontStyleCheck : Check
{
    public override void Run(Content content)
    {
        if (content.Find(nameof(FontStyleConfig)) is not { } file)
            return;
        foreach (string letters in EngineJson.Read<FontStyleConfig>(file.Text)!.fontStyleList.Select(style => style.fontMaterial).Distinct())
        {
            if (content.Find(letters)?.Ending != ".style")
                Report(file, 1 + Array.FindIndex(file.Text.Split('\n'), line => line.Contains($"\"{letters}\"")), $"There is no style:{letters}.");
        }
    }
}
