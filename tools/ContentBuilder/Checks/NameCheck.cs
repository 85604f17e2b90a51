namespace Pebblewick.ContentBuilder.Checks;

/// <summary>The game finds files and sprites by their short names, so there may be only one of each.</summary>
sealed class NameCheck : Check
{
    public override void Run(Content content)
    {
        foreach (ContentFile file in content.Files)
        {
            if (content.Find(file.Name) is { } first && first != file)
                Report(file, 1, $"The name \"{file.Name}\" is taken by {first.Source}.");
        }
        foreach (IGrouping<string, ContentFile> sprite in content.Sprites)
        {
            foreach (ContentFile second in sprite.Skip(1))
                Report(second, 1, $"There is a sprite \"{sprite.Key}\" in {sprite.First().Source} too.");
        }
    }
}
