namespace Pebblewick;

/// <summary>The review sheet of the store from which the game comes. Desktops have none.</summary>
public static class GpInAppRate
{
    /// <summary>Shows the sheet, and tells in any thread whether it was gone through.</summary>
    public static Action<Action<bool>>? Plugin;

    /// <param name="onResult">Not called where there is no sheet.</param>
    public static void LaunchReview(Action<bool> onResult)
    {
        if (Plugin == null)
        {
            Log.Warning("In-App Review is only available on Android platform.");
            return;
        }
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
