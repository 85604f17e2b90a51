namespace Pebblewick.Engine;

/// <summary>
/// Many small sprites with a life of their own: a burst of stars, a glow, falling confetti. All lengths are in the units of its
/// object, so an effect grows with the scale of what it hangs on.
/// </summary>
public sealed partial class ParticleSystem : Drawable
{
    /// <summary>The pictures of which each particle has one.</summary>
    public List<Sprite> Sprites = [];

    /// <summary>Seconds until it begins.</summary>
    public float Delay;

    /// <summary>Seconds in which it gives off particles.</summary>
    public float Duration = 1;

    public bool Loop;
    public bool AutoPlay = true;

    /// <summary>Particles a second.</summary>
    public float Rate;

    /// <summary>Particles at the very start.</summary>
    public int Burst = 12;

    /// <summary>Smallest and largest value for a new particle.</summary>
    public Vector2 Life = new(.5f, .9f), Speed = new(200, 500), StartSize = new(30, 60);

    /// <summary>Smallest and largest value, in degrees: how a new particle stands, and how far it turns in a second.</summary>
    public Vector2 StartAngle, Spin;

    /// <summary>Smallest and largest value: how often in a second it turns over, like falling paper.</summary>
    public Vector2 Flutter;

    /// <summary>Particles point to where they fly, and their lower end trails behind by the way of this many seconds: sparks with a tail.</summary>
    public float Stretch;

    /// <summary>Directions in degrees, counter-clockwise from the right: the middle and the whole width.</summary>
    public float Angle = 90, Spread = 360;

    /// <summary>New particles begin anywhere in a circle of this radius.</summary>
    public float Radius;

    /// <summary>New particles begin anywhere in a rectangle of this size.</summary>
    public Vector2 Area;

    /// <summary>Units a second, each second.</summary>
    public Vector2 Gravity;

    /// <summary>The part of the speed that is lost in a second.</summary>
    public float Drag;

    /// <summary>Factors over the life of a particle.</summary>
    public Curve? SizeOverLife, AlphaOverLife;

    public Color ColorStart = Color.White, ColorEnd = Color.White;

    /// <summary>Particles stay where they were given off when the object moves on.</summary>
    public bool InWorld = true;

    /// <summary>True until the last particle is gone.</summary>
    public bool IsPlaying => m_givesOff || m_count > 0;

    /// <summary>Seconds from the start until the last particle is gone, if it doesn't loop.</summary>
    public float Length => Delay + (Rate > 0 ? Duration : 0) + Life.Y;

    /// <summary>Starts it and all systems below.</summary>
    public void Play() => Each(static system => system.Begin());

    /// <summary>Ends it and all systems below.</summary>
    /// <param name="clear">Also removes what is still in the air.</param>
    public void Stop(bool clear = false) => Each(clear ? static system => system.End(clear: true) : static system => system.End(clear: false));

    void Each(Action<ParticleSystem> act)
    {
        List<ParticleSystem> systems = [];
        Object.All(systems);
        foreach (ParticleSystem system in systems)
            act(system);
    }

    protected internal override void OnEnable()
    {
        Host.Current.Particles.Add(this);
        if (AutoPlay)
            Begin();
    }

    protected internal override void OnDisable()
    {
        Host.Current.Particles.Remove(this);
        End(clear: true);
    }
}
