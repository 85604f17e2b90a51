namespace Pebblewick;

/// <summary>
/// Windows that open by themselves, one at a time and only when the player has nothing else before them. Each opens at most once
/// for each time that it is added.
/// </summary>
public static partial class MapPopManager
{
    public enum PopPriority : byte { Normal, High }

    public enum PopPlace : byte { OnlyMap, OnlyMerge, AnyWhere }

    /// <summary>So many windows may open in so many seconds of play. The others wait then.</summary>
    const int MostInARow = 2, Rest = 120;

    static readonly Dictionary<string, PopItem> s_allPopItems = [];
    static readonly List<PopItem> s_needPopItems = [];

    /// <summary>After how much play the last ones opened.</summary>
    static readonly Queue<double> s_openings = [];

    /// <summary>Seconds in which the player had nothing before him, and when that was last looked at.</summary>
    static double s_played, s_lookedAt;

    static bool IsResting => s_openings.Count == MostInARow && s_played - s_openings.Peek() < Rest;

    /// <summary>While one of that name waits, the setters of the answer lead nowhere.</summary>
    public static PopItem Add(string name)
    {
        var item = new PopItem(name);
        return s_allPopItems.TryAdd(name, item) ? item : new PopItem("Null");
    }

    /// <summary>Notes that a window is reported today, and answers whether it was before.</summary>
    public static bool LogEventToday(string windowName)
    {
        string key = windowName + "LogEventToday";
        int today = PerDayLogicManager.GetToday();
        bool isKnown = DB.GetInt(key, -1) == today;
        DB.SetInt(key, today);
        return isKnown;
    }

    /// <summary>Looks which of them are due.</summary>
    public static void CheckPopWindow()
    {
        s_needPopItems.Clear();
        bool isResting = IsResting;
        foreach (PopItem item in s_allPopItems.Values)
        {
            if (!item.Condition())
                continue;
            if (isResting && !item.ComesAtOnce)
                item.KeepForMap();
            else
                s_needPopItems.Add(item);
        }
        s_needPopItems.Sort(static (a, b) => (b.Priority, b.Order).CompareTo((a.Priority, a.Order)));
    }

    /// <summary>Whether the screen is free and something is due.</summary>
    public static bool NeedPopWindow()
    {
        bool isFree = !IsAnythingOpen();
        if (isFree)
            s_played += Math.Min(1, Time.Real - s_lookedAt);
        s_lookedAt = Time.Real;
        return isFree && !IsAnythingFlying && IsAnyDue();
    }

    /// <summary>Whether something would open if the screen were free.</summary>
    public static bool IsAnyDue()
    {
        if (s_allPopItems.Count == 0)
            return false;
        CheckPopWindow();
        return s_needPopItems.Count > 0;
    }

    /// <summary>Opens the first one that is still due. The ones before it are gone until they are added again.</summary>
    public static void PopWindow()
    {
        while (s_needPopItems.Count > 0)
        {
            PopItem item = s_needPopItems[0];
            s_needPopItems.RemoveAt(0);
            s_allPopItems.Remove(item.Name);
            if (!item.Condition())
                continue;
            if (s_openings.Count == MostInARow)
                s_openings.Dequeue();
            s_openings.Enqueue(s_played);
            item.Pop();
            return;
        }
    }

    /// <summary>Whether the player has nothing before him that a window would disturb.</summary>
    public static bool IsScreenFree() => !IsAnythingOpen() && !IsAnythingFlying;

    /// <summary>Whether the player is busy with a window, a panel or something that plays.</summary>
    public static bool IsAnythingOpen() =>
        GameApp.Instance is not { CurentState.IsComplete: true } app
        || UIWindowManager.Instance is not { IsAnythingOpen: false }
        || GameMapLogic.Instance?.mapView is { IsFocusBuilding: true }
        || app.GlobalFlowManager.HasContext;

    /// <summary>Whether rewards or other things have not landed where the player sees them go, or have only just.</summary>
    public static bool IsAnythingFlying => AgileManager.IsFlying || Windows.Find<UIResPanel>() is { } bar && (bar.IsCollecting() || bar.IsCounting);
}
