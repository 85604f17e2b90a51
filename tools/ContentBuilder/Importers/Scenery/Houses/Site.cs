namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>A building while it is painted.</summary>
/// <param name="Seed">For what differs from building to building by chance.</param>
sealed record Site(Brush Brush, View View, BuildingState State, Daylight Light, int Seed)
{
    /// <summary>Its walls, roof and colours are whole.</summary>
    public bool Finished => State >= BuildingState.House;
}
