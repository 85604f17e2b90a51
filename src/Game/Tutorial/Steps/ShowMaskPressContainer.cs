namespace Pebblewick;

/// <summary>Darkens the screen but for the producer that <see cref="PressContainerTrigger"/> has found.</summary>
public sealed class ShowMaskPressContainer : FtueStep
{
    public int productCount;

    public override void Execute(Action goOn)
    {
        Tutorials.SetFtueDynamicParameter(this);
        Overlay.RefreshAreaMask();
        Overlay.RefreshHighLightGameItems([Tutorials.GetFtueDynamicParameter<Position>(PressContainerTrigger.Place)], resetOther: true);
        goOn();
    }

    public override string DumpLogic() => "长按容器遮罩";
}
