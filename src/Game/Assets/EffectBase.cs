namespace Pebblewick;

/// <summary>
/// An effect on its way: the setters chain, <see cref="Play"/> ends the chain. An effect that the content lacks shows nothing,
/// and its completions come all the same.
/// </summary>
public abstract class EffectBase
{
    Transform? m_target;
    Vector3 m_offset;
    Action? m_onStart;
    string m_audio = "";
    bool m_asChild, m_syncPosition = true;

    /// <summary>The pooled copy that is seen; null when there is no template of that name, and once it went back to the pool.</summary>
    public SceneObject? EffectObj { get; private set; }

    public float StartTime { get; private set; }

    /// <summary>Whether it waits for its pool.</summary>
    public bool IsForceRecovery { get; private set; }

    /// <summary>Seconds until it begins.</summary>
    protected float Delay { get; private set; }

    internal void InitEffect(SceneObject effect)
    {
        EffectObj = effect;
        effect.SetActive(false);
        InitData(effect);
    }

    /// <summary>Places it on the target, below it or as its neighbour that follows it, and on its layer.</summary>
    /// <param name="keepWorld">A child stays where it is.</param>
    public EffectBase SetTarget(Transform target, bool asChild = false, bool keepWorld = false)
    {
        if (EffectObj == null)
        {
            GameDebug.LogError(nameof(EffectBase), "effect template is empty！");
            return this;
        }
        (m_target, m_asChild) = (target, asChild);
        Transform effect = EffectObj.Transform;
        effect.SetParent(asChild ? target : target.Parent, keepWorld);
        if (!asChild || !keepWorld)
        {
            effect.LocalScale = Vector3.One;
            effect.LocalPosition = asChild ? m_offset : target.LocalPosition + m_offset;
        }
        if (EffectObj.Layer != target.Object.Layer)
            EffectObj.SetLayerDeep(target.Object.Layer);
        return this;
    }

    /// <summary>Moves it to a point of the world and keeps its depth.</summary>
    public EffectBase SetPosition(Vector3 position)
    {
        if (EffectObj?.Transform is { } effect)
            effect.Position = position with { Z = effect.Position.Z };
        return this;
    }

    public EffectBase SetLocalPosition(Vector3 position)
    {
        if (EffectObj != null)
            EffectObj.Transform.LocalPosition = position;
        return this;
    }

    public EffectBase SetRotation(Vector3 angles)
    {
        if (EffectObj != null)
            EffectObj.Transform.LocalAngles = angles;
        return this;
    }

    public EffectBase SetScale(Vector3 scale)
    {
        if (EffectObj != null)
            EffectObj.Transform.LocalScale = scale;
        return this;
    }

    public EffectBase SetLayer(int layer)
    {
        EffectObj?.SetLayerDeep(layer);
        return this;
    }

    /// <summary>The sound with which it begins.</summary>
    public EffectBase SetAudio(string sound)
    {
        m_audio = sound;
        return this;
    }

    public EffectBase SetDelay(float seconds)
    {
        Delay = seconds;
        return this;
    }

    /// <summary>The way from the target to the effect; for the target that is set next, and while it follows one.</summary>
    public EffectBase SetOffset(Vector3 offset)
    {
        m_offset = offset;
        return this;
    }

    /// <summary>Whether it follows the target whose neighbour it is.</summary>
    public EffectBase SetSyncPosition(bool on)
    {
        m_syncPosition = on;
        return this;
    }

    public EffectBase OnStart(Action action)
    {
        m_onStart = action;
        return this;
    }

    /// <summary>Calls an action when the effect has run its length, counted from now with the delay set so far.</summary>
    /// <param name="condition">Asked once at that time; the action is dropped when it answers no.</param>
    public EffectBase OnComplete(Action action, float extraSeconds = 0, Func<bool>? condition = null)
    {
        if (extraSeconds < 0)
            throw new ArgumentException("execTime 不能小于0!");
        EffectManager.Instance!.AddCallback(new(Time.Now + GetDuration() + Delay + extraSeconds, action, condition));
        return this;
    }

    public void Play()
    {
        IsForceRecovery = false;
        if (EffectObj == null)
            return;
        if (Delay == 0)
        {
            Begin();
            return;
        }
        StartTime = Time.Now + Delay;
        EffectManager.Instance!.AddWaiting(this);
    }

    /// <param name="immediate">What is still in the air goes, too; otherwise it may end by itself.</param>
    public void Stop(bool immediate)
    {
        if (EffectObj != null)
            StopEffect(immediate);
    }

    /// <summary>Hides it and lets it go back to its pool at the next tick.</summary>
    public void ForceRecovery()
    {
        IsForceRecovery = true;
        if (EffectObj == null)
            return;
        EffectObj.SetActive(false);
        EffectManager.Instance!.AddCurrent(this);
    }

    internal void Begin()
    {
        Delay = 0;
        if (!EffectObj.Alive())
            return;
        EffectObj.SetActive(true);
        EffectManager.Instance!.AddCurrent(this);
        if (m_audio.Length > 0)
            GameAudioManager.PlaySound(m_audio);
        m_onStart?.Invoke();
        PlayEffect();
    }

    /// <summary>Gives the copy away: it may soon be another effect.</summary>
    internal SceneObject? Release()
    {
        SceneObject? copy = EffectObj;
        EffectObj = null;
        return copy;
    }

    internal void SyncPosition()
    {
        if (m_syncPosition && !m_asChild && m_target.Alive() && EffectObj.Alive())
            EffectObj.Transform.LocalPosition = m_target.LocalPosition + m_offset;
    }

    protected abstract void InitData(SceneObject effect);
    protected abstract void PlayEffect();
    protected abstract void StopEffect(bool immediate);

    /// <summary>Whether it is over.</summary>
    protected internal abstract bool CanRecovery();

    /// <summary>Seconds that it takes; 0 without a template.</summary>
    public abstract float GetDuration();

    /// <summary>Makes it longer or shorter, if its kind can be.</summary>
    public abstract EffectBase SetDuration(float seconds);
}
