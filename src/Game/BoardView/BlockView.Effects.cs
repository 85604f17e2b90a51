/*
 * Attaches effects to an item and keeps the running ones in three slots, which Reset empties
 * before the item is drawn anew. PlayEffect stops what is in m_effect and takes its place;
 * StopEffect empties that slot and lets the idle clip go on. The idle effect and the one for a
 * weak lock have their own slots and play beside it. The methods for merging, resting and gifts
 * pass PlayEffect a callback that redraws the item or sets its order at the end.
 */
namespace Pebblewick;

/// <summary>The effects on an item: one that plays once, one that waits with it, and one that marks a web about to tear.</summary>
partial class BlockView
{
    EffectBase? m_effect;
    ParticleEffect? m_idleEffect, m_weakLockEffect;

    /// <summary>
    /// Looks at m_effect alone; the idle effect and the one on a web don't count.
    /// </summary>
    public bool IsPlayingEffect => m_effect != null;

    /// <summary>Takes the place of the effect that still plays.</summary>
    /// <param name="onComplete">Never called for an effect without end.</param>
    public void PlayEffect(string name, bool isParticle, Action? onComplete = null)
    {
        StopEffect();
        EffectManager effects = EffectManager.Instance!;
        EffectBase effect = isParticle ? effects.CreateEffect<ParticleEffect>(name) : effects.CreateEffect<AnimationEffect>(name);
        // An effect that loops gets no handler, so it holds the slot until StopEffect or the next
        // PlayEffect.
        if (effect is not (ParticleEffect { Particle.Loop: true } or AnimationEffect { Loops: true }))
        {
            effect.OnComplete(() =>
            {
                // Another effect may hold the slot by now and must not be stopped by the end of
                // this one. The slot is emptied before onComplete, so the callback can start the
                // next effect.
                if (m_effect == effect)
                    StopEffect(immediate: false);
                onComplete?.Invoke();
            });
        }
        m_effect = effect;
        PlayOn(m_effects.Transform, effect);
    }

    /// <param name="immediate">Takes also what is still in the air.</param>
    public void StopEffect(bool immediate = true)
    {
        if (m_effect == null)
            return;
        EffectBase effect = m_effect;
        // Emptied before the stop, so a completion raised by Stop finds another slot value and
        // doesn't come back here.
        m_effect = null;
        effect.Stop(immediate);
        PlayIdleAnimation();
    }

    public void PlayIdleEffect(string name)
    {
        if (m_idleEffect?.EffectObj == null)   // or it ended while the board was away
            PlayOn(m_effects.Transform, m_idleEffect = EffectManager.Instance!.CreateEffect<ParticleEffect>(name));
    }

    void StopIdleEffect()
    {
        m_idleEffect?.ForceRecovery();
        m_idleEffect = null;
    }

    void PlayWeakLockEffect()
    {
        if (m_weakLockEffect?.EffectObj == null)
            PlayOn(m_effects.Transform, m_weakLockEffect = EffectManager.Instance!.CreateEffect<ParticleEffect>("Effect_GridLockBlue"));
    }

    void HideWeakLockEffect()
    {
        m_weakLockEffect?.ForceRecovery();
        m_weakLockEffect = null;
    }

    public void PlayMergeSuccess(string effect)
    {
        m_agile.Stop();
        AgileManager.Mode2("MergeAnim", m_ani).EnableRepeat().Play();
        SetSortingOrder(BlockOrder.Normal);
        PlayEffect(effect, isParticle: true, () => SetSortingOrder(BlockOrder.Normal));
    }

    public void PlayContainerCdStart()
    {
        m_rest.Object.SetActive(false);
        PlayEffect("Effect_ContainerCdStart", isParticle: false, () => Refresh());
    }

    public void PlayContainerCdEnd()
    {
        m_rest.Object.SetActive(false);
        PlayEffect("Effect_ContainerCdEnd", isParticle: false, () =>
        {
            // The item may be gone when the effect ends, and then no clip may start.
            if (mergeItem == null)
                return;
            Refresh();
            PlayAnimation("ContainerToGenerate");
        });
    }

    public void PlayGiftOpenEnd()
    {
        m_rest.Object.SetActive(false);
        PlayEffect("Effect_ContainerCdEnd", isParticle: false, () =>
        {
            if (mergeItem == null)
                return;
            // Must come before the second effect, for Refresh runs Reset, which would stop it.
            Refresh();
            m_agile.Stop();
            AgileManager.Mode2("MergeAnim", m_ani).Play();
            PlayEffect("Effect_ContainerToGenerate", isParticle: true, () => Refresh());
        });
    }

    static void PlayOn(Transform at, EffectBase effect)
    {
        if (effect.EffectObj != null)
            effect.SetTarget(at, asChild: true).SetLocalPosition(default).Play();
    }
}
