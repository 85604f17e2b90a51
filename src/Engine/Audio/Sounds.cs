namespace Pebblewick.Engine;

/// <summary>
/// Plays sounds and music by name. Equal sounds asked for at once play once; unknown ones are silent and logged once. What else a sound
/// has, named NAME_2, NAME_3 and so on, is heard in turn while it is asked for again and again: coins climb, and no two taps are the same.
/// </summary>
public sealed class Sounds
{
    /// <summary>Seconds after which a sound that nobody hears leaves memory. The device has it in a form that takes much.</summary>
    const float RestsAfter = 60;

    /// <summary>Seconds from one sound to its next that are heard as one moment, and after which it begins anew.</summary>
    const float AtOnce = .045f, Anew = .6f;

    readonly List<Voice> m_voices = [];
    readonly Dictionary<string, (int Take, double Time)> m_takes = new(StringComparer.OrdinalIgnoreCase);
    readonly List<SoundAsset> m_loaded = [];
    Fade m_all = new(1);
    double m_time;

    sealed class Voice(string name, SoundAsset sound, int number, SoundGroup group, float volume)
    {
        public readonly string Name = name;
        public readonly SoundAsset Sound = sound;
        public readonly int Number = number;
        public readonly SoundGroup Group = group;
        public Fade Fade = new(1);
        public float Volume = volume;
        public bool Paused, Ends;
    }

    public SoundGroup Effects { get; } = new();
    public SoundGroup Music { get; } = new();

    /// <summary>Whether everything was paused by <see cref="Pause"/>; what is asked for meanwhile isn't played.</summary>
    public bool Paused { get; private set; }

    static IAudioOut Out => Host.Current.Platform.Audio;

    public void Play(string name)
    {
        (int take, double time) = m_takes.GetValueOrDefault(name, (0, -Anew));
        if (Time.Real - time < AtOnce)
            return;
        take = Time.Real - time < Anew && Assets.PlaceOf($"{name}_{take + 1}") != null ? take + 1 : 1;
        m_takes[name] = (take, Time.Real);
        Start(name, take, Effects, loop: false);
    }

    /// <param name="fade">Seconds until it is silent.</param>
    public void Stop(string name, float fade = 0)
    {
        for (int i = m_voices.Count - 1; i >= 0; i--)
        {
            if (Same(m_voices[i], name))
                End(i, fade);
        }
    }

    /// <summary>Plays a piece from its start and over again, in place of the one before.</summary>
    public void PlayMusic(string name)
    {
        StopMusic();
        Start(name, 1, Music, loop: true);
    }

    /// <param name="fade">Seconds until it is silent.</param>
    public void StopMusic(float fade = 0)
    {
        for (int i = m_voices.Count - 1; i >= 0; i--)
        {
            if (m_voices[i].Group == Music)
                End(i, fade);
        }
    }

    /// <summary>Whether a sound or piece of music plays and isn't about to end.</summary>
    public bool IsPlaying(string name)
    {
        foreach (Voice voice in m_voices)
        {
            if (!voice.Ends && Same(voice, name) && Out.IsPlaying(voice.Number))
                return true;
        }
        return false;
    }

    /// <param name="fade">Seconds until it is silent.</param>
    public void Pause(float fade = 0)
    {
        Paused = true;
        m_all.To(0, fade);
    }

    /// <param name="fade">Seconds until it is as loud as before.</param>
    public void Resume(float fade = 0)
    {
        Paused = false;
        m_all.To(1, fade);
    }

    /// <summary>Silences everything at once when no frames follow. The next frame lets it go on.</summary>
    internal void Hold()
    {
        foreach (Voice voice in m_voices)
            SetPaused(voice, true);
    }

    internal void Update()
    {
        float seconds = (float)(Time.Real - m_time);
        m_time = Time.Real;
        m_all.Advance(seconds);
        for (int i = m_voices.Count - 1; i >= 0; i--)
        {
            Voice voice = m_voices[i];
            voice.Fade.Advance(seconds);
            if (!Out.IsPlaying(voice.Number) || voice.Ends && voice.Fade.Loudness == 0)
            {
                End(i, 0);
                continue;
            }
            float volume = m_all.Loudness * voice.Fade.Loudness * voice.Group.Loudness;
            if (voice.Volume != volume)
                Out.SetVolume(voice.Number, voice.Volume = volume);
            SetPaused(voice, Paused && m_all.Loudness == 0);
            voice.Sound.Heard = Time.Real;
        }
        LetUnheardGo();
    }

    void LetUnheardGo()
    {
        for (int i = m_loaded.Count - 1; i >= 0; i--)
        {
            if (Time.Real - m_loaded[i].Heard <= RestsAfter)
                continue;
            Assets.Drop(m_loaded[i]);
            m_loaded.RemoveAt(i);
        }
    }

    void Start(string name, int take, SoundGroup group, bool loop)
    {
        if (name.Length == 0 || Paused)
            return;
        try
        {
            if (Assets.Find<SoundAsset>(take > 1 ? $"{name}_{take}" : name) is not { } sound)
            {
                Log.WarnOnce($"There is no sound \"{name}\".");
                return;
            }
            m_voices.Add(new(name, sound, sound.Play(Out, group.Loudness, loop), group, group.Loudness));
            sound.Heard = Time.Real;
            if (!m_loaded.Contains(sound))
                m_loaded.Add(sound);
        }
        catch (InvalidDataException error)
        {
            Log.WarnOnce($"The sound \"{name}\" can't be played: {error.Message}");
        }
    }

    void End(int index, float fade)
    {
        Voice voice = m_voices[index];
        voice.Ends = true;
        voice.Fade.To(0, fade);
        if (fade > 0)
            return;
        Out.Stop(voice.Number);
        m_voices.RemoveAt(index);
    }

    static void SetPaused(Voice voice, bool paused)
    {
        if (voice.Paused != paused)
            Out.SetPaused(voice.Number, voice.Paused = paused);
    }

    static bool Same(Voice voice, string name) => voice.Name.Equals(name, StringComparison.OrdinalIgnoreCase);
}
