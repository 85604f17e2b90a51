namespace Pebblewick;

/// <summary>The board of a little game. There are none yet.</summary>
public sealed class LittleMergeLogic
{
    public static LittleMergeLogic? Instance => null;

    public bool IsPlaying => false;
    public Vector3 GameAreaOffset => default;
    public LittleGameTheme Theme { get; } = new();

    /// <summary>Opens the gift of this little game when one waits, and says whether it did.</summary>
    public bool PopGift() => false;

    public float GetXPos(int x) => 0;
    public float GetYPos(int y) => 0;
}
