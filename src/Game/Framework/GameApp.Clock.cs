namespace Pebblewick;

partial class GameApp
{
    /// <summary>UTC as the server has it.</summary>
    public static DateTime ProtectUTCTime => throw new NotImplementedException();

    /// <summary>The same in the player's time zone.</summary>
    public static DateTime ProtectLocalTime => throw new NotImplementedException();

    public NetState Net => throw new NotImplementedException();
}
