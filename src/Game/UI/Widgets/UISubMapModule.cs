namespace Pebblewick;

/// <summary>The clips with which a part of a map comes, stays and goes.</summary>
public sealed class UISubMapModule : Component
{
    public Clip? anim_show, anim_idle, anim_hide;

    public void PlayShow() => Play(anim_show);
    public void PlayIdle() => Play(anim_idle);
    public void PlayHide() => Play(anim_hide);

    void Play(Clip? clip)
    {
        if (clip != null)
            Object.Find<ClipPlayer>()?.Play(clip.Name);
    }
}
