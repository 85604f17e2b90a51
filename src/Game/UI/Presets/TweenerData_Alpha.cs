/*
 * Describes a fade, empty if it lasts no time or stays at 0.
 */
namespace Pebblewick;

public sealed class TweenerData_Alpha : TweenerData
{
    public float from, to;

    public override bool IsEmpty() => duration == 0 || from == 0 && to == 0;
}
