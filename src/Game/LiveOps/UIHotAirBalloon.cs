namespace Pebblewick;

/// <summary>Offers what a balloon carries. Nobody has made it yet, so nothing opens.</summary>
public static class UIHotAirBalloon
{
    public static void Open(List<int> itemList) { }
}
