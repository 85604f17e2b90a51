namespace Pebblewick;

/// <summary>There are enough stars for a building, and the bar of the board says so.</summary>
public sealed class FirstTimeCanBuildTrigger : FtueTrigger
{
    public override bool Validate() =>
        Board != null && UIMergeTop.Current is { buildBtnShowed: true } top && !top.IsSorting() && GameMapLogic.Instance?.GetCanUpgradeBuildingCount() > 0;
}
