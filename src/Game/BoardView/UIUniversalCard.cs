namespace Pebblewick;

/// <summary>Asks whether a card shall raise an item. Nobody has made it yet, so nothing opens.</summary>
public static class UIUniversalCard
{
    public static void Open(int cardId, int sourceId, Action confirm) { }
}
