namespace Pebblewick;

/// <summary>
/// Takes the colour out of all sprites on and below its object, and gives it back. From then on their alpha says how colourful they are.
/// </summary>
public sealed class GreySpriteGroup : Component
{
    static readonly Material s_grey = new() { Kind = MaterialKind.GreyByAlpha };

    public Material greyMaterial = s_grey;
    public Color greyColor = Color.White.WithAlpha(0);

    public void ChangeToGrey() => SetColor(greyColor);
    public void ChangeToWhite() => SetColor(Color.White);

    void SetColor(Color color)
    {
        List<SpriteRenderer> sprites = [];
        Object.All(sprites);
        foreach (SpriteRenderer sprite in sprites)
            (sprite.Material, sprite.Color) = (greyMaterial, color);
    }
}
