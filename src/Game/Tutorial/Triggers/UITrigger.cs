/*
 * Validate holds only while the window is moving in or out, not once it stands or is gone; a
 * window that isn't found fails.
 */
using static Pebblewick.UIWindowManager;

namespace Pebblewick;

/// <summary>A window comes or goes.</summary>
public sealed class UITrigger : FtueTrigger
{
    public enum TriggerMode { OnShow, OnHide }

    public string WindowName = "";
    public TriggerMode Mode;

    public override bool Validate() =>
        UIWindowManager.Instance!.TryGetWindow(WindowName)?.State == (Mode == TriggerMode.OnShow ? UIWindowState.Showing : UIWindowState.Hiding);

    public override string DumpLogic() => $"UITrigger: {WindowName} {Mode}";
}
