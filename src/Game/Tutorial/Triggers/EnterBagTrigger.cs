namespace Pebblewick;

/// <summary>The bag is open.</summary>
public sealed class EnterBagTrigger : FtueTrigger
{
    public override bool Validate() => Board != null && Windows.CurrentPop is UIItemBag;
}
