namespace Pebblewick;

/// <summary>A headline for those who read the table.</summary>
public sealed class FTUESeparator : FtueStep
{
    public string desc = "";

    public override void Execute(Action goOn) => goOn();
    public override string DumpLogic() => "还未设置";
}
