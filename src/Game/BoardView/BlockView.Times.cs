/*
 * Turns the time left into a dial share or a countdown text on the item's view. Update takes the
 * first kind of clock that fits the item, so the order of its branches decides which one an item
 * with several clocks shows. Share and Text do the conversion.
 */
namespace Pebblewick;

/// <summary>The clocks and countdowns of an item.</summary>
partial class BlockView
{
    /// <param name="left">Of the timer that runs.</param>
    /// <param name="autoLeft">Of what it makes by itself.</param>
    public void Update(TimeSpan left, TimeSpan autoLeft)
    {
        if (mergeItem is not { } item)
            return;
        (int group, int level) = (item.groupId, item.mergeLevel);
        // A cooldown goes to whichever dial is already active, m_rest before m_autoRest; with
        // neither active, nothing is drawn.
        if (item.containerCd > 0)
        {
            RestClock clock = m_rest.Object.ActiveSelf ? m_rest : m_autoRest;
            if (clock.Object.ActiveSelf && ContainerCdSettingData.Instance.GetCdConfig(group) is { } rule)
                clock.Show(Share(left, rule.cdDuration));
        }
        else if (item.GetMergeItemType() == UserMergeData.MergeItemType.ContainerBag)
        {
            // A basket has no clock of its own here, so the item it currently shows lends its own;
            // an empty basket leaves the dial as it was.
            if (MergeLogic.Instance?.userMergeData.GetContainerBag(item.containerBagGroupId)?.GetItem() is { } shown)
                ShowRecharge(shown, left);
        }
        else if (item.containerCdPart.Count > 0 && !HasStock(item))
            ShowRecharge(item, left);
        else if (item.autoContainerCd > 0)
        {
            // autoLeft can span several rounds, so the remainder gives the current one: with
            // autoCd 60 and 150 seconds left, 30 / 60 shows 0.5.
            if (m_autoRest.Object.ActiveSelf && Catalogue.GetContainerConfig(group, level) is { autoCd: > 0 } producer)
                m_autoRest.Show((float)(autoLeft.TotalSeconds % producer.autoCd) / producer.autoCd);
        }
        else if (item.factoryDelay > 0)
            m_rest.Show(Share(left, Catalogue.GetFactoryConfig(group, level)?.delay ?? 0));
        else if (item.giftCd > 0)
            m_rest.Show(Share(left, Catalogue.GetGiftConfig(group, level)?.lockTime ?? 0));
        else if (item.rewardCd > 0)
            m_countdown.Text = Text(left);
        else if (item.boosterItemTime > 0)
            m_hatCountdown.Text = Text(left);
    }

    /// <summary>
    /// Tests the stock again because the item shown by a basket arrives here unchecked.
    /// </summary>
    void ShowRecharge(MergeItem producer, TimeSpan left)
    {
        if (producer.containerCdPart.Count > 0 && !HasStock(producer))
            m_rest.Show(Share(left, Catalogue.GetContainerConfig(producer.groupId, producer.mergeLevel)?.OnePartCD ?? 0));
    }

    /// <summary>
    /// Gives 0 for a missing or zero duration instead of dividing by it; 30 seconds of 120 give
    /// 0.25. Values above 1 are not cut.
    /// </summary>
    static float Share(TimeSpan left, int seconds) => seconds > 0 ? (float)left.TotalSeconds / seconds : 0;

    /// <summary>Minutes and seconds, each left out when it is 0. There is no room for hours.</summary>
    public static string Text(TimeSpan left) => (left.Minutes > 0 ? TimeUnits.Minutes(left.Minutes) : "") + (left.Seconds > 0 ? TimeUnits.Seconds(left.Seconds) : "");
}
