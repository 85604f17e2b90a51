using System.Runtime.InteropServices;

namespace Pebblewick.Engine;

/// <summary>
/// Many small sprites with a life of their own. Lengths are in pixels of which a unit has 100, as for sprites in the world: it
/// stands at scale 100 to be seen pixel for pixel.
/// </summary>
public sealed class ParticleSystem : Drawable
{
    struct Particle
    {
        public Vector2 Position, Velocity;
        public float Age, Life, Size, Turn, Spin, Flip;
        public Sprite Sprite;
    }

    const float Radians = MathF.PI / 180;

    readonly List<Particle> m_particles = [];
    Matrix3x2 m_place;
    Vector2 m_min, m_max;
    float m_time, m_owed;
    bool m_placed, m_burst;

    /// <summary>Each particle is one of these.</summary>
    public List<Sprite> Sprites = [];

    /// <summary>Seconds until it begins.</summary>
    public float Delay;

    /// <summary>Seconds in which it gives off particles.</summary>
    public float Duration = 1;

    /// <summary>Begins again after its duration, burst and all.</summary>
    public bool Loop;

    /// <summary>Plays when the object is switched on.</summary>
    public bool AutoPlay = true;

    /// <summary>Particles a second.</summary>
    public float Rate;

    /// <summary>Particles at the very start.</summary>
    public int Burst = 12;

    /// <summary>Smallest and largest value for a new particle: seconds, pixels a second, pixels of the longer side.</summary>
    public Vector2 Life = new(.5f, .9f), Speed = new(200, 500), StartSize = new(30, 60);

    /// <summary>Smallest and largest value for a new particle: degrees at first, and degrees a second.</summary>
    public Vector2 Turn, Spin;

    /// <summary>How often a second they turn over, as paper does in the air.</summary>
    public float Flutter;

    /// <summary>They point to where they fly; <see cref="Turn"/> counts from there.</summary>
    public bool Along;

    /// <summary>Directions in degrees, counter-clockwise from the right: the middle and the whole width.</summary>
    public float Angle = 90, Spread = 360;

    /// <summary>New particles begin anywhere in a circle of this radius.</summary>
    public float Radius;

    /// <summary>New particles begin anywhere in a rectangle of this size.</summary>
    public Vector2 Area;

    /// <summary>Pixels a second, each second.</summary>
    public Vector2 Gravity;

    /// <summary>The part of the speed that is lost in a second.</summary>
    public float Drag;

    /// <summary>Factors over the life of a particle, from 0 to 1.</summary>
    public Curve? SizeOverLife, AlphaOverLife;

    public Color ColorStart = Color.White, ColorEnd = Color.White;

    /// <summary>Particles stay where they were given off when the object moves on.</summary>
    public bool InWorld = true;

    /// <summary>Whether it gives off particles or some are still in the air.</summary>
    [NotCopied] public bool IsPlaying => IsEmitting || m_particles.Count > 0;

    bool IsEmitting { get; set; }

    public override Rect Bounds => Rect.FromMinMax(m_min / SpriteRenderer.PixelsPerUnit, m_max / SpriteRenderer.PixelsPerUnit);

    public override bool Hit(Vector2 point) => false;

    /// <summary>Starts it and all systems below. Those that are still giving off particles go on.</summary>
    public void Play() => Play(Object);

    /// <summary>Stops it and all systems below.</summary>
    /// <param name="clear">Also removes what is still in the air.</param>
    public void Stop(bool clear = false) => Stop(Object, clear);

    protected internal override void OnEnable()
    {
        if (AutoPlay)
            Begin();
    }

    protected internal override void OnDisable() => End(clear: true);

    static void Play(SceneObject item)
    {
        item.Get<ParticleSystem>()?.Begin();
        for (int i = 0; i < item.Transform.Count; i++)
            Play(item.Transform[i].Object);
    }

    static void Stop(SceneObject item, bool clear)
    {
        item.Get<ParticleSystem>()?.End(clear);
        for (int i = 0; i < item.Transform.Count; i++)
            Stop(item.Transform[i].Object, clear);
    }

    void Begin()
    {
        if (IsEmitting || !ActiveAndEnabled)
            return;
        IsEmitting = true;
        m_placed = m_particles.Count > 0;
        (m_time, m_owed, m_burst) = (-Delay, 0, false);
        Host.Current.Particles.Add(this);
    }

    void End(bool clear)
    {
        IsEmitting = false;
        if (clear)
            m_particles.Clear();
    }

    internal void Advance()
    {
        Vector2 way = Follow();
        Move(Time.Delta);
        if (IsEmitting)
            Emit(Time.Delta, way);
        Measure();
    }

    /// <summary>Leaves the particles in the world when the object moves, and answers the way back to where it was.</summary>
    Vector2 Follow()
    {
        Matrix3x2 before = m_place;
        m_place = Matrix3x2.CreateScale(1 / SpriteRenderer.PixelsPerUnit) * Transform.World.Flat();
        bool placed = m_placed;
        m_placed = true;
        if (!placed || !InWorld || before == m_place || !Matrix3x2.Invert(m_place, out Matrix3x2 fromWorld))
            return default;
        Matrix3x2 shift = before * fromWorld;
        foreach (ref Particle particle in CollectionsMarshal.AsSpan(m_particles))
        {
            particle.Position = Vector2.Transform(particle.Position, shift);
            particle.Velocity = Vector2.TransformNormal(particle.Velocity, shift);
        }
        return shift.Translation;
    }

    void Move(float seconds)
    {
        float kept = MathF.Pow(Math.Clamp(1 - Drag, 0, 1), seconds);
        Span<Particle> particles = CollectionsMarshal.AsSpan(m_particles);
        int left = 0;
        foreach (ref Particle particle in particles)
        {
            particle.Age += seconds;
            if (particle.Age >= particle.Life)
                continue;
            particle.Velocity = particle.Velocity * kept + Gravity * seconds;
            particle.Position += particle.Velocity * seconds;
            particle.Turn += particle.Spin * seconds;
            particles[left++] = particle;
        }
        m_particles.RemoveRange(left, particles.Length - left);
    }

    void Emit(float seconds, Vector2 way)
    {
        m_time += seconds;
        if (m_time < 0)
            return;
        if (!m_burst)
        {
            m_burst = true;
            for (int i = 0; i < Burst; i++)
                Add(default);
        }
        for (m_owed += Rate * seconds; m_owed >= 1; m_owed--)
            Add(way * Dice.Range(0f, 1));
        if (m_time < Duration)
            return;
        m_time -= Duration;
        m_burst = false;
        IsEmitting = Loop;
    }

    void Add(Vector2 position)
    {
        if (Sprites.Count == 0)
            return;
        Vector2 inCircle = Direction(Dice.Range(0f, 360)) * Radius * MathF.Sqrt(Dice.Range(0f, 1));
        Vector2 inArea = new Vector2(Dice.Range(-.5f, .5f), Dice.Range(-.5f, .5f)) * Area;
        m_particles.Add(new()
        {
            Sprite = Sprites[Dice.Range(0, Sprites.Count)],
            Position = position + inCircle + inArea,
            Velocity = Direction(Angle + Dice.Range(-.5f, .5f) * Spread) * Any(Speed),
            Life = Any(Life),
            Size = Any(StartSize),
            Turn = Any(Turn),
            Spin = Any(Spin),
            Flip = Dice.Range(0f, 1),
        });
    }

    static float Any(Vector2 range) => Dice.Range(range.X, range.Y);

    static Vector2 Direction(float degrees)
    {
        (float sin, float cos) = MathF.SinCos(degrees * Radians);
        return new(cos, sin);
    }

    void Measure()
    {
        m_min = m_max = default;
        foreach (ref readonly Particle particle in CollectionsMarshal.AsSpan(m_particles))
        {
            var reach = new Vector2(particle.Size);
            m_min = Vector2.Min(m_min, particle.Position - reach);
            m_max = Vector2.Max(m_max, particle.Position + reach);
        }
    }

    protected internal override void Draw(Painter painter)
    {
        painter.Scale(new(1 / SpriteRenderer.PixelsPerUnit));
        foreach (ref readonly Particle particle in CollectionsMarshal.AsSpan(m_particles))
        {
            float life = particle.Age / particle.Life, size = particle.Size * (SizeOverLife?.At(life) ?? 1);
            Color color = Color * Color.Lerp(ColorStart, ColorEnd, life);
            Draw(painter, particle, size, color.WithAlpha(color.A * (AlphaOverLife?.At(life) ?? 1)));
        }
    }

    void Draw(Painter painter, in Particle particle, float size, Color color)
    {
        Sprite sprite = particle.Sprite;
        if (sprite.Texture is not { } texture)
        {
            painter.Sprite(sprite, new(particle.Position.X - size / 2, particle.Position.Y - size / 2, size, size));
            return;
        }
        var scale = new Vector2(size / Math.Max(sprite.Size.X, sprite.Size.Y));
        if (Flutter != 0)
            scale.X *= MathF.Cos(MathF.Tau * (particle.Flip + Flutter * particle.Age));
        float turn = particle.Turn + (Along ? MathF.Atan2(particle.Velocity.Y, particle.Velocity.X) / Radians - 90 : 0);
        Vector2 right = Direction(turn), up = new(-right.Y, right.X), at = particle.Position;
        Vector2 min = (sprite.Drawn.Min - sprite.Size / 2) * scale, max = (sprite.Drawn.Max - sprite.Size / 2) * scale;
        Rect uv = sprite.Uv;
        painter.Quad(texture,
            new(at + right * min.X + up * min.Y, new(uv.X, uv.Top), color),
            new(at + right * max.X + up * min.Y, new(uv.Right, uv.Top), color),
            new(at + right * max.X + up * max.Y, new(uv.Right, uv.Y), color),
            new(at + right * min.X + up * max.Y, new(uv.X, uv.Y), color));
    }
}
