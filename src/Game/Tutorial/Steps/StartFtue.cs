namespace Pebblewick;

/// <summary>The first step of each tutorial. Since the frame before, the player can do only what it lets him.</summary>
public sealed class StartFtue : FtueStep
{
    public override void Execute(Action goOn)
    {
        if (!Windows.IsActive<UIFtue>())
            Windows.Show<UIFtue>();
        HudManager.Instance?.m_lockFtueEvent = true;
        FingerManager.Instance?.HideAllFinger();
        HotAirBalloonManager.Instance?.HideBalloon();
        goOn();
    }

    public override string DumpLogic() => "开始FTUE";
}
