using System.Text;

namespace Pebblewick;

/// <summary>Builds the requests to the backend.</summary>
public static class RequestHelper
{
    /// <summary>An answer may hold several saves, each as text.</summary>
    const long LongestAnswer = 32 << 20;

    public static WebRequest GET(string url) => new("GET", url) { Limit = LongestAnswer };

    /// <summary>For a picture; <see cref="Texture.Decode"/> makes it of the answer.</summary>
    public static WebRequest GET_Image(string url) => GET(url);

    public static WebRequest DELETE(string url) => new("DELETE", url) { Limit = LongestAnswer };
    public static WebRequest POST(string url, byte[] data) => new("POST", url, data) { Limit = LongestAnswer };
    public static WebRequest PUT(string url, byte[] data) => new("PUT", url, data) { Limit = LongestAnswer };

    public static byte[] GetRawData(string json, bool compress)
    {
        byte[] plain = Encoding.UTF8.GetBytes(json);
        return compress ? ZipHelper.Compress(plain) : plain;
    }

    /// <summary>What comes from data stays one part of the path, whatever it holds.</summary>
    public static string Segment(string text) => Uri.EscapeDataString(text);
}
