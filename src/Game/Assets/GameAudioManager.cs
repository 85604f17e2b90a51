namespace Pebblewick;

/// <summary>Sound and music for all features; silent until the game has installed its controller.</summary>
public static class GameAudioManager
{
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

    public static void Init(IAudioController controller) => throw new NotImplementedException();
    public static void PlaySound(string name) => throw new NotImplementedException();
    public static void PlayMultipleSound(string name, int times, float interval, float delay) => throw new NotImplementedException();
    public static void PlayMusic(string name) => throw new NotImplementedException();
    public static void Pause(float fadeOut) => throw new NotImplementedException();
    public static void UnPause(float fade) => throw new NotImplementedException();
    public static void StopMusic(float fadeOut) => throw new NotImplementedException();
    public static void StopSound(string name, float fadeOut) => throw new NotImplementedException();
    public static void AutoPlayMusic() => throw new NotImplementedException();
    public static void Update() => throw new NotImplementedException();
}
