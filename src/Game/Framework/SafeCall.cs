/*
 * Each overload copies the caller's variable, invokes the copy and only then compares the two;
 * they differ just in passing on none to four arguments.
 */
namespace Pebblewick;

/// <summary>Fires a stored one-shot callback and clears its variable, unless the callback stored another one there meanwhile.</summary>
public static class SafeCall
{
    public static void Call(ref Action? callback)
    {
        Action? called = callback;
        called?.Invoke();
        // If A stored B while running, the variable differs from the copy and B stays.
        if (callback == called)
            callback = null;
    }

    public static void Call<T>(ref Action<T>? callback, T argument)
    {
        Action<T>? called = callback;
        called?.Invoke(argument);
        if (callback == called)
            callback = null;
    }

    public static void Call<T1, T2>(ref Action<T1, T2>? callback, T1 first, T2 second)
    {
        Action<T1, T2>? called = callback;
        called?.Invoke(first, second);
        // Delegates are equal when target and method match, so the same method stored again
        // meanwhile is cleared too.
        if (callback == called)
            callback = null;
    }

    public static void Call<T1, T2, T3>(ref Action<T1, T2, T3>? callback, T1 first, T2 second, T3 third)
    {
        Action<T1, T2, T3>? called = callback;
        called?.Invoke(first, second, third);
        if (callback == called)
            callback = null;
    }

    public static void Call<T1, T2, T3, T4>(ref Action<T1, T2, T3, T4>? callback, T1 first, T2 second, T3 third, T4 fourth)
    {
        Action<T1, T2, T3, T4>? called = callback;
        // An exception here skips the clearing, so the callback stays stored.
        called?.Invoke(first, second, third, fourth);
        if (callback == called)
            callback = null;
    }
}
