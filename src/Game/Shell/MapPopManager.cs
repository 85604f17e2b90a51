namespace Pebblewick;

/// <summary>
/// Windows that open by themselves, one at a time and only when the player has nothing else before them. Each opens at most once
/// for each time that it is added.
/// </summary>
public static partial class MapPopManager
{
    public enum PopPriority : byte { Normal, High }

    public enum PopPlace : byte { OnlyMap, OnlyMerge, AnyWhere }

    static readonly Dictionary<string, PopItem> s_allPopItems = [];
    static readonly List<PopItem> s_needPopItems = [];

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
        foreach (PopItem item in s_allPopItems.Values)
        {
            if (item.Condition())
                s_needPopItems.Add(item);
        }
        s_needPopItems.Sort(static (a, b) => (b.Priority, b.Order).CompareTo((a.Priority, a.Order)));
    }

    /// <summary>Whether the screen is free and something is due.</summary>
    public static bool NeedPopWindow() => !IsAnythingOpen() && IsAnyDue();

    /// <summary>Whether something would open if the screen were free.</summary>
    static bool IsAnyDue()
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
            item.Pop();
            return;
        }
    }

    /// <summary>Whether the player is busy with a window, a panel or something that plays.</summary>
    public static bool IsAnythingOpen() =>
        GameApp.Instance is not { CurentState.IsComplete: true } app
        || UIWindowManager.Instance is not { IsAnythingOpen: false }
        || GameMapLogic.Instance?.mapView is { IsFocusBuilding: true }
        || app.GlobalFlowManager.HasContext;
}
