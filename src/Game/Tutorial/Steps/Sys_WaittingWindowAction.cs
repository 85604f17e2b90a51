namespace Pebblewick;

/// <summary>Presses a button of a window when the player taps anywhere.</summary>
public sealed class Sys_WaittingWindowAction : WaitingStep
{
    public string WindowName = "", buttonName = "";

    public override void OnTap(Finger finger)
    {
        if (UIWindowManager.Instance!.TryGetWindow(WindowName) is not { } window)
            return;
        if (!Sys_WindowAction.Press(window, buttonName))
            GameDebug.LogError("WindowAction", $"找不到按钮{buttonName}");
        End();
    }
}
