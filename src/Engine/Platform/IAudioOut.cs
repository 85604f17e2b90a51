namespace Pebblewick.Engine;

/// <summary>Plays sounds. Where there is no device, every call succeeds and nothing is heard; voices still end in time.</summary>
public interface IAudioOut
{
    /// <summary>False where nobody listens, so that sounds need not be read. Music is the largest of all files.</summary>
    bool NeedsSounds { get; }

    /// <summary>Takes a WAV file, which must not change afterwards, and answers a number for it, never 0.</summary>
    int Load(ReadOnlyMemory<byte> wav);

    void Unload(int sound);

    /// <summary>Starts a sound and answers its voice, never 0.</summary>
    int Play(int sound, float volume, bool loop);

    void SetVolume(int voice, float volume);
    void SetPaused(int voice, bool paused);
    void Stop(int voice);
    bool IsPlaying(int voice);
}
