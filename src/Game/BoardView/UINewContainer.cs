namespace Pebblewick;

/// <summary>Shows a producer that the player has merged for the first time. Nobody has made it yet, so nothing opens.</summary>
public static class UINewContainer
{
    public static void Open(int groupId, int mergeLevel) { }
}
