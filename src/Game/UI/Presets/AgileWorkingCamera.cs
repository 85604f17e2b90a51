namespace Pebblewick;

/// <summary>Marks a camera that shows places from which and to which things fly.</summary>
public sealed class AgileWorkingCamera : Component;
