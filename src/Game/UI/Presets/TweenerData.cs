namespace Pebblewick;

/// <summary>How often it runs. <see cref="PingPong"/> runs once, too.</summary>
public enum Style { Once, Loop, PingPong }

public enum TweenEffectSorting { None, Front, Back }

/// <summary>One kind of motion in a step of a preset. It belongs to every step that has its <see cref="id"/> as name.</summary>
public abstract class TweenerData
{
    public static readonly Curve Linear = new(new(0, 0, 0, 1), new(1, 1, 1, 0));

    /// <summary>The motion isn't played, though the step still counts its time.</summary>
    public bool hanging;

    public string id = "";

    /// <summary>How much of the way is gone by which share of the time.</summary>
    public Curve curve = Linear;

    public Style type;
    public float duration;

    /// <summary>Seconds until it begins.</summary>
    public float dely;

    /// <summary>Begins with it; none without a name.</summary>
    public TweenerEffectData effect = new();

    /// <summary>Whether nothing would be seen of it.</summary>
    public abstract bool IsEmpty();
}

/// <summary>A pooled effect that goes with a motion.</summary>
public sealed class TweenerEffectData
{
    public string effect = "";
    public float delay;

    /// <summary>Before or behind what moves.</summary>
    public TweenEffectSorting sort;

    /// <summary>Whether it goes along.</summary>
    public bool asChild;

    public Vector3 scale = Vector3.One;
    public Vector3 offset;
}
