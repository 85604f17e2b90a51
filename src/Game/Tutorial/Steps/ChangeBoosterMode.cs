namespace Pebblewick;

/// <summary>Once switched the energy booster. Now it only tells that its tutorial has to be written anew.</summary>
public sealed class ChangeBoosterMode : FtueStep
{
    public override void Execute(Action goOn)
    {
        GameDebug.LogError(nameof(ChangeBoosterMode), "这个Ftue需要重构");
        goOn();
    }

    public override string DumpLogic() => "切换助力板";
}
