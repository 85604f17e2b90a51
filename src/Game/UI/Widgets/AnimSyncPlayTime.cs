namespace Pebblewick;

/// <summary>Lets the clip beside it move in step with the same clip on other objects, whenever each of them came.</summary>
public sealed class AnimSyncPlayTime : Component
{
    protected override void OnEnable()
    {
        if (Object.Get<ClipPlayer>() is not { } anim)
            return;
        if (anim.AutoPlay && anim.Default != null)
            anim.Play();   // it may be switched on after this component
        anim.SyncPlayTime();
    }
}
