namespace Pebblewick;

/// <summary>Tells that there is a place for producers that rest, until <see cref="HideUnlockContainerStore"/>.</summary>
public sealed class ShowUnlockContainerStore : FtueStep
{
    public override void Execute(Action goOn)
    {
        Windows.Show<UIUnlockContainerStore>();
        goOn();
    }

    public override string DumpLogic() => "显示容器仓库解锁提示";
}
