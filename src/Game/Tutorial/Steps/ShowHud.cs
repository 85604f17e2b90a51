namespace Pebblewick;

/// <summary>Brings back what lies over the map.</summary>
public sealed class ShowHud : FtueStep
{
    public override void Execute(Action goOn)
    {
        Windows.Show<UIResPanel>();
        HudManager.Instance!.Show(goOn);
    }

    public override string DumpLogic() => "显示Hud";
}
