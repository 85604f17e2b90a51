namespace Pebblewick;

/// <summary>The player has reached a level, and is on the board or on the map.</summary>
public sealed class LevelTrigger : FtueTrigger
{
    public int level;
    public bool inMerge;

    public override bool Validate() => LocalUser.Current.MergeLevel >= level && IsMapReady && MergeLogic.Instance?.IsPlaying == inMerge;
    public override string DumpLogic() => $"LevelTrigger: {level} {inMerge}";
}
