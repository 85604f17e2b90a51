namespace Pebblewick;

/// <summary>Somebody or something that says a line when it is tapped, from its "Mouth" if it has one.</summary>
public sealed class MapItem_DialogBubble : MapItemEventTrigger
{
    /// <summary>One of them at a time.</summary>
    [Names("key")] public List<string> contents = [];
    public int zoneId;

    public override void FingerTap(Finger finger)
    {
        base.FingerTap(finger);
        if (contents.Count > 0 && GameMapLogic.Instance is { } map && map.IsZoneOpen(zoneId) && !EventStateManager.HasState(EventStateManager.EventState.LockMapEvent))
            map.mapView.ShowDialogBubble(contents[Dice.Range(0, contents.Count)], Object.Find("Mouth")?.Transform ?? Transform);
    }
}
