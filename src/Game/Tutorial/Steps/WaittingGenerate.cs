namespace Pebblewick;

/// <summary>The player shall let a producer produce.</summary>
public sealed class WaittingGenerate : WaitingStep
{
    public Position pos;

    public bool CanClick(Position cell) => cell == pos;
    public void DoClick() => End();

    /// <summary>Without energy or away from the board nobody can do it.</summary>
    public override void Update()
    {
        if (!IsItemAt(pos) || HeartManager.heartCount == 0 || GameScreens.Current != GameScreen.Board)
            End();
    }

    public override string DumpLogic() => $"等待生成 pos:{pos}";
}
