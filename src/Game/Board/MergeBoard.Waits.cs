namespace Pebblewick;

/// <summary>What items wait for. They keep the instant at which a wait ends, and 0 for none.</summary>
partial class MergeBoard
{
    protected static DateTime Now => GameApp.WaitTime;

    /// <summary>An instant some seconds from now.</summary>
    protected static long After(double seconds) => Now.AddSeconds(seconds).Ticks;

    protected static bool IsOver(long end) => end < Now.Ticks;

    /// <summary>What is left of a wait; nothing when there is none.</summary>
    protected static TimeSpan Left(long end) => end > 0 ? new(end - Now.Ticks) : default;

    protected static bool IsOpening(MergeItem? gift) => gift is { giftCd: > 0 and var end } && !IsOver(end);

    /// <summary>Whether a gift has yet to open.</summary>
    protected static bool IsClosed(MergeItem gift) => gift.giftLock || gift.giftCd != 0;

    protected static bool TakesTimeToOpen(MergeItem item) => Catalogue.GetGiftConfig(item.groupId, item.mergeLevel) is { lockTime: > 0 };

    /// <summary>Lets as many parts of the stock come back, one after another, as are missing.</summary>
    protected static void StartRecharge(MergeItem item, MergeData.ContainerItem producer)
    {
        if (producer.overType != MergeData.ContainerItem.OverType.CD || producer.autoProducts.Count > 0)
            return;
        List<long> parts = item.containerCdPart;
        int missing = producer.times - item.products.Count;
        while (parts.Count * producer.OnePartCount < missing)
        {
            long start = parts.Count > 0 ? parts[^1] : Now.Ticks;
            parts.Add(start + producer.OnePartCD * TimeSpan.TicksPerSecond);
            GameDebug.Log("TestContainer", $"开始第{parts.Count}段CD，时长{producer.OnePartCD}");
        }
    }

    /// <summary>After an ad, ends what the selected producer waits for, or makes the wait so much shorter.</summary>
    public void ReduceCd(int minutes)
    {
        if (GetMergeItem(SelectPos) is not { } item || Shown(item) is not { containerCdPart: [var next, ..] parts })
            return;
        long earlier = minutes * TimeSpan.TicksPerMinute;
        if (next - Now.Ticks <= earlier)
            SkipCd(0);
        else
            Bring(parts, earlier);
    }

    /// <summary>The next part of the stock comes now, and the later ones by so much earlier.</summary>
    protected static void SkipPart(MergeItem item)
    {
        long left = item.containerCdPart[0] - Now.Ticks;
        item.containerCdPart.RemoveAt(0);
        Bring(item.containerCdPart, left);
        item.FillContainerByPart(1);
    }

    static void Bring(List<long> ends, long earlier)
    {
        for (int i = 0; i < ends.Count; i++)
            ends[i] -= earlier;
    }
}
