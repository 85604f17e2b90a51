using System.IO.Compression;
using System.Text;

namespace Pebblewick;

/// <summary>Packs bytes, and long texts into shorter ones.</summary>
public static class ZipHelper
{
    public static byte[] Compress(byte[] bytes)
    {
        var packed = new MemoryStream();
        using (var zip = new GZipStream(packed, CompressionLevel.Optimal))
            zip.Write(bytes);
        return packed.ToArray();
    }

    /// <summary>For bytes of the game's own: others could unpack to more than the machine has.</summary>
    /// <exception cref="InvalidDataException">They were not packed, or are damaged.</exception>
    public static byte[] Decompress(byte[] bytes)
    {
        var plain = new MemoryStream();
        using var zip = new GZipStream(new MemoryStream(bytes), CompressionMode.Decompress);
        zip.CopyTo(plain);
        return plain.ToArray();
    }

    /// <summary>Packs a text into letters that pass everywhere.</summary>
    public static string GZipCompressString(string text) => text.Length == 0 ? "" : Convert.ToBase64String(Compress(Encoding.UTF8.GetBytes(text)));

    /// <inheritdoc cref="Decompress"/>
    public static string GZipDecompressString(string text) => text.Length == 0 ? "" : Encoding.UTF8.GetString(Decompress(Convert.FromBase64String(text)));
}
