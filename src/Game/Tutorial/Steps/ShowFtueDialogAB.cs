namespace Pebblewick;

/// <summary>The same, for sentences that are tried on a part of the players.</summary>
public sealed class ShowFtueDialogAB : ShowFtueDialog;
