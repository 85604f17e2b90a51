namespace Pebblewick;

/// <summary>The player shall let a producer produce.</summary>
public sealed class WaittingGenerate : WaitingStep
{
    public Position pos;

    public bool CanClick(Position cell) => cell == pos;
    public void DoClick() => End();

    public override void Update()
    {
        if (!IsItemAt(pos))
            End();
    }

    public override string DumpLogic() => $"等待生成 pos:{pos}";
}
