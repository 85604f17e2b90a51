namespace Pebblewick.Engine;

public static class Listeners
{
    /// <summary>Calls all listeners. One that fails is logged, and the others are called all the same.</summary>
    public static void Tell<TListener, TWhat>(TListener? listeners, TWhat what, Action<TListener, TWhat> call, string where) where TListener : Delegate
    {
        foreach (TListener listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                call(listener, what);
            }
            catch (Exception error)
            {
                Log.Error(where, error);
            }
        }
    }

    public static void Tell(Action? listeners, string where) => Tell(listeners, 0, static (listener, _) => listener(), where);
}
