namespace Pebblewick;

/// <summary>Somebody from the village says something that is tried on a part of the players.</summary>
public sealed class ShowFtueDialogAB : ShowFtueDialog;
