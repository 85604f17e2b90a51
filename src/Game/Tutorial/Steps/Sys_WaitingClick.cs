namespace Pebblewick;

/// <summary>Waits for a tap on something, and keeps all other buttons of windows from reacting afterwards.</summary>
public sealed class Sys_WaitingClick : WaitingTap
{
    public override void OnTap(Finger finger)
    {
        base.OnTap(finger);
        if (m_tmpClick == ClickType.ClickAny)
            UIWindowManager.SetLockAllEvent(false);
    }

    protected override void Press(Button? button)
    {
        UIWindowManager.SetLockAllEvent(false);
        if (button != null)
            ClickThroughLocks(button);
        UIWindowManager.SetLockAllEvent(true);
    }
}
