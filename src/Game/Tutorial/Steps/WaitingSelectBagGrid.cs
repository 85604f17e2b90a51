namespace Pebblewick;

/// <summary>The player shall select a place of the bag. Nobody tells it yet, so it ends by its time-out.</summary>
public sealed class WaitingSelectBagGrid : WaitingStep
{
    /// <summary>The place in the bag; below 0: any.</summary>
    public Position pos = new(-1, -1);

    public bool CanClick(Position grid) => pos.x < 0 || grid == pos;
    public void OnSelected() => End();
    public override string DumpLogic() => $"等待选中BagGrid pos:{pos}";
}
