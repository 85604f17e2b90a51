namespace Pebblewick;

/// <summary>An effect on its way; the setters chain, <see cref="Play"/> ends the chain.</summary>
public abstract class EffectBase
{
    public SceneObject? EffectObj => throw new NotImplementedException();

    public EffectBase SetTarget(Transform target, bool asChild = false, bool keepWorld = false) => throw new NotImplementedException();
    public EffectBase SetPosition(Vector3 position) => throw new NotImplementedException();
    public EffectBase SetLocalPosition(Vector3 position) => throw new NotImplementedException();
    public EffectBase SetRotation(Vector3 angles) => throw new NotImplementedException();
    public EffectBase SetScale(Vector3 scale) => throw new NotImplementedException();
    public EffectBase SetAudio(string sound) => throw new NotImplementedException();
    public EffectBase SetDelay(float seconds) => throw new NotImplementedException();
    public EffectBase SetOffset(Vector3 offset) => throw new NotImplementedException();
    public EffectBase SetLayer(int layer) => throw new NotImplementedException();
    public EffectBase OnStart(Action action) => throw new NotImplementedException();
    public EffectBase OnComplete(Action action, float extraSeconds = 0, Func<bool>? condition = null) => throw new NotImplementedException();
    public void Play() => throw new NotImplementedException();
    public void Stop(bool immediate) => throw new NotImplementedException();
    public void ForceRecovery() => throw new NotImplementedException();
}
