namespace Pebblewick;

/// <summary>The player shall merge two items.</summary>
public sealed class WaitingMerge : WaitingStep
{
    public Position from, to;

    public bool CanMove(Position cell) => cell == from;
    public bool CanMerge(Position cell) => cell == to;
    public void DoMerge() => End();

    public override void Update()
    {
        if (!IsItemAt(from) || !IsItemAt(to))
            End();
    }

    public override string DumpLogic() => $"等待一次合并 from:{from} to:{to}";
}
