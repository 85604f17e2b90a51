namespace Pebblewick;

public enum RotateType
{
    RotateToRelativeValue,

    /// <summary>To what the caller gave, through every degree.</summary>
    RotateToTarget,

    RotateToShake,
    RotateToPunch,
    RotateToAbsoluteValue,

    /// <summary>To what the caller gave, the short way round.</summary>
    RotateToTargetNear,

    /// <summary>With its top towards the place that the caller gave.</summary>
    RotateToTargetPosition,
}

/// <summary>In degrees. A shake and a punch have their values as those of a <see cref="TweenerData_Pos"/>.</summary>
public sealed class TweenerData_Rotation : TweenerData
{
    public RotateType rotateType;
    public Vector3 from, to;

    public override bool IsEmpty() => duration == 0 || rotateType == RotateType.RotateToRelativeValue && from == default && to == default;
}
