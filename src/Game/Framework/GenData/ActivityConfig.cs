namespace Pebblewick.GenData;

/// <summary>A row of the schedule of live events.</summary>
public sealed class ActivityConfig
{
    public string id = "", identifier = "", name = "", resBundle = "";
    public int popPriority;
    public string openDate = "";
    public int duration, interval, group, group_order;
    public bool byServerDate;
    public int openTime, endTime;
}
