namespace Pebblewick;

/// <summary>Lets the device be felt, unless the player has switched that off.</summary>
public static class Vibration
{
    const string Key = "VibrationOpen";

    public static bool IsOpen
    {
        get => Preferences.GetInt(Key, 1) == 1;
        set
        {
            Preferences.Set(Key, value ? 1 : 0);
            Preferences.FlushBeside().Forget(nameof(Vibration));
        }
    }

    public static void Play(Haptic kind)
    {
        if (IsOpen)
            Host.Current.Platform.Device.Vibrate(kind);
    }
}
