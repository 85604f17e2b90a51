namespace Pebblewick;

/// <summary>Darkens the screen but for the free refill of energy.</summary>
public sealed class FirstNoHeartShowMask : FtueStep
{
    public override void Execute(Action goOn)
    {
        Tutorials.SetFtueDynamicParameter(this);
        Overlay.ShowFtueMask();
        Overlay.RefreshHighLightUIItem([UIGetMoreHeart.Refill + "/FreeBtn"], resetOther: true);
        goOn();
    }

    public override string DumpLogic() => "免费体力高亮按钮";
}
