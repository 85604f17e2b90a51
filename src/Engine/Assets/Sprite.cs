namespace Pebblewick.Engine;

/// <summary>
/// A named piece of an atlas. There is one object for each name for the whole run: it can be referenced before its atlas is
/// open and shows up as soon as it is, so nothing has to be bound again after bundles come and go.
/// </summary>
public sealed class Sprite
{
    static readonly Dictionary<string, Sprite> s_all = new(StringComparer.OrdinalIgnoreCase);

    Sprite(string name) => Name = name;

    public string Name { get; }

    /// <summary>False while no open atlas has this sprite.</summary>
    public bool Loaded => Texture != null;

    public Texture? Texture { get; private set; }

    /// <summary>The full size in pixels, with the transparent edge that the atlas leaves out.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>What is really in the atlas, within <see cref="Size"/>, from the bottom left.</summary>
    public Rect Drawn { get; private set; }

    /// <summary>Where the sprite lies in fractions of the texture, from its top left.</summary>
    public Rect Uv { get; private set; }

    /// <summary>Widths of the unstretched edges of a nine-slice: left, bottom, right, top.</summary>
    public Vector4 Border { get; private set; }

    /// <summary>Lets a picture that is seldom looked at be read before it is shown; see <see cref="Texture.IsRare"/>.</summary>
    public void Prepare() => Texture?.Upload();

    /// <summary>Lets its page leave the GPU, with all that is on it, since nobody sees it for a while. Who draws it brings it back.</summary>
    public void Rest() => Texture?.Rest();

    /// <summary>Whether it is seen when it is drawn now.</summary>
    public bool IsReady => Texture is { } texture && (!texture.IsRare || texture.Upload() != 0);

    /// <summary>The sprite of that name, loaded or not.</summary>
    public static Sprite Named(string name)
    {
        lock (s_all)
        {
            if (!s_all.TryGetValue(name, out Sprite? sprite))
                s_all.Add(name, sprite = new(name));
            return sprite;
        }
    }

    /// <summary>The sprite of that name when an open atlas has it.</summary>
    public static Sprite? Find(string name) => Named(name) is { Loaded: true } sprite ? sprite : null;

    /// <summary>A whole texture as a sprite that has no name for others: a picture that was made or fetched while running.</summary>
    public static Sprite Of(Texture texture)
    {
        var sprite = new Sprite(texture.Name);
        Vector2 size = new(texture.Width, texture.Height);
        sprite.Set(texture, size, new(0, 0, size.X, size.Y), new(0, 0, 1, 1), default);
        return sprite;
    }

    /// <summary>Counts up when sprites come or go, for those who keep their sizes.</summary>
    internal static int Changes { get; private set; }

    internal void Set(Texture? texture, Vector2 size, Rect drawn, Rect uv, Vector4 border)
    {
        (Texture, Size, Drawn, Uv, Border) = (texture, size, drawn, uv, border);
        Changes++;
    }

    public override string ToString() => Name;
}
