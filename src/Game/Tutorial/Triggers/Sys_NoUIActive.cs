namespace Pebblewick;

/// <summary>No window is open.</summary>
public sealed class Sys_NoUIActive : FtueTrigger
{
    public override bool Validate() => UIWindowManager.Instance!.IsNoUIWindows();
}
