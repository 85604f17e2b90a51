namespace Pebblewick;

/// <summary>The player has reached a level, and is on the board or on the map.</summary>
public sealed class LevelTrigger : FtueTrigger
{
    public int level;
    public bool inMerge;

    /// <summary>Whether the tutorial can start. Without its counters and buttons the map lies under another game.</summary>
    public override bool Validate() =>
        LocalUser.Current.MergeLevel >= level && IsMapReady && MergeLogic.Instance?.IsPlaying == inMerge && (inMerge || HudManager.Instance is { IsActive: true });

    public override string DumpLogic() => $"LevelTrigger: {level} {inMerge}";
}
