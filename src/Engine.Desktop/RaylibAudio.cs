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

    /// <param name="File">Stays where it is in memory: music is read from it while it plays.</param>
    sealed record Recording(byte[] File, Sound Sound, float Seconds);

    sealed class Voice
    {
        public required Recording Of;
        public Sound Once;
        public Music? Loop;
        public float Played;
        public bool Paused;
    }

    readonly Dictionary<int, Recording> m_recordings = [];
    readonly Dictionary<int, Voice> m_voices = [];
    readonly List<int> m_ended = [];
    int m_last;
    bool? m_device;

    bool HasDevice
    {
        get
        {
            if (m_device is { } known)
                return known;
            HushSystem();
            Raylib.InitAudioDevice();
            Raylib.SetAudioStreamBufferSizeDefault(FramesAhead);
            m_device = Raylib.IsAudioDeviceReady();
            return m_device.Value;
        }
    }

    public int Load(ReadOnlySpan<byte> wav)
    {
        byte[] file = GC.AllocateUninitializedArray<byte>(wav.Length, pinned: true);
        wav.CopyTo(file);
        Wave wave = Raylib.LoadWaveFromMemory(".wav", file);
        if (wave.SampleCount == 0 || wave.SampleRate == 0)
            throw new InvalidDataException("This is not a WAV file that can be played.");
        m_recordings.Add(++m_last, new(file, HasDevice ? Raylib.LoadSoundFromWave(wave) : default, wave.SampleCount / (float)wave.SampleRate));
        Raylib.UnloadWave(wave);
        return m_last;
    }

    public void Unload(int sound)
    {
        if (!m_recordings.Remove(sound, out Recording? recording))
            return;
        End(voice => voice.Of == recording);
        if (HasDevice)
            Raylib.UnloadSound(recording.Sound);
    }

    public int Play(int sound, float volume, bool loop)
    {
        var voice = new Voice { Of = m_recordings[sound] };
        m_voices.Add(++m_last, voice);
        if (HasDevice)
            Start(voice, loop);
        else if (loop)
            voice.Loop = default(Music);
        SetVolume(m_last, volume);
        return m_last;
    }

    static void Start(Voice voice, bool loop)
    {
        if (!loop)
        {
            voice.Once = Raylib.LoadSoundAlias(voice.Of.Sound);
            Raylib.PlaySound(voice.Once);
            return;
        }
        fixed (byte* file = voice.Of.File, type = ".wav\0"u8)
            voice.Loop = Raylib.LoadMusicStreamFromMemory((sbyte*)type, file, voice.Of.File.Length);
        Raylib.PlayMusicStream(voice.Loop.Value);
    }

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
        if (!m_voices.Remove(voice, out Voice? found) || !HasDevice)
            return;
        if (found.Loop is { } music)
        {
            Raylib.StopMusicStream(music);
            Raylib.UnloadMusicStream(music);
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
            voice.Played += seconds;
            if (voice.Loop is { } music)
            {
                if (HasDevice)
                    Raylib.UpdateMusicStream(music);
            }
            else if (voice.Played >= voice.Of.Seconds)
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

    void StopEnded()
    {
        foreach (int voice in m_ended)
            Stop(voice);
        m_ended.Clear();
    }

    public void Dispose()
    {
        End(static _ => true);
        if (m_device == true)
            Raylib.CloseAudioDevice();
    }

    /// <summary>On a machine without sound, the Linux sound library would write pages about it on the console.</summary>
    static void HushSystem()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libasound.so.2", out _))
            SetErrorHandler(&Ignore);
    }

    [LibraryImport("libasound.so.2", EntryPoint = "snd_lib_error_set_handler")]
    private static partial int SetErrorHandler(delegate* unmanaged[Cdecl]<void> handler);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Ignore() { }
}
