namespace Pebblewick;

/// <summary>Switches a tutorial off.</summary>
public sealed class CloseTrigger : FtueTrigger
{
    public override bool Validate() => false;
}
