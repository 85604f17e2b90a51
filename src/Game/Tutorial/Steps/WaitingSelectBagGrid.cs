namespace Pebblewick;

/// <summary>The player shall take an item out of the open bag.</summary>
public sealed class WaitingSelectBagGrid : WaitingStep
{
    /// <summary>The column and row in the bag; below 0: any.</summary>
    public Position pos = new(-1, -1);

    /// <summary>The buttons of the bag can be used meanwhile.</summary>
    public override void Execute(Action goOn) => ShowFirstDialog.Tell(base.Execute, goOn);

    public bool CanClick(Position grid) => pos.x < 0 || grid == pos;
    public void OnSelected() => End();

    /// <summary>Ends the step when the player has left the bag, where alone he can do it.</summary>
    public override void Update()
    {
        if (Windows.CurrentPop is not UIItemBag)
            End();
    }

    public override string DumpLogic() => $"等待选中BagGrid pos:{pos}";
}
