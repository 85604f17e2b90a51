namespace Pebblewick.Engine;

/// <summary>A font with the ones that help out where it lacks a letter.</summary>
public sealed class Font : Asset
{
}
