namespace Pebblewick;

/// <summary>What shortens a wait. All for the selected item.</summary>
partial class MergeLogic
{
    // What it costs to end a wait now, in diamonds.

    public int GetContainerTimePrice(long end) => Player.FreeCDChance > 0 ? 0 : GetGiftTimePrice(end);

    public int GetGiftTimePrice(long end)
    {
        float seconds = (float)new TimeSpan(end - Now.Ticks).TotalSeconds;
        return seconds > 0 ? (int)MathF.Ceiling(Settings.SkipCdRatio * MathF.Pow(seconds, Settings.SkipCdDiscount)) : 0;
    }

    /// <summary>Ends what a producer waits for now.</summary>
    /// <param name="normalCost">0 uses up one of the free chances.</param>
    public override void SkipCd(int normalCost)
    {
        if (GetMergeItem(SelectPos) is not { } selected || Shown(selected) is not { } item
            || Catalogue.GetContainerConfig(item.groupId, item.mergeLevel) is not { } producer)
            return;
        if (normalCost == 0)
            Player.FreeCDChance--;
        if (item is { containerCd: <= 0, autoContainerCd: <= 0, containerCdPart.Count: 0 })
            return;
        string source = item.containerCd > 0 ? "SkipCdNew" : item.autoContainerCd > 0 ? "SkipAutoCd" : "SkipCd";
        if (!SpendDiamonds(normalCost, source))
            return;
        if (item.containerCd > 0)
            item.containerCd = 0;
        else if (item.autoContainerCd > 0)
            (item.autoContainerCd, item.autoContainerTimes) = (0, producer.autoTimes);
        else
            SkipPart(item);
        mergeView.PlayContainerCdEnd(SelectPos.x, SelectPos.y);
    }

    // After an ad.

    public void ReduceGiftTime(int minute)
    {
        if (GetMergeItem(SelectPos) is not { giftCd: > 0 } gift)
            return;
        if (gift.giftCd - Now.Ticks <= Settings.AdsReduceCD * TimeSpan.TicksPerMinute)
            OpenGiftNow(0);
        else
            gift.giftCd -= minute * TimeSpan.TicksPerMinute;
    }
}
