/*
 * Validate fails on any other state, and while there is no GameApp.
 */
namespace Pebblewick;

/// <summary>The machine is connected.</summary>
public sealed class Sys_NetSuccess : FtueTrigger
{
    public override bool Validate() => GameApp.Instance?.Net is GameApp.NetState.Mobile or GameApp.NetState.Wifi;
}
