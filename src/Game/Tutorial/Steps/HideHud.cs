namespace Pebblewick;

/// <summary>Takes away what lies over the map.</summary>
public sealed class HideHud : FtueStep
{
    public override void Execute(Action goOn)
    {
        Windows.Hide<UIResPanel>();
        HudManager.Instance!.Hide(goOn);
    }

    public override string DumpLogic() => "隐藏Hud";
}
