namespace Pebblewick;

/// <summary>An item lies on the board in sight, perhaps in a certain place.</summary>
public sealed class ItemUnlockTrigger : FtueTrigger
{
    public int itemID;

    /// <summary>The cell; any, when it is not on the board or in its first column or row.</summary>
    public Position position = Position.UnAvailablePos;

    public override bool Validate() =>
        Board is { } board && board.HasMergeItem(itemID) && board.GetMergeBlockView(itemID).Exists(static view => view.IsVisible)
        && (position.x == 0 || position.y == 0 || !position.IsAvailable() || board.GetMergeItem(position)?.Id == itemID);

    public override string DumpLogic() => $"ItemUnlockTrigger: {itemID} {position}";
}
