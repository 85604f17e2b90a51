namespace Pebblewick.Engine;

/// <summary>The one way from the game to pages in the player's browser.</summary>
public static class Browser
{
    /// <summary>Opens a page. The system would also run programs and open files, so it gets nothing but absolute http and https addresses.</summary>
    /// <returns>Whether it was one.</returns>
    public static bool Open(string address)
    {
        if (!IsPage(address))
        {
            Log.Warning("An address that is no web page was not opened.");   // without it, since it may hold who the player is
            return false;
        }
        Host.Current.Platform.OpenUrl(address);
        return true;
    }

    public static bool IsPage(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out Uri? uri) && (uri.Scheme == Uri.UriSchemeHttps || uri.Scheme == Uri.UriSchemeHttp);
}
