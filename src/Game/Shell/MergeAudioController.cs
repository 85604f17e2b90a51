/*
 * Passes requests for sounds and music on to the host's sound player, and keeps a list of sounds
 * to be played later. PlayMultipleSound only fills that list; nothing in it is heard until Update,
 * which must be called regularly, finds that its time has passed. Music starts only while the
 * host's sounds aren't paused.
 */
namespace Pebblewick;

/// <summary>Plays the game's sounds and its music.</summary>
/// <param name="mapMusic">Tells what is played on the map.</param>
public sealed class MergeAudioController(Func<string> mapMusic) : GameAudioManager.IAudioController
{
    /// <summary>The sound of an ordinary button.</summary>
    public const string DefaultClickSound = "sound_button1";

    readonly List<(string Name, float StartTime)> m_scheduled = [];

    static Sounds Sounds => Host.Current.Sounds;

    public void PlaySound(string name) => Sounds.Play(name);
    public void StopSound(string name, float fadeOut) => Sounds.Stop(name, fadeOut);

    public void PlayMusic(string name)
    {
        if (!Sounds.Paused && !Sounds.IsPlaying(name))
            Sounds.PlayMusic(name);
    }

    public void StopMusic(float fadeOut) => Sounds.StopMusic(fadeOut);

    public void AutoPlayMusic()
    {
        // Until the state is complete nothing starts, and mapMusic isn't asked.
        if (GameApp.Instance?.CurentState is { IsComplete: true })
            PlayMusic(mapMusic());
    }

    public void Pause(float fadeOut)
    {
        if (!Sounds.Paused)
            Sounds.Pause(fadeOut);
    }

    public void UnPause(float fade)
    {
        if (!Sounds.Paused)
            return;
        Sounds.Music.On = true;
        Sounds.Resume(fade);
    }

    public void OpenMusic()
    {
        GameApp.OpenMusic = true;
        Sounds.Music.On = true;
        AutoPlayMusic();
    }

    public void CloseMusic()
    {
        GameApp.OpenMusic = false;
        Sounds.Music.On = false;
    }

    public void OpenSound() => GameApp.OpenSFX = true;
    public void CloseSound() => GameApp.OpenSFX = false;

    public void PlayMultipleSound(string name, int times, float interval, float delay)
    {
        // At time 10, three times with delay 1 and interval 0.5 gives 11, 11.5 and 12; zero times
        // adds nothing.
        for (int i = 0; i < times; i++)
            m_scheduled.Add((name, Time.Now + delay + i * interval));
    }

    public void Update()
    {
        for (int i = 0; i < m_scheduled.Count;)
        {
            (string name, float startTime) = m_scheduled[i];
            if (startTime >= Time.Now)
            {
                i++;
                continue;
            }
            // Removal moves the next entry to i, so i stays; advancing it would skip that entry
            // until the next Update.
            m_scheduled.RemoveAt(i);
            Sounds.Play(name);
        }
    }
}
