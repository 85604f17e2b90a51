namespace Pebblewick;

/// <summary>How far something is pushed back behind what stands at the same place.</summary>
public enum EMapDecoLayer { Layer0, Layer1, Layer2, Layer3, Layer4 }
