namespace Pebblewick;

/// <summary>Takes the colour out of all images on and below its object, or leaves only their shapes.</summary>
public sealed class GreyAndShadowImageGroup : GreyImageGroup
{
    public Material shadowMaterial = new() { Kind = MaterialKind.Shadow };

    public void ChangeToShadow() => SetMaterial(shadowMaterial);
}
