/*
 * Applies each switch and stores it in the same step, so the load methods can bring it back in a
 * later run. Develop mode lies in Preferences, the other switches in DB. LoadDevelopSettings needs
 * the loader and an initialised DB, and LoadPlayerSettings needs isLowDevice to be decided.
 */
using static Pebblewick.GameBundleManager;

namespace Pebblewick;

/// <summary>What the build says, and what the player has switched.</summary>
partial class GameApp
{
    public const string BundleServerKey = "BundleServerType";
    const string DevelopModeKey = "DevelopMode", SoundKey = "SoundOpen", MusicKey = "MusicOpen", HighQualityKey = "OpenHighQuality";

    static bool s_developMode;
    static RemoteServerType s_bundleServerType;

    public static string Version => s_loader.Version;
    public static int BuildVersionNum => s_loader.BuildVersionNum;
    public static bool IsDevelopPackage => s_loader.DevelopPackage;

    public static bool OpenSFX
    {
        get => GameAudioManager.UsesSound;
        set => DB.SetBool(SoundKey, GameAudioManager.UsesSound = value);
    }

    public static bool OpenMusic
    {
        get => GameAudioManager.UsesMusic;
        set => DB.SetBool(MusicKey, GameAudioManager.UsesMusic = value);
    }

    /// <summary>Shows the tools of the team. Always on in a package for developers.</summary>
    public static bool DevelopMode
    {
        get => s_developMode;
        set
        {
            if (IsDevelopPackage)
                return;
            s_developMode = value;
            Preferences.Set(DevelopModeKey, value ? 1 : 0);
        }
    }

    /// <summary>Which servers the game asks. Only developers may choose others than those of the build.</summary>
    public static RemoteServerType BundleServerType
    {
        get => s_bundleServerType;
        set => DB.SetInt(BundleServerKey, (int)(s_bundleServerType = value));
    }

    public bool OpenHighQuality
    {
        get => !UsesSmallAtlases;
        // Stored the other way round from the flag it sets: true clears UsesSmallAtlases and
        // stores true.
        set => DB.SetBool(HighQualityKey, !(UsesSmallAtlases = !value));
    }

    void LoadDevelopSettings()
    {
        // Outside a developer package a stored 1 counts only together with HasDeveloperCode.
        s_developMode = IsDevelopPackage || HasDeveloperCode && Preferences.GetInt(DevelopModeKey) == 1;
        s_bundleServerType = s_loader.BundleServerType;
        // Without develop mode a stored server choice is ignored, and that of the loader stands.
        if (s_developMode)
            s_bundleServerType = (RemoteServerType)DB.GetInt(BundleServerKey, (int)s_bundleServerType);
    }

    void LoadPlayerSettings()
    {
        OpenSFX = DB.GetBool(SoundKey, true);
        OpenMusic = DB.GetBool(MusicKey, true);
        // Set directly, not through OpenHighQuality, so the default taken from isLowDevice isn't
        // stored as if the player had chosen it.
        UsesSmallAtlases = DB.GetInt(HighQualityKey, isLowDevice ? 0 : 1) != 1;
    }
}
