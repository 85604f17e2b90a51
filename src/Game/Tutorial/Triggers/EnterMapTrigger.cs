namespace Pebblewick;

/// <summary>The player is on a map, and can use it.</summary>
public sealed class EnterMapTrigger : FtueTrigger
{
    public int mapId;

    /// <summary>Only for who comes there for the first time.</summary>
    public bool isNew;

    /// <summary>Holds also while the buttons of the map are still on their way.</summary>
    internal bool IsThere => IsMapReady && GameMapLogic.Instance?.MapId == mapId && (!isNew || DialogManager.Instance is { IsNewHere: true });

    /// <summary>Whether the tutorial can start. One with a story does at once: the village would flash up before it, and its buttons with it.</summary>
    public override bool Validate() => IsThere && (isNew ? HudManager.Instance is { IsActive: true } : HudManager.Instance is { IsShowOver: true });
    public override string DumpLogic() => $"EnterMapTrigger: {mapId}";
}
