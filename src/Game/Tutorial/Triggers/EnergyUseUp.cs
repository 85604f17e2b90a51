namespace Pebblewick;

/// <summary>There is no energy left, and the window that sells some is open.</summary>
public sealed class EnergyUseUp : FtueTrigger
{
    public override bool Validate() => Board != null && HeartManager.heartCount < 1 && Windows.CurrentPop is UIGetMoreHeart;
}
