namespace Pebblewick;

/// <summary>Presses a button of a window for the player.</summary>
public sealed class Sys_WindowAction : FtueStep
{
    const string Tag = "WindowAction";

    public string WindowName = "", buttonName = "";

    public override void Execute(Action goOn)
    {
        if (UIWindowManager.Instance!.TryGetWindow(WindowName) is not { } window)
            return;
        Press(window, buttonName);
        goOn();
    }

    /// <summary>Also when the buttons of windows are locked.</summary>
    /// <returns>Whether there is one.</returns>
    internal static bool Press(UIWindow window, string buttonName)
    {
        if (window.transform.FindComponent<Button>(buttonName) is not { } button)
            return false;
        bool wasLocked = UIWindowManager.EventLock;
        UIWindowManager.SetLockAllEvent(false);
        try
        {
            ClickThroughLocks(button);
        }
        catch (Exception error)
        {
            GameDebug.LogError(Tag, error.Message + error.StackTrace);
        }
        UIWindowManager.SetLockAllEvent(wasLocked);
        return true;
    }
}
