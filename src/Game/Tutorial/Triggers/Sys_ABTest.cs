namespace Pebblewick;

/// <summary>The player belongs to one half of all players.</summary>
public sealed class Sys_ABTest : FtueTrigger
{
    public GameApp.ABUser abUser;

    public override bool Validate() => GameApp.AB == abUser;
}
