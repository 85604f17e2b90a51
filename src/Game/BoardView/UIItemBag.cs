namespace Pebblewick;

/// <summary>Shows what lies in the bag. Nobody has made it yet, so nothing opens.</summary>
public static class UIItemBag
{
    public static void Open() { }
}
