namespace Pebblewick;

/// <summary>Tells what a player has met for the first time. Nobody listens yet.</summary>
public static class ThinkingAnalyticsUtils
{
    /// <summary>For a chain, a producer and a page of the item book alike.</summary>
    public static void CheckUnlocks(int groupId, int mergeId) { }
}
