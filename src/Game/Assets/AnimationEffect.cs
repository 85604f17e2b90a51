namespace Pebblewick;

/// <summary>An effect that is a recorded motion.</summary>
public sealed class AnimationEffect : EffectBase
{
    ClipPlayer? m_animation;

    /// <summary>Whether the motion goes on until somebody stops it.</summary>
    public bool Loops => m_animation?.Default?.Loop == true;

    protected override void InitData(SceneObject effect) => m_animation = effect.Get<ClipPlayer>();

    protected override void PlayEffect() => m_animation?.Play();

    protected override void StopEffect(bool immediate) => m_animation?.Stop();

    protected internal override bool CanRecovery() => !m_animation.Alive() || !m_animation.IsPlaying();

    public override float GetDuration() => m_animation?.Default?.Length ?? 0;

    public override EffectBase SetDuration(float seconds) => this;

    /// <summary>Chooses the clip that is played.</summary>
    public AnimationEffect SetClip(string name)
    {
        if (m_animation != null)
            m_animation.Default = m_animation.Find(name) ?? m_animation.Default;
        return this;
    }
}
