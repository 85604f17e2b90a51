/*
 * Hides the window that ShowUnlockContainerStore has shown, then goes on in the same call.
 */
namespace Pebblewick;

/// <summary>Ends <see cref="ShowUnlockContainerStore"/>.</summary>
public sealed class HideUnlockContainerStore : FtueStep
{
    public override void Execute(Action goOn)
    {
        Windows.Hide<UIUnlockContainerStore>();
        goOn();
    }

    public override string DumpLogic() => "隐藏容器仓库解锁提示";
}
