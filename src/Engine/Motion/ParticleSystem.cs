namespace Pebblewick.Engine;

/// <summary>Many small sprites with a life of their own.</summary>
public sealed class ParticleSystem : Drawable
{
    public List<Sprite> Sprites = [];

    /// <summary>Seconds in which it gives off particles.</summary>
    public float Duration = 1;

    public bool Loop;
    public bool AutoPlay = true;

    /// <summary>Particles a second.</summary>
    public float Rate;

    /// <summary>Particles at the very start.</summary>
    public int Burst = 12;

    /// <summary>Smallest and largest value for a new particle.</summary>
    public Vector2 Life = new(.5f, .9f), Speed = new(200, 500), StartSize = new(30, 60), Spin;

    /// <summary>Directions in degrees, counter-clockwise from the right: the middle and the whole width.</summary>
    public float Angle = 90, Spread = 360;

    /// <summary>New particles begin anywhere in a circle of this radius.</summary>
    public float Radius;

    /// <summary>Units a second, each second.</summary>
    public Vector2 Gravity;

    /// <summary>The part of the speed that is lost in a second.</summary>
    public float Drag;

    /// <summary>Factors over the life of a particle.</summary>
    public Curve? SizeOverLife, AlphaOverLife;

    public Color ColorStart = Color.White, ColorEnd = Color.White;

    /// <summary>Particles stay where they were given off when the object moves on.</summary>
    public bool InWorld = true;

    [NotCopied] public bool IsPlaying => throw new NotImplementedException();

    public override Rect Bounds => throw new NotImplementedException();

    /// <summary>Starts it and all systems below.</summary>
    public void Play() => throw new NotImplementedException();

    /// <param name="clear">Also removes what is still in the air.</param>
    public void Stop(bool clear = false) => throw new NotImplementedException();

    protected internal override void Draw(Painter painter) => throw new NotImplementedException();
}

sealed class ParticleRunner
{
    internal void Update() { }
}
