/*
 * Turns a mix into the bytes of a PCM WAV file in memory: a header of 44 bytes, then the samples,
 * left before right when there are two channels.
 */
using System.Text;

namespace Pebblewick.ContentBuilder.Sounds;

/// <summary>Sounds of 16 bits: short ones with a single channel, music with two.</summary>
static class WavFile
{
    public static byte[] Write(Mix mix)
    {
        int channels = mix.Loop ? 2 : 1, bytes = mix.Length * channels * 2;
        var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write(Encoding.ASCII.GetBytes("RIFF"));
        // Counts what follows this field: the 44 bytes of the header less the 8 up to here, plus
        // the samples.
        writer.Write(36 + bytes);
        writer.Write(Encoding.ASCII.GetBytes("WAVEfmt "));
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)channels);
        writer.Write(mix.Rate);
        writer.Write(mix.Rate * channels * 2);
        writer.Write((short)(channels * 2));
        writer.Write((short)16);
        writer.Write(Encoding.ASCII.GetBytes("data"));
        writer.Write(bytes);
        for (int i = 0; i < mix.Length; i++)
        {
            if (channels == 1)
            {
                writer.Write(Sample((mix.Left[i] + mix.Right[i]) / 2));
                continue;
            }
            writer.Write(Sample(mix.Left[i]));
            writer.Write(Sample(mix.Right[i]));
        }
        return file.ToArray();
    }

    /// <summary>
    /// Clamps first, since a value beyond 1 would not fit into a short; 1 becomes 32767 and -1
    /// becomes -32767.
    /// </summary>
    static short Sample(float value) => (short)MathF.Round(Math.Clamp(value, -1, 1) * short.MaxValue);
}
