namespace Pebblewick;

/// <summary>Gives the sprite of its object one material while the component is on, and another while it is off.</summary>
public sealed class SpriteMaterialSwitch : Component
{
    public Material? enableMaterial, disableMaterial;

    protected override void OnEnable() => SetMaterial(enableMaterial);
    protected override void OnDisable() => SetMaterial(disableMaterial);

    void SetMaterial(Material? material)
    {
        if (Object.Get<SpriteRenderer>() is { } sprite)
            sprite.Material = material;
    }
}
