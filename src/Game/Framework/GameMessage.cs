namespace Pebblewick;

/// <summary>The messages of <see cref="MessageCenter"/> that the framework itself sends.</summary>
public static class GameMessage
{
    public const string ON_LANGUAGE_CHANGE = "ON_LANGUAGE_CHANGE";
}
