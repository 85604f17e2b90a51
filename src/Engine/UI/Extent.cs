namespace Pebblewick.Engine;

/// <summary>What an element asks for along one axis; <paramref name="Stretch"/> is its share of what is left over.</summary>
readonly record struct Extent(float Min, float Preferred, float Stretch)
{
    public static Extent Fixed(float size) => new(size, size, 0);
}
