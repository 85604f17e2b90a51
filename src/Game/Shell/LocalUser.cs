namespace Pebblewick;

/// <summary>The player's profile.</summary>
public sealed class LocalUser
{
    /// <summary>Null until the profile has loaded.</summary>
    public static LocalUser? Current;

    public int MergeLevel = 1;
}
