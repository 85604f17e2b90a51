namespace Pebblewick;

/// <summary>The same for the first producer of its group, which has none below it. Nobody has made it yet, so nothing opens.</summary>
public static class UINewContainerFirst
{
    public static void Open(int groupId, int mergeLevel) { }
}
