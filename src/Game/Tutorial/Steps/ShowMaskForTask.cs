namespace Pebblewick;

/// <summary>Darkens the screen but for the first order.</summary>
public sealed class ShowMaskForTask : FtueStep
{
    public override void Execute(Action goOn)
    {
        Tutorials.SetFtueDynamicParameter(this);
        Overlay.ShowFtueMask();
        Overlay.RefreshHighLightUIItem(["TaskItem(Clone)"], resetOther: true);
        goOn();
    }

    public override string DumpLogic() => "显示任务遮罩";
}
