namespace Pebblewick.ContentBuilder;

/// <summary>The same for paintings, which are large and rich: they share places to stand in, and their files are small.</summary>
sealed class PaintingImporter : SpriteImporter
{
    public override string Ending => ".paintings";
    protected override string Parts => "art/places.sprites";
    protected override bool Photographic => true;
}
