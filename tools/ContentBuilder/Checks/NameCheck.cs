namespace Pebblewick.ContentBuilder.Checks;

/// <summary>The game finds a file by its short name, so there may be only one of each.</summary>
sealed class NameCheck : Check
{
    public override void Run(Content content)
    {
        foreach (ContentFile file in content.Files)
        {
            if (content.Find(file.Name) is { } first && first != file)
                Report(file, 1, $"The name \"{file.Name}\" is taken by {first.Source}.");
        }
    }
}
