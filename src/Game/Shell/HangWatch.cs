namespace Pebblewick;

/// <summary>
/// Looks after something short that holds the whole game until it has ended. When its end got lost, the player could do nothing any more, so
/// the game goes on without it.
/// </summary>
sealed class HangWatch
{
    /// <summary>Seconds of the game in which no window is open. Nothing that is shown takes nearly as long.</summary>
    const float Patience = 30;

    float m_since;

    /// <summary>It begins, or a part of it has ended.</summary>
    public void Restart() => m_since = Time.Now;

    /// <summary>Whether it hangs, which is told. For every frame in which the game waits for it.</summary>
    public bool IsOver<T>(T what)
    {
        if (UIWindowManager.Instance?.IsNoUIWindows() == false)
            Restart();   // the player has all the time he wants
        if (Time.Now - m_since < Patience)
            return false;
        GameDebug.LogError(nameof(HangWatch), $"{what} has not ended. The game goes on.");
        return true;
    }
}
