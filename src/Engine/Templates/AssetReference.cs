namespace Pebblewick.Engine;

/// <summary>A place in a template that names an asset: "sprite:title" is the kind "sprite" and the name "title".</summary>
public readonly record struct AssetReference(string File, int Line, string Kind, string Name);
