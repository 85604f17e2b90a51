/*
 * Sends a collected reward to the display for its type: material to the bottom bar, mission score
 * and BP to the top bar, the rest to the resource panel.
 */
using static Pebblewick.MergeReward;

namespace Pebblewick;

/// <summary>What was collected on the board flies to where it is counted.</summary>
partial class MergeViewNormal
{
    public override void PlayCollectResEffect(Position cell, RewardType type, int count, Action? onComplete, Action? onStart)
    {
        // If the bar for one of these three types is missing, the base method runs both callbacks
        // at once, so a caller that waits for them still goes on.
        if (type == RewardType.Material && UIMergeBottom.Current is { } bar)
            bar.OnCollectMaterial(cell, onComplete, onStart);
        else if (type == RewardType.MissionScore && UIMergeTop.Current is { } orders)
            orders.OnCollectMission(cell, onComplete, onStart);
        else if (type == RewardType.BP && UIMergeTop.Current is { } top)
            top.PlayCollectMedal(cell, onComplete);
        else if (type is RewardType.BP or RewardType.MissionScore or RewardType.Material)
            base.PlayCollectResEffect(cell, type, count, onComplete, onStart);
        else
            Windows.Get<UIResPanel>().PlayCollectEffect(m_grids[cell.x, cell.y]!.GetTrans(), type, count, onComplete, cell.y);
    }
}
