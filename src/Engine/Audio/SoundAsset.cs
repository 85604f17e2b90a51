/*
 * Checks a WAV file when it is read but hands it to the audio device only at the first Play, which
 * keeps the device's number for later ones. Unload gives that number back, and the next Play loads
 * the kept bytes anew.
 */
namespace Pebblewick.Engine;

/// <summary>A WAV file. <see cref="Sounds"/> plays it by its name.</summary>
public sealed class SoundAsset : Asset
{
    readonly ReadOnlyMemory<byte> m_wav;
    int m_sound;

    /// <summary>The time at which it was last played.</summary>
    internal double Heard;

    SoundAsset(ReadOnlyMemory<byte> wav) => m_wav = wav;

    internal static SoundAsset Read(AssetSource source)
    {
        if (!Host.Current.Platform.Audio.NeedsSounds)
            return new(default) { Name = source.Name };
        ReadOnlyMemory<byte> file = source.Read();
        ReadOnlySpan<byte> wav = file.Span;
        // The size at byte 4 leaves out the first 8 bytes: a header that says 36 needs 44 or more.
        // Bytes after that are allowed.
        bool whole = wav.Length > 12 && wav.StartsWith("RIFF"u8) && wav[8..].StartsWith("WAVE"u8) && BitConverter.ToUInt32(wav[4..]) + 8 <= wav.Length;
        return whole ? new(file) { Name = source.Name } : throw new InvalidDataException($"{source.Bundle}/{source.Path} is not a whole WAV file.");
    }

    internal int Play(IAudioOut to, float volume, bool loop)
    {
        // 0 stands for "not on the device".
        if (m_sound == 0)
            m_sound = to.Load(m_wav);
        return to.Play(m_sound, volume, loop);
    }

    protected internal override void Unload()
    {
        if (m_sound != 0)
            Host.Current.Platform.Audio.Unload(m_sound);
        m_sound = 0;
    }
}
