namespace Pebblewick;

/// <summary>The player shall hold a producer until it goes on by itself.</summary>
public sealed class WaitingPressContainer : WaitingStep
{
    public void GoOn() => End();
    public override string DumpLogic() => "等待长按容器";
}
