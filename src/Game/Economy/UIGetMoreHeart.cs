namespace Pebblewick;

/// <summary>Offers energy when there is too little. Nobody has made it yet, so nothing opens.</summary>
public static class UIGetMoreHeart
{
    public static void Open() { }
}
