namespace Pebblewick;

/// <summary>The player is on a map, and can use it.</summary>
public sealed class EnterMapTrigger : FtueTrigger
{
    public int mapId;

    public override bool Validate() => IsMapReady && GameMapLogic.Instance?.MapId == mapId && HudManager.Instance is { IsShowOver: true };
    public override string DumpLogic() => $"EnterMapTrigger: {mapId}";
}
