/*
 * Checks that a menu entry leads back to the game's path when that holds characters with a meaning
 * of their own.
 */
using Pebblewick.Engine.Desktop;

namespace Pebblewick.Window.Tests;

public sealed class RegistrationTests
{
    /// <summary>Menus undo two layers: that of all values, then that of a command.</summary>
    [Theory]
    [InlineData("/home/me/My games/Pebblewick", "/home/me/My games/Pebblewick", "/home/me/My games/Pebblewick")]
    [InlineData("/海/100% $HOME/Pebblewick", @"/海/100%% \\$HOME/Pebblewick", "/海/100% $HOME/Pebblewick")]
    [InlineData(@"/a\b""c`/Pebblewick", @"/a\\\\b\\""c\\`/Pebblewick", @"/a\\b""c`/Pebblewick")]
    public void A_menu_starts_the_game_wherever_it_lies(string path, string command, string icon)
    {
        string[] lines = Registration.MenuEntry(path, path, "x-scheme-handler/game").Split('\n');
        // For the command, $ first becomes \$ and then, as a value, \\$. A backslash ends up as
        // four, and % is doubled because %u is a placeholder. The icon gets only the layer of
        // values.
        Assert.Contains($"Exec=\"{command}\" %u", lines);
        Assert.Contains($"Icon={icon}", lines);
        Assert.Contains("MimeType=x-scheme-handler/game;", lines);
    }
}
