/*
 * Describes a change of colour, empty if it lasts no time or goes from white to white.
 */
namespace Pebblewick;

public sealed class TweenerData_Color : TweenerData
{
    public Color from = Color.White, to = Color.White;

    /// <summary>Colours the material instead.</summary>
    public bool hdr;

    public override bool IsEmpty() => duration == 0 || from == Color.White && to == Color.White;
}
