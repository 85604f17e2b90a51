namespace Pebblewick;

/// <summary>A newer build has saved, so that this one can't go on from there.</summary>
public sealed class NewerSaveException() : Exception("The save is of a newer build.");
