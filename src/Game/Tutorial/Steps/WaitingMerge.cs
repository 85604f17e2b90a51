namespace Pebblewick;

/// <summary>The player shall merge two items, whichever of them is dragged onto the other.</summary>
public sealed class WaitingMerge : WaitingStep
{
    public Position from, to;

    public bool CanMove(Position cell) => cell == from || cell == to;
    public bool CanMerge(Position cell) => CanMove(cell);
    public void DoMerge() => End();

    public override void Update()
    {
        if (!IsItemAt(from) || !IsItemAt(to))
            End();
    }

    public override string DumpLogic() => $"等待一次合并 from:{from} to:{to}";
}
