/*
 * Checks which audio calls reach the controller for each setting of the sound and music switches.
 * AskForAll sends one fixed round of calls through the static GameAudioManager, and Listener notes
 * those that arrive. The switch calls also go through the listener, which sets the flags in
 * GameApp, so without a controller they change nothing.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Assets;

public class GameAudioManagerTests
{
    /// <summary>Notes what reaches it, and turns the switches as the game's own controller does.</summary>
    sealed class Listener : GameAudioManager.IAudioController
    {
        public readonly List<string> Heard = [];

        public void PlaySound(string name) => Heard.Add(name);
        public void PlayMusic(string name) => Heard.Add(name);
        /// <summary>
        /// Interval and delay are not noted, so the test says nothing about them.
        /// </summary>
        public void PlayMultipleSound(string name, int times, float interval, float delay) => Heard.Add($"{name} {times}");
        public void StopSound(string name, float fadeOut) => Heard.Add("stop " + name);
        public void StopMusic(float fadeOut) => Heard.Add("stop music");
        public void Pause(float fadeOut) => Heard.Add("pause");
        public void UnPause(float fade) => Heard.Add("go on");
        public void AutoPlayMusic() => Heard.Add("music of the place");
        public void OpenMusic() => GameApp.OpenMusic = true;
        public void CloseMusic() => GameApp.OpenMusic = false;
        public void OpenSound() => GameApp.OpenSFX = true;
        public void CloseSound() => GameApp.OpenSFX = false;
        public void Update() => Heard.Add("tick");
    }

    /// <summary>
    /// The expected lists follow the order of these calls.
    /// </summary>
    static void AskForAll()
    {
        GameAudioManager.PlaySound("hit");
        GameAudioManager.PlayMultipleSound("hit", 2, 0, 0);
        GameAudioManager.StopSound("hit", 0);
        GameAudioManager.PlayMusic("song");
        GameAudioManager.StopMusic(0);
        GameAudioManager.Pause(0);
        GameAudioManager.UnPause(0);
        GameAudioManager.AutoPlayMusic();
        GameAudioManager.Update();
    }

    [Fact]
    public void The_player_s_switches_decide_what_is_heard() => Fresh.Game(static game =>
    {
        DB.Init();
        AskForAll();   // nobody listens yet
        // With no controller to set the flag, the sound stays off.
        GameAudioManager.OpenSound();
        Assert.False(GameAudioManager.IsSoundOpen);

        var listener = new Listener();
        // Each list is what is heard before its own switch is turned, so a switch shows in the
        // next row: both off, sound, both, music, both off. The last switch has no row after it.
        // Update gets through in every state.
        GameAudioManager.Init(listener);
        (string[] Heard, Action Switch)[] cases =
        [
            (["tick"], GameAudioManager.OpenSound),
            (["hit", "hit 2", "stop hit", "tick"], GameAudioManager.OpenMusic),
            (["hit", "hit 2", "stop hit", "song", "stop music", "pause", "go on", "music of the place", "tick"], GameAudioManager.CloseSound),
            (["song", "stop music", "pause", "go on", "music of the place", "tick"], GameAudioManager.CloseMusic),
            (["tick"], GameAudioManager.CloseMusic),
        ];
        foreach ((string[] heard, Action turn) in cases)
        {
            // Clears whatever was noted before this round.
            listener.Heard.Clear();
            AskForAll();
            Assert.Equal(heard, listener.Heard);
            turn();
        }
    });
}
