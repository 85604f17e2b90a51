namespace Pebblewick;

public enum ScaleType
{
    /// <summary>By factors of how large it is now, or from nothing to a factor of how large it was at first.</summary>
    ScaleToRelativeValue,

    /// <summary>To what the caller gave.</summary>
    ScaleToTarget,

    ScaleToShake,
    ScaleToPunch,
    ScaleToEdge,
    ScaleToAbsoluteValue,
    ScaleToXYZ,
    ScaleToXYZTarget,
}

/// <summary>A shake and a punch have their values as those of a <see cref="TweenerData_Pos"/>.</summary>
public sealed class TweenerData_Scale : TweenerData
{
    /// <summary>The easing of the height where it has one of its own.</summary>
    public Curve curve1 = Linear;

    public ScaleType scaleType;
    public Vector3 from, to;

    public override bool IsEmpty() => duration == 0 || scaleType == ScaleType.ScaleToRelativeValue && from == default && to == default;
}
