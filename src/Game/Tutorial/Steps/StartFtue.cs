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
        if (MergeLogic.Instance is { IsPlaying: true } board)
            board.SetSelectPos(Position.UnAvailablePos, hideFrame: true);   // its tip may lie over what the lesson is about
        goOn();
    }

    public override string DumpLogic() => "开始FTUE";
}
