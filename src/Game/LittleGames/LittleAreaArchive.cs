namespace Pebblewick;

/// <summary>The board of a little game as it is saved.</summary>
public sealed class LittleAreaArchive : IStored
{
    /// <summary>The items on the board by column and row. A lock level of -1 is a hole: it has no ground.</summary>
    public SerializableArray<MergeItem?> mergeItems = new(BoardGrid.BlockCountX, BoardGrid.BlockCountY);

    /// <summary>Items that wait beside the board, the oldest first.</summary>
    [Names("item")] public List<int> rewardItems = [];

    /// <summary>Null in an empty cell and off the board. An open board writes through <see cref="MergeBoard"/>, so that the view hears of it.</summary>
    public MergeItem? this[Position cell]
    {
        get => cell.IsAvailable() ? mergeItems[cell.x, cell.y] : null;
        set => mergeItems[cell.x, cell.y] = value;
    }

    void IStored.BeforeWrite() { }

    /// <summary>Empty cells are stored as items without a group, and so are holes.</summary>
    void IStored.AfterRead()
    {
        if (mergeItems.row != BoardGrid.BlockCountX || mergeItems.col != BoardGrid.BlockCountY)
            throw new FormatException($"The board has {mergeItems.row} × {mergeItems.col} cells.");
        foreach (Position cell in BoardGrid.Cells)
        {
            if (this[cell] is { lockLevel: >= 0 } item)
                this[cell] = MergeItem.OrNone(item);
        }
    }
}
