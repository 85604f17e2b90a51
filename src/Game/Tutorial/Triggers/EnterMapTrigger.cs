namespace Pebblewick;

/// <summary>The player is on a map, and can use it.</summary>
public sealed class EnterMapTrigger : FtueTrigger
{
    public int mapId;

    /// <summary>Only for who comes there for the first time.</summary>
    public bool isNew;

    public override bool Validate() =>
        IsMapReady && GameMapLogic.Instance?.MapId == mapId && HudManager.Instance is { IsShowOver: true } && (!isNew || DialogManager.Instance is { IsNewHere: true });

    public override string DumpLogic() => $"EnterMapTrigger: {mapId}";
}
