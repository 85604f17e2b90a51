namespace Pebblewick;

public enum MoveType
{
    MoveToRelativePos,

    /// <summary>To the places that the caller gave.</summary>
    MoveToTarget,

    MoveToShake,
    MoveToPunch,
    MoveToXYZ,
    MoveToXYZTarget,
    MoveToCircle,
}

public enum PosMode
{
    Default,

    /// <summary>Turns back what would leave the screen.</summary>
    AutoScreen,
}

/// <summary>
/// What <see cref="from"/> and <see cref="to"/> mean depends on the kind: the way from where the object stands; for a shake and a punch
/// the power in <see cref="to"/>, the swings a second in x and the randomness or elasticity in y of <see cref="from"/>; for a circle its
/// radius, its angle and its sense (1 or -1) in <see cref="from"/>, and the number of turns in x of <see cref="to"/>.
/// </summary>
public sealed class TweenerData_Pos : TweenerData
{
    /// <summary>Whether it bends towards <see cref="curveMoves"/> on its way.</summary>
    public bool useCurve;

    public PosMode mode;

    /// <summary>The easing upwards where it has one of its own; <see cref="TweenerData.curve"/> is then that to the side.</summary>
    public Curve curve1 = Linear;

    public MoveType posType;
    public Vector3 from, to;
    public Vector3 curveMoves;

    public override bool IsEmpty() => duration == 0 || posType == MoveType.MoveToRelativePos && from == default && to == default;
}
