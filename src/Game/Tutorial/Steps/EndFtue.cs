namespace Pebblewick;

/// <summary>The last step of each tutorial: the game is the player's again.</summary>
public sealed class EndFtue : FtueStep
{
    public override void Execute(Action goOn)
    {
        Windows.Hide<UIFtue>();
        HudManager.Instance?.m_lockFtueEvent = false;
        goOn();
        EventStateManager.EndEvent(EventStateManager.EventType.Ftue);
    }

    public override string DumpLogic() => "结束FTUE";
}
