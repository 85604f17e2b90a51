namespace Pebblewick;

/// <summary>Takes the colour out of all images on and below its object, or leaves only their shapes.</summary>
public sealed class GreyAndShadowImageGroup : GreyImageGroup
{
    static readonly Material s_shadow = new() { Kind = MaterialKind.Shadow, Color = new(.16f, .11f, .2f, .7f) };

    public Material shadowMaterial = s_shadow;

    public void ChangeToShadow() => SetMaterial(shadowMaterial);
}
