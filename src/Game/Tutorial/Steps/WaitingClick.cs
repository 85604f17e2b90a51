namespace Pebblewick;

/// <summary>The player shall tap something, which is not on the board.</summary>
public sealed class WaitingClick : FtueManager.IFtueBehaviour;
