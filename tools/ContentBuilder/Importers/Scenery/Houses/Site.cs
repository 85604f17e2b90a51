using SkiaSharp;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>A building while it is painted.</summary>
/// <param name="Seed">For what differs from building to building by chance.</param>
/// <param name="Marks">Takes where something will happen: where smoke rises, sails turn, a flag waves or somebody comes out.</param>
sealed record Site(Brush Brush, View View, BuildingState State, Daylight Light, int Seed, List<(string What, SKPoint At)>? Marks = null)
{
    /// <summary>Its walls, roof and colours are whole.</summary>
    public bool Finished => State >= BuildingState.House;
}
