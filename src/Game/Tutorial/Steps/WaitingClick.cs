namespace Pebblewick;

/// <summary>The player shall tap something, which is not on the board.</summary>
public class WaitingClick : WaitingTap, IBoardLesson
{
    bool IBoardLesson.LetsTouch(Position cell, MergeItem? item) => false;

    protected override void Press(Button? button)
    {
        HudManager.Instance?.m_lockFtueEvent = false;
        if (button != null)
            ClickThroughLocks(button);
        HudManager.Instance?.m_lockFtueEvent = true;
    }

    public override string DumpLogic() => click == ClickType.ClickAny ? "等待点击任意位置" : $"等待点击:{objectPath}";
}
