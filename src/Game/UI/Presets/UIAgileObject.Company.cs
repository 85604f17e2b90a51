/*
 * Starts the clip and the particle effect that accompany a step. BeginCompany runs when a motion
 * of the step starts, and does nothing while the object is inactive in the hierarchy. The step's
 * clip begins with the first motion that gets through, whereas an effect belongs to the single
 * motion that names it. StopClip restores the speed of a player that was found and removes one
 * that BeginClip added.
 */
namespace Pebblewick;

/// <summary>The clip and the effects that go with a step.</summary>
partial class UIAgileObject
{
    ClipPlayer? m_clipPlayer;
    ParticleEffect? m_moveEffect;
    float m_clipSpeed;
    bool m_ownClipPlayer;
    int m_clipStep;

    /// <summary>A motion begins, after its delay.</summary>
    void BeginCompany(UITweenType type, TweenerEffectData effect)
    {
        if (!Object.ActiveInHierarchy)
            return;
        // Several motions of a step can arrive here; m_clipStep keeps the later ones from starting
        // the clip afresh.
        if (m_step.clipName.Length > 0 && m_clipStep != m_steps)
            BeginClip(m_step.clipName);
        if (effect.effect.Length == 0 || EffectManager.Instance == null)
            return;
        ParticleEffect particles = PlayParticle(effect);
        if (type == UITweenType.Pos)
            m_moveEffect = particles;
    }

    void BeginClip(string name)
    {
        // Has to come first, as it restores from m_clipPlayer, m_clipSpeed and m_ownClipPlayer,
        // which are overwritten below.
        StopClip();
        m_clipStep = m_steps;
        m_clipPlayer = Object.Find<ClipPlayer>();
        m_ownClipPlayer = m_clipPlayer == null;
        m_clipPlayer ??= Object.Add<ClipPlayer>();
        m_clipSpeed = m_clipPlayer.Speed;
        m_clipPlayer.SetTimeScale(m_timeScale);
        if (m_clipPlayer.Find(name) == null)
            GameDebug.LogError(nameof(UIAgileObject), "找不 Animation 动画文件:" + name);
        else
            m_clipPlayer.Play(name);
    }

    void StopClip()
    {
        if (m_clipPlayer.Alive())
        {
            m_clipPlayer.Stop();
            m_clipPlayer.Speed = m_clipSpeed;
            if (m_ownClipPlayer)
                m_clipPlayer.Remove();
        }
        m_clipPlayer = null;
    }

    /// <summary>Plays an effect on the object, as its motions do.</summary>
    public ParticleEffect PlayParticle(TweenerEffectData data)
    {
        ParticleEffect effect = EffectManager.Instance!.CreateEffect<ParticleEffect>(data.effect);
        if (effect.EffectObj is not { } copy)
            return effect;
        // With a sorting order of 7, Front gives 8 and Back gives 6.
        if (data.sort != TweenEffectSorting.None)
            copy.GetOrAdd<SortingGroup>().Order = m_sortingOrder + (data.sort == TweenEffectSorting.Front ? 1 : -1);
        effect.SetOffset(data.offset).SetDelay(data.delay).SetTarget(Transform, data.asChild).SetScale(data.scale).Play();
        return effect;
    }
}
