namespace Pebblewick;

/// <summary>The game is in a state, which is named by its class.</summary>
public sealed class Sys_IsState : FtueTrigger
{
    public string StateName = "";

    public override bool Validate() => GameApp.Instance?.CurentState?.GetType().Name == StateName;
}
