namespace Pebblewick;

/// <summary>Plays pooled effects by name.</summary>
public sealed class EffectManager
{
    public static EffectManager? Instance { get; private set; }

    public T CreateEffect<T>(string name) where T : EffectBase, new() => throw new NotImplementedException();
    public void RecoveryEffect() => throw new NotImplementedException();
    public void Update() => throw new NotImplementedException();
}
