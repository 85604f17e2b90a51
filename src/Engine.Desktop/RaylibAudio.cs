/*
 * Keeps loaded WAV files as recordings and whatever is playing as voices, both under numbers that
 * callers hold. Play makes a voice from a recording: a sound is decoded once and then played
 * through aliases, while a loop is streamed from the file in memory. Update must be called once a
 * frame, since it feeds the streams and ends sounds whose time is over. Without a device the same
 * bookkeeping goes on, and only the calls that need one are left out.
 */
using System.Buffers;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Pebblewick.Engine.Desktop;

/// <summary>
/// Plays through Raylib, which opens the device with the first sound. Voices end by the clock, so that they also do where there
/// is no device.
/// </summary>
sealed unsafe partial class RaylibAudio : IAudioOut, IDisposable
{
    /// <summary>Music is read this far ahead, so that a long frame leaves no gap in it.</summary>
    const int FramesAhead = 24000;

    sealed class Recording(ReadOnlyMemory<byte> file)
    {
        public ReadOnlyMemory<byte> File => file;

        /// <summary>
        /// The sound as the device plays it, which takes several times the memory. Music goes without: it is read from its file while it
        /// plays.
        /// </summary>
        public (Sound Sound, float Seconds)? Decoded;
    }

    /// <summary>
    /// One playing of a recording. Loop is set for music and null for a sound, and the other
    /// methods tell the two apart by it; Once then holds the alias of a sound.
    /// </summary>
    sealed class Voice
    {
        public required Recording Of;
        public Sound Once;
        public Music? Loop;

        /// <summary>Holds the file where it is in memory while music is read from it.</summary>
        public MemoryHandle File;
        /// <summary>
        /// Seconds played so far, without pauses.
        /// </summary>
        public float Played;
        public bool Paused;
    }

    readonly Dictionary<int, Recording> m_recordings = [];
    readonly Dictionary<int, Voice> m_voices = [];
    /// <summary>
    /// Numbers gathered while going through the voices, stopped afterwards by StopEnded; empty
    /// between calls.
    /// </summary>
    readonly List<int> m_ended = [];
    /// <summary>
    /// The last number given out, shared by recordings and voices, so that no number means both.
    /// The first is 1.
    /// </summary>
    int m_last;
    /// <summary>
    /// Null until something asks for the device; the answer is then kept, even when it is no.
    /// </summary>
    bool? m_device;

    static ReadOnlySpan<byte> Type => ".wav\0"u8;

    bool HasDevice
    {
        get
        {
            if (m_device is { } known)
                return known;
            // Must come before the device is opened, for that is when the sound library would
            // write its messages.
            HushSystem();
            Raylib.InitAudioDevice();
            // Counts for streams made from now on. At 48000 frames a second, it is half a second.
            Raylib.SetAudioStreamBufferSizeDefault(FramesAhead);
            m_device = Raylib.IsAudioDeviceReady();
            return m_device.Value;
        }
    }

    public bool NeedsSounds => true;

    public int Load(ReadOnlyMemory<byte> wav)
    {
        m_recordings.Add(++m_last, new(wav));
        return m_last;
    }

    public void Unload(int sound)
    {
        if (!m_recordings.Remove(sound, out Recording? recording))
            return;
        // The voices go first, because their aliases play from the samples of the sound that is
        // unloaded next.
        End(voice => voice.Of == recording);
        if (recording.Decoded is { } decoded && HasDevice)
            Raylib.UnloadSound(decoded.Sound);
    }

    /// <summary>
    /// An unknown sound throws. The voice gets its number only once it has started, so a file that
    /// can't be played leaves none behind.
    /// </summary>
    public int Play(int sound, float volume, bool loop)
    {
        var voice = new Voice { Of = m_recordings[sound] };
        if (loop)
            StartMusic(voice);
        else
            StartSound(voice);
        m_voices.Add(++m_last, voice);
        SetVolume(m_last, volume);
        return m_last;
    }

    void StartSound(Voice voice)
    {
        // Also done without a device, since Update needs the length to end the voice.
        voice.Of.Decoded ??= Decode(voice.Of.File.Span);
        if (!HasDevice)
            return;
        // An alias shares the samples but has its own position and volume, so one sound can
        // overlap itself.
        voice.Once = Raylib.LoadSoundAlias(voice.Of.Decoded.Value.Sound);
        Raylib.PlaySound(voice.Once);
    }

    (Sound, float) Decode(ReadOnlySpan<byte> file)
    {
        Wave wave;
        fixed (byte* first = file, type = Type)
            wave = Raylib.LoadWaveFromMemory((sbyte*)type, first, file.Length);
        if (wave.SampleCount == 0 || wave.SampleRate == 0)
            throw NotPlayable();
        Sound sound = HasDevice ? Raylib.LoadSoundFromWave(wave) : default;
        Raylib.UnloadWave(wave);
        // 22050 samples at a rate of 44100 last 0.5 seconds.
        return (sound, wave.SampleCount / (float)wave.SampleRate);
    }

    void StartMusic(Voice voice)
    {
        // Set even without a device, so that Update takes the voice for music and doesn't end it
        // by the clock.
        voice.Loop = default(Music);
        if (!HasDevice)
            return;
        // Raylib goes on reading from this address while the music plays, so the memory must not
        // be moved until Stop lets it go.
        voice.File = voice.Of.File.Pin();
        fixed (byte* type = Type)
            voice.Loop = Raylib.LoadMusicStreamFromMemory((sbyte*)type, (byte*)voice.File.Pointer, voice.Of.File.Length);
        if (voice.Loop.Value.FrameCount == 0)
        {
            // This voice never gets into m_voices, so Stop could not release the file later.
            voice.File.Dispose();
            throw NotPlayable();
        }
        Raylib.PlayMusicStream(voice.Loop.Value);
    }

    static InvalidDataException NotPlayable() => new("This is not a WAV file that can be played.");

    public void SetVolume(int voice, float volume)
    {
        if (!m_voices.TryGetValue(voice, out Voice? found) || !HasDevice)
            return;
        if (found.Loop is { } music)
            Raylib.SetMusicVolume(music, volume);
        else
            Raylib.SetSoundVolume(found.Once, volume);
    }

    public void SetPaused(int voice, bool paused)
    {
        // Voices that have ended are ignored, and so is a state that is already set.
        if (!m_voices.TryGetValue(voice, out Voice? found) || found.Paused == paused)
            return;
        found.Paused = paused;
        if (!HasDevice)
            return;
        AudioStream stream = found.Loop?.Stream ?? found.Once.Stream;
        if (paused)
            Raylib.PauseAudioStream(stream);
        else
            Raylib.ResumeAudioStream(stream);
    }

    public void Stop(int voice)
    {
        // The voice is forgotten even without a device. A number that is gone does nothing, so
        // stopping twice does no harm.
        if (!m_voices.Remove(voice, out Voice? found) || !HasDevice)
            return;
        if (found.Loop is { } music)
        {
            Raylib.StopMusicStream(music);
            Raylib.UnloadMusicStream(music);
            // After the unloading, as the stream reads from this memory until then.
            found.File.Dispose();
        }
        else
        {
            Raylib.StopSound(found.Once);
            Raylib.UnloadSoundAlias(found.Once);
        }
    }

    public bool IsPlaying(int voice) => m_voices.ContainsKey(voice);

    /// <summary>Once a frame: reads on in the music and ends what is over.</summary>
    public void Update(float seconds)
    {
        foreach ((int number, Voice voice) in m_voices)
        {
            if (voice.Paused)
                continue;
            // A paused voice doesn't get here, so a sound of 2 seconds paused after 1 still has 1
            // to go.
            voice.Played += seconds;
            if (voice.Loop is { } music)
            {
                if (HasDevice)
                    Raylib.UpdateMusicStream(music);
            }
            else if (voice.Played >= voice.Of.Decoded?.Seconds)
                m_ended.Add(number);
        }
        StopEnded();
    }

    void End(Func<Voice, bool> which)
    {
        foreach ((int number, Voice voice) in m_voices)
        {
            if (which(voice))
                m_ended.Add(number);
        }
        StopEnded();
    }

    /// <summary>
    /// Stop takes voices out of m_voices, so it runs after the passes over that dictionary and not
    /// within them.
    /// </summary>
    void StopEnded()
    {
        foreach (int voice in m_ended)
            Stop(voice);
        m_ended.Clear();
    }

    public void Dispose()
    {
        End(static _ => true);
        // Asks the field and not HasDevice, which would open a device just to close it.
        if (m_device == true)
            Raylib.CloseAudioDevice();
    }

    /// <summary>On a machine without sound, the Linux sound library would write pages about it on the console.</summary>
    static void HushSystem()
    {
        // Tried first, because the call below would throw where the library is missing.
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libasound.so.2", out _))
            SetErrorHandler(&Ignore);
    }

    [LibraryImport("libasound.so.2", EntryPoint = "snd_lib_error_set_handler")]
    private static partial int SetErrorHandler(delegate* unmanaged[Cdecl]<void> handler);

    /// <summary>
    /// The library passes arguments that are left unread; with Cdecl the caller clears them away.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Ignore() { }
}
