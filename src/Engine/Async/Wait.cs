namespace Pebblewick.Engine;

/// <summary>
/// What game code awaits. Everything goes on in the main loop. A wait that names an owner is cancelled when that object is
/// destroyed, so nothing waits for ever.
/// </summary>
public static class Wait
{
    /// <summary>Waits until the next frame.</summary>
    public static Task Frame(SceneObject? owner = null) => Host.Current.Waits.Add(owner, null, 0);

    /// <summary>Waits until the condition holds; it is asked now, then once a frame.</summary>
    public static Task Until(Func<bool> condition, SceneObject? owner = null) =>
        owner is not { Destroyed: true } && condition() ? Task.CompletedTask : Host.Current.Waits.Add(owner, condition, 0);

    /// <summary>Waits so many seconds of scaled game time.</summary>
    public static Task Seconds(float seconds, SceneObject? owner = null) =>
        owner is not { Destroyed: true } && seconds <= 0 ? Task.CompletedTask : Host.Current.Waits.Add(owner, null, Time.Now + seconds);

    /// <summary>Runs a job on another thread and answers in the main loop.</summary>
    public static Task<T> Worker<T>(Func<T> job) => Host.Current.Loop.Work(job);

    /// <summary>Lets a task run by itself; a failure is logged under this tag instead of being lost. A cancelled one ends silently.</summary>
    public static async void Forget(this Task task, string tag)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception error)
        {
            Log.Error(tag, error);
        }
    }
}
