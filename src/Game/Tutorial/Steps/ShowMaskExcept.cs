namespace Pebblewick;

/// <summary>Darkens the screen but for one thing of the interface.</summary>
public abstract class ShowMaskExcept(string path) : FtueStep
{
    public override void Execute(Action goOn)
    {
        Tutorials.SetFtueDynamicParameter(this);
        Overlay.ShowFtueMask();
        Overlay.RefreshHighLightUIItem([path], resetOther: true);
        goOn();
    }
}
