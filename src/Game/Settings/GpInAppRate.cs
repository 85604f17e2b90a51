namespace Pebblewick;

/// <summary>The review sheet of the store from which the game comes.</summary>
public static class GpInAppRate
{
    /// <summary>Shows the sheet, and tells in any thread whether it was gone through. A game without a store has a book of its own.</summary>
    public static Action<Action<bool>> Plugin = UIGuestBook.Open;

    /// <param name="onResult">Not called when the sheet can't be shown.</param>
    public static void LaunchReview(Action<bool> onResult)
    {
        SynchronizationContext main = SynchronizationContext.Current!;
        try
        {
            Plugin(isDone => main.Post(_ => onResult(isDone), null));
        }
        catch (Exception error)
        {
            Log.Error("Failed to launch in-app review: " + error.Message);
        }
    }
}
