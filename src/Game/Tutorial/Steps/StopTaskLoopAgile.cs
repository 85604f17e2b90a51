namespace Pebblewick;

/// <summary>Ends what <see cref="WaitingClickTask"/> has begun on the board.</summary>
public sealed class StopTaskLoopAgile : FtueStep
{
    public override void Execute(Action goOn)
    {
        foreach (Position cell in Tutorials.GetFtueDynamicParameter<WaitingClickTask>()?.pos ?? [])
            MergeLogic.Instance?.StopBlockAgile(cell);
        goOn();
    }

    public override string DumpLogic() => "停止任务引导Loop动画";
}
