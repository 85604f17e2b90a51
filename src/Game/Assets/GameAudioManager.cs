namespace Pebblewick;

/// <summary>Sound and music for all features, as far as the player has them on; silent until the game has installed its controller.</summary>
public static class GameAudioManager
{
    /// <summary>What plays the sounds. Its open and close operations are the ones that turn the player's switches.</summary>
    public interface IAudioController
    {
        void PlaySound(string name);
        void PlayMusic(string name);
        void OpenMusic();
        void CloseMusic();
        void Pause(float fadeOut);
        void StopMusic(float fadeOut);
        void StopSound(string name, float fadeOut);
        void UnPause(float fade);
        void AutoPlayMusic();
        void OpenSound();
        void CloseSound();
        void PlayMultipleSound(string name, int times, float interval, float delay);
        void Update();
    }

    static IAudioController? s_audio;

    /// <summary>What the player has on. The application keeps it in the save.</summary>
    internal static bool UsesSound { get; set; }

    /// <inheritdoc cref="UsesSound"/>
    internal static bool UsesMusic { get; set; }

    static IAudioController? Sound => UsesSound ? s_audio : null;
    static IAudioController? Music => UsesMusic ? s_audio : null;

    public static bool IsSoundOpen
    {
        get => UsesSound;
        set
        {
            if (value)
                OpenSound();
            else
                CloseSound();
        }
    }

    /// <summary>Setting it also ends or begins the music.</summary>
    public static bool IsMusicOpen
    {
        get => UsesMusic;
        set
        {
            if (value)
                OpenMusic();
            else
                CloseMusic();
        }
    }

    public static void Init(IAudioController controller) => s_audio = controller;

    /// <summary>Something was switched. Whoever turns sounds on hears it by this, since the click came before.</summary>
    public static void PlaySwitch(bool on) => PlaySound(on ? "sound_on" : "sound_off");

    public static void PlaySound(string name) => Sound?.PlaySound(name);
    public static void StopSound(string name, float fadeOut) => Sound?.StopSound(name, fadeOut);

    /// <summary>Plays a sound several times; the series goes on when the player turns sounds off meanwhile.</summary>
    public static void PlayMultipleSound(string name, int times, float interval, float delay) => Sound?.PlayMultipleSound(name, times, interval, delay);

    public static void PlayMusic(string name) => Music?.PlayMusic(name);
    public static void StopMusic(float fadeOut) => Music?.StopMusic(fadeOut);

    /// <summary>Plays the music of the place where the player is.</summary>
    public static void AutoPlayMusic() => Music?.AutoPlayMusic();

    public static void Pause(float fadeOut) => Music?.Pause(fadeOut);
    public static void UnPause(float fade) => Music?.UnPause(fade);

    public static void OpenSound()
    {
        if (!UsesSound)
            s_audio?.OpenSound();
    }

    public static void CloseSound() => Sound?.CloseSound();

    public static void OpenMusic()
    {
        if (!UsesMusic)
            s_audio?.OpenMusic();
    }

    public static void CloseMusic() => Music?.CloseMusic();

    public static void Update() => s_audio?.Update();
}
