namespace Pebblewick;

/// <summary>Opens the window that explains building materials.</summary>
public sealed class PopUIMaterialHelp : FtueStep
{
    public override void Execute(Action goOn)
    {
        Windows.Pop<UIMaterialHelp>();
        goOn();
    }

    public override string DumpLogic() => "弹出建材帮助UI";
}
