namespace Pebblewick.Engine;

/// <summary>Cuts off what lies outside its rectangle.</summary>
public sealed class RectMask : Component;
