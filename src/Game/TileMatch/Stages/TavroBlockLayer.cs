namespace Pebblewick;

/// <summary>The tiles of a layer by column and row: 0 for none, else a colour or <see cref="StagePart.AnyColor"/>.</summary>
public sealed class TavroBlockLayer() : SerializableArray<int>(GameUitil.BlockCountX, GameUitil.BlockCountY);
