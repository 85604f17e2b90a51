namespace Pebblewick;

/// <summary>Darkens the screen but for the refill of energy that costs diamonds.</summary>
public sealed class SecondNoHeartShowMask : FtueStep
{
    public override void Execute(Action goOn)
    {
        Tutorials.SetFtueDynamicParameter(this);
        Overlay.ShowFtueMask();
        Overlay.RefreshHighLightUIItem([UIGetMoreHeart.Refill + "/BuyBtn"], resetOther: true);
        goOn();
    }

    public override string DumpLogic() => "免费体力高亮按钮";
}
