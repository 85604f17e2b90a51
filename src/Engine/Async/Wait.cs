namespace Pebblewick.Engine;

/// <summary>
/// What game code awaits. Everything goes on in the main loop. A wait that names an owner is cancelled when that object is
/// destroyed, so nothing waits for ever.
/// </summary>
public static class Wait
{
    /// <summary>Until the next frame.</summary>
    public static Task Frame(SceneObject? owner = null) => throw new NotImplementedException();

    /// <summary>Until the condition holds; it is asked now, then once a frame.</summary>
    public static Task Until(Func<bool> condition, SceneObject? owner = null) => throw new NotImplementedException();

    /// <summary>Scaled game time.</summary>
    public static Task Seconds(float seconds, SceneObject? owner = null) => throw new NotImplementedException();

    /// <summary>Runs a job on another thread and answers in the main loop.</summary>
    public static Task<T> Worker<T>(Func<T> job) => Task.Run(job);

    /// <summary>Lets a task run by itself; a failure is logged under this tag instead of being lost.</summary>
    public static void Forget(this Task task, string tag) => throw new NotImplementedException();
}
