namespace Pebblewick;

/// <summary>Keeps pictures in one colour, which a clip can change.</summary>
public sealed class RawImageColor : Component
{
    public List<RawImage> rawImage_list = [];
    public List<Image> image_list = [];
    public Color color = Color.White;

    protected override void LateUpdate()
    {
        foreach (RawImage image in rawImage_list)
            image.Color = color;
        foreach (Image image in image_list)
            image.Color = color;
    }
}
