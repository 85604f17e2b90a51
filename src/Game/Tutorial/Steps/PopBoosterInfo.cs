namespace Pebblewick;

/// <summary>Opens the window that explains the energy booster.</summary>
public sealed class PopBoosterInfo : FtueStep
{
    public override void Execute(Action goOn)
    {
        UIEnergyBoosterInfo.Open();
        goOn();
    }

    public override string DumpLogic() => "展示助力UI";
}
