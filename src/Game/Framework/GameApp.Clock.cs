namespace Pebblewick;

partial class GameApp
{
    /// <summary>UTC as the server has it.</summary>
    public static DateTime ProtectUTCTime => throw new NotImplementedException();

    /// <summary>The same in the player's time zone.</summary>
    public static DateTime ProtectLocalTime => throw new NotImplementedException();

    public NetState Net => throw new NotImplementedException();

    /// <summary>Asks the backend for its time. Never fails.</summary>
    public static Task GetServerTime() => throw new NotImplementedException();

    /// <summary>Begins to look whether and how the machine is connected.</summary>
    public void DetectNet() => throw new NotImplementedException();

    /// <summary>Remembers both times at a pause. They are shown while the backend is asked after it.</summary>
    static void KeepPauseTime() => throw new NotImplementedException();
}
