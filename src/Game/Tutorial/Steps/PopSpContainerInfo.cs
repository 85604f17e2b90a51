namespace Pebblewick;

/// <summary>Opens the window that explains the pinata.</summary>
public sealed class PopSpContainerInfo : FtueStep
{
    public override void Execute(Action goOn)
    {
        Windows.Pop<UIPinataInfo>();
        goOn();
    }

    public override string DumpLogic() => "展示特殊容器UI";
}
