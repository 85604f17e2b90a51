namespace Pebblewick;

/// <summary>Of two objects, one is seen and the other is not.</summary>
public sealed class MutualExclusionObject : Component
{
    public SceneObject? ObjectVariable;

    /// <summary>Follows the other one.</summary>
    public SceneObject? ObjectDependentVariable;

    protected override void Update()
    {
        if (ObjectVariable.Alive() && ObjectDependentVariable.Alive())
            ObjectDependentVariable.SetActive(!ObjectVariable.ActiveSelf);
    }
}
