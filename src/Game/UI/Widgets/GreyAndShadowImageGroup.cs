namespace Pebblewick;

/// <summary>The same, and can leave only the shapes.</summary>
public sealed class GreyAndShadowImageGroup : GreyImageGroup
{
    public Material shadowMaterial = new() { Kind = MaterialKind.Shadow };

    public void ChangeToShadow() => SetMaterial(shadowMaterial);
}
