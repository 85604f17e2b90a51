using static Pebblewick.UIWindowManager;

namespace Pebblewick;

/// <summary>A window is on its way in or out, or there, or gone.</summary>
public sealed class Sys_WhenUI : FtueTrigger
{
    public enum TriggerMode { OnShowOver, OnHideOver, OnPreShow, OnPreHide }

    public string WindowName = "";
    public TriggerMode Mode;

    public override bool Validate() => UIWindowManager.Instance!.TryGetWindow(WindowName)?.State == Mode switch
    {
        TriggerMode.OnShowOver => UIWindowState.Show,
        TriggerMode.OnHideOver => UIWindowState.Hide,
        TriggerMode.OnPreShow => UIWindowState.Showing,
        _ => UIWindowState.Hiding,
    };
}
