namespace Pebblewick;

/// <summary>Takes the colour out of all images on and below its object, and gives it back.</summary>
public class GreyImageGroup : Component
{
    static readonly Material s_grey = new() { Kind = MaterialKind.Grey };

    public Material greyMaterial = s_grey;

    public void ChangeToGrey() => SetMaterial(greyMaterial);
    public void ChangeToWhite() => SetMaterial(null);

    protected void SetMaterial(Material? material)
    {
        List<Image> images = [];
        Object.All(images);
        foreach (Image image in images)
            image.Material = material;
    }
}
