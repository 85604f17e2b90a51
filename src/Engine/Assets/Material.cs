namespace Pebblewick.Engine;

/// <summary>How the colours of a picture reach the screen.</summary>
public enum MaterialKind
{
    Normal,

    /// <summary>Without colour.</summary>
    Grey,

    /// <summary>As colourful as the drawable's own alpha says: grey at 0, untouched at 1. It stays solid meanwhile.</summary>
    GreyByAlpha,

    /// <summary>Only the shape, in the colour of the material.</summary>
    Shadow,

    /// <summary>Mixed towards the colour of the material by its alpha.</summary>
    Tint,

    /// <summary>Adds light.</summary>
    Additive,

    /// <summary>Draws the part of the circle that is left past <see cref="Material.Angle"/>.</summary>
    Sweep,
}

/// <summary>Shared by all that name it; <see cref="Copy"/> makes one of its own.</summary>
public sealed class Material : Asset
{
    public MaterialKind Kind;
    public Color Color = Color.White;

    /// <summary>The angle in degrees, clockwise from the top.</summary>
    public float Angle;

    internal static Material Read(AssetSource source)
    {
        var material = new Material { Name = source.Name };
        SettingLines.Read(source, material.Take);
        return material;
    }

    void Take(string[] words)
    {
        switch (words[0])
        {
            case "kind":
                if (!Enum.TryParse(words[1], ignoreCase: true, out Kind) || !char.IsLetter(words[1][0]))
                    throw new FormatException($"\"{words[1]}\" is not a kind of material: {string.Join(", ", Enum.GetNames<MaterialKind>())}.");
                break;
            case "color":
                Color = Color.Parse(words[1]);
                break;
            case "angle":
                Angle = SettingLines.Number(words[1]);
                break;
            default:
                throw new FormatException($"\"{words[0]}\" is not known here: kind, color, angle.");
        }
    }

    public Material Copy() => (Material)MemberwiseClone();
}
