namespace Pebblewick;

/// <summary>Opens the battle pass, and leaves it a moment to come.</summary>
public sealed class PopUIBattlePass : FtueStep
{
    const float Pause = .3f;

    public override void Execute(Action goOn)
    {
        Windows.Pop<UIBattlePass>();
        Timer.AddDelayFunc(Pause, goOn);
    }
}
