namespace Pebblewick;

/// <summary>Switches for developers, who set them in the first scene or in their panel. They last until the game is closed, and most count in develop mode only.</summary>
public sealed class DebugSwitch : Component
{
    static DebugSwitch? s_instance;

    /// <summary>The board merges by itself, this many times as fast.</summary>
    public bool AutoMergeOpen;

    public float AutoMergeSpeed = 3;

    /// <summary>Logs what many draws of bubbles give; every merge brings a bubble.</summary>
    public bool TestRepeatBubble, OpenBubbleTest;

    /// <summary>Logs what is reported of the player, in any mode.</summary>
    public bool ShowThinkAnalyticsLog;

    /// <summary>All maps can be entered.</summary>
    public bool openAllMap;

    /// <summary>Nobody talks, and buildings are there at once.</summary>
    public bool skipDialog, skipBuildingAnim;

    /// <summary>The boxes of the card album cost nothing.</summary>
    public bool CardPackageFree;

    /// <summary>Above 0, a package of cards completes so many groups.</summary>
    public int CardPackageFinishGroup;

    /// <summary>In little games that collect things, producers bring one after another.</summary>
    public bool littleGameForceTarget;

    /// <summary>The only ranking that opens, whatever the day; blank for none.</summary>
    public string ForcedRanking = "";

    /// <summary>Shown in packages for developers, so that nobody takes one for a release.</summary>
    public Label? Mark;

    /// <summary>Without the scene, as in tests of rules, they stand as they are here.</summary>
    public static DebugSwitch Instance => s_instance ??= new();

    protected override void Awake() => s_instance = s_instance == null ? this : throw new InvalidOperationException("重复的单例：DebugSwitch");

    protected override void Update()
    {
        if (GameApp.Instance == null || Mark == null)
            return;
        Mark.Text = "Dev";
        Mark.SetActive(GameApp.IsDevelopPackage);
    }
}
