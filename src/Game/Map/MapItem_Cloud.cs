namespace Pebblewick;

/// <summary>The cloud over a closed zone.</summary>
public sealed class MapItem_Cloud : MapItem
{
    const float NextPart = .02f;

    public MapItem_Cloud(MapZone zone, Action onTap) : base(zone.config.cloudTemplate, EMapLayer.Cloud)
    {
        SetMapPosition(zone.config.cloudPos, order: true);
        if (Object?.Get<MapItemEventTrigger>() is { } trigger)
            trigger.OnFingerTap += _ => onTap();
    }

    SceneObject? Root => IsItemNull() ? null : Object!.Find("Root");

    /// <summary>The cloud gives way under a finger, and comes back.</summary>
    public void PlayClickAnim() => PlayAnim("cloud_click");

    /// <summary>The cloud drifts apart.</summary>
    public void PlayAnimHide(Action onComplete)
    {
        GameAudioManager.PlaySound("ui_unlockcloud");
        if (Root?.Get<CloudAnimController>() is { } clouds)
            clouds.Play(onComplete);
        else
            onComplete();
    }

    /// <summary>The cloud shivers, part by part, since it may not open yet.</summary>
    public void PlayLockAreaAnim()
    {
        if (Root is not { } root)
            return;
        for (int i = 0; i < root.Transform.Count; i++)
            AgileManager.Mode2("CloudIdle", root.Transform[i].Object).EnableRepeat().Delay(i * NextPart).Play();
    }
}
