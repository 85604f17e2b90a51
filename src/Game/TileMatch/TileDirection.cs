namespace Pebblewick;

/// <summary>To which side the hidden tiles of a stack peep out. Stages hold the numbers.</summary>
public enum TileDirection { Up, Down, Left, Right }
