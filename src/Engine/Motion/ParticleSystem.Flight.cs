/*
 * Keeps the particles of one system alive: it moves, creates, measures and draws them. Begin and
 * End only set the state; in each frame Advance takes the old particles along with Follow, ages
 * them with Fly, adds new ones with GiveOff and renews the bounds with Measure, and Draw shows
 * what is there. The living particles fill the first m_count places of m_particles, and their
 * places and speeds are in the object's own space.
 */
namespace Pebblewick.Engine;

public sealed partial class ParticleSystem : IFlight
{
    /// <summary>
    /// At this number Add drops new particles without a word.
    /// </summary>
    const int Most = 1000;

    struct Particle
    {
        public Vector2 Place, Speed;
        /// <summary>
        /// Angle and Spin count in degrees, Turn and Flutter in whole turns.
        /// </summary>
        public float Age, Life, Size, Angle, Spin, Turn, Flutter;
        public Sprite Sprite;
    }

    /// <summary>The dice of particles, apart from those of the rules, which get the same numbers whether effects are seen or not.</summary>
    static readonly Random s_dice = new(7);

    Particle[] m_particles = [];
    int m_count;
    /// <summary>
    /// m_time starts at minus the delay, so below 0 the system still waits. m_due carries the
    /// fraction of a particle that the rate has earned but not yet given off.
    /// </summary>
    float m_time, m_due;
    bool m_givesOff, m_fresh, m_burst;
    Matrix3x2 m_place;
    Rect m_bounds;

    public override Rect Bounds => m_bounds;

    /// <summary>Fingers go through.</summary>
    public override bool Hit(Vector2 point) => false;

    void Begin()
    {
        // Particles still in the air from an earlier start stay; only the giving off begins anew.
        if (!ActiveAndEnabled)
            return;
        (m_givesOff, m_fresh, m_burst, m_time, m_due) = (true, true, false, -Delay, 0);
    }

    void End(bool clear)
    {
        // Without clear, the particles in the air live out their time, and IsPlaying stays true
        // until then.
        m_givesOff = false;
        if (clear)
            m_count = 0;
    }

    void IFlight.Advance(float seconds)
    {
        if (!IsPlaying)
            return;
        // Follow comes first, as new particles are already placed in the object's present space
        // and must not be shifted again.
        Vector2 came = Follow();
        Fly(seconds);
        if (m_givesOff)
            GiveOff(seconds, m_fresh ? default : came);   // it may have been put in its place only now
        m_fresh = false;
        Measure();
    }

    /// <summary>Keeps the particles at their places in the world when the object has moved, and answers from where it came.</summary>
    Vector2 Follow()
    {
        Matrix3x2 before = m_place;
        // Kept up to date even when InWorld is off, so that turning it on later brings no jump.
        m_place = Transform.World.Flat();
        if (!InWorld || m_place == before || !Matrix3x2.Invert(m_place, out Matrix3x2 back))
            return default;
        // From the old space to the world and into the new space. When the object went 5 to the
        // right, a particle at 0 goes to -5, which is also where the object came from.
        Matrix3x2 way = before * back;
        for (int i = 0; i < m_count; i++)
        {
            ref Particle particle = ref m_particles[i];
            particle.Place = Vector2.Transform(particle.Place, way);
            // A speed is a direction, so it turns and scales but is not shifted.
            particle.Speed = Vector2.TransformNormal(particle.Speed, way);
        }
        return way.Translation;
    }

    void Fly(float seconds)
    {
        // A power of the time makes the loss independent of the frame rate: a Drag of .25 keeps
        // .75 after one second, however many frames that took.
        float kept = MathF.Pow(Math.Clamp(1 - Drag, 0, 1), seconds);
        int left = 0;
        for (int i = 0; i < m_count; i++)
        {
            // The dead are skipped and the living move up into their places, in the same order.
            // The target index never passes the one being read.
            if (m_particles[i].Age + seconds >= m_particles[i].Life)
                continue;
            ref Particle particle = ref m_particles[left];
            particle = m_particles[i];
            left++;
            particle.Age += seconds;
            particle.Speed = particle.Speed * kept + Gravity * seconds;
            particle.Place += particle.Speed * seconds;
            particle.Angle += particle.Spin * seconds;
            particle.Turn += particle.Flutter * seconds;
        }
        m_count = left;
    }

    void GiveOff(float seconds, Vector2 came)
    {
        m_time += seconds;
        if (m_time < 0)
            return;
        if (!m_burst)
        {
            m_burst = true;
            // Each particle gets its own slice of the spread with some chance inside it: of 4, the
            // first takes 0 to .25.
            for (int i = 0; i < Burst; i++)
                Add(default, 0, (i + s_dice.NextSingle()) / Burst);
        }
        // In the frame in which the delay ends, only the time after its end counts: from -.01 to
        // .02 that is .02, not .03.
        float since = Math.Min(seconds, m_time);
        m_due += Rate * since;
        // With 1.5 due, one particle goes now and .5 waits for the next frame.
        int count = (int)m_due;
        m_due -= count;
        for (int i = 1; i <= count; i++)
        {
            // Spread over the way of the object, so that a fast one leaves no gaps.
            float ago = 1 - (float)i / count;
            Add(came * ago, since * ago, s_dice.NextSingle());
        }
        // A lone burst without rate or loop ends at once instead of waiting for Duration.
        if (m_time < Duration && (Rate > 0 || Loop))
            return;
        m_givesOff = Loop;
        m_burst = false;
        // A loop carries over the time beyond Duration. Taking off at least the frame's time keeps
        // m_time from piling up when Duration is shorter than a frame.
        m_time -= Math.Max(Duration, seconds);
    }

    /// <param name="part">Where in the spread it flies. A burst goes evenly to all sides.</param>
    void Add(Vector2 from, float age, float part)
    {
        if (Sprites.Count == 0 || m_count == Most)
            return;
        if (m_count == m_particles.Length)
            Array.Resize(ref m_particles, Math.Max(16, m_count * 2));
        Vector2 place = from + Area * new Vector2(s_dice.NextSingle() - .5f, s_dice.NextSingle() - .5f);
        // The root spreads them evenly over the circle, since half the radius holds only a quarter
        // of the surface.
        if (Radius > 0)
            place += Way(s_dice.NextSingle() * 360) * Radius * MathF.Sqrt(s_dice.NextSingle());
        // The least Life keeps Draw from dividing by zero.
        m_particles[m_count++] = new()
        {
            Place = place,
            Speed = Way(Angle + Spread * (part - .5f)) * Between(Speed),
            Age = age,
            Life = Math.Max(.001f, Between(Life)),
            Size = Between(StartSize),
            Angle = Between(StartAngle),
            Spin = Between(Spin),
            Flutter = Between(Flutter),
            Turn = s_dice.NextSingle(),
            Sprite = Sprites[s_dice.Next(Sprites.Count)],
        };
    }

    static float Between(Vector2 range) => range.X + (range.Y - range.X) * s_dice.NextSingle();

    static Vector2 Way(float degrees)
    {
        (float sin, float cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return new(cos, sin);
    }

    void Measure()
    {
        // Inside out, so that the first particle sets both corners; with no particle the result is
        // not used.
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        for (int i = 0; i < m_count; i++)
        {
            ref Particle particle = ref m_particles[i];
            Vector2 reach = new Vector2(particle.Size * 1.5f) + Vector2.Abs(particle.Speed) * Stretch;   // room for any turn, and to grow
            (min, max) = (Vector2.Min(min, particle.Place - reach), Vector2.Max(max, particle.Place + reach));
        }
        m_bounds = m_count > 0 ? Rect.FromMinMax(min, max) : default;
    }

    protected internal override void Draw(Painter painter)
    {
        for (int i = 0; i < m_count; i++)
        {
            ref Particle particle = ref m_particles[i];
            if (particle.Sprite.Texture is not { } texture)
                continue;
            float life = particle.Age / particle.Life;
            Color color = Color.Lerp(ColorStart, ColorEnd, life) * Color;
            if (AlphaOverLife != null)
                color = color.WithAlpha(color.A * AlphaOverLife.At(life));
            float size = particle.Size * (SizeOverLife?.At(life) ?? 1);
            if (size <= 0 || color.A <= 0)
                continue;
            Draw(painter, texture, particle, size, color);
        }
    }

    void Draw(Painter painter, Texture texture, in Particle particle, float size, Color color)
    {
        Sprite sprite = particle.Sprite;
        // The longer side gets the size, and the sprite keeps its proportions.
        float scale = size / Math.Max(sprite.Size.X, sprite.Size.Y);
        Vector2 right = Way(particle.Angle) * scale, tail = particle.Speed * Stretch;
        // With a tail the flight gives the direction and Angle is ignored: flying straight up,
        // right is (1, 0) and up is (0, 1).
        if (tail != default)
            right = new Vector2(tail.Y, -tail.X) / tail.Length() * scale;
        Vector2 up = new(-right.Y, right.X);
        if (particle.Flutter != 0)
            up *= MathF.Cos(particle.Turn * 2 * MathF.PI);
        // Measured from the middle of the whole sprite, so that this middle lies on Place.
        Vector2 min = sprite.Drawn.Min - sprite.Size / 2, max = sprite.Drawn.Max - sprite.Size / 2;
        Rect uv = sprite.Uv;
        // Only the two lower corners are moved back by the tail, which stretches the picture.
        painter.Quad(texture,
            new(particle.Place + right * min.X + up * min.Y - tail, new(uv.X, uv.Top), color),
            new(particle.Place + right * max.X + up * min.Y - tail, new(uv.Right, uv.Top), color),
            new(particle.Place + right * max.X + up * max.Y, new(uv.Right, uv.Y), color),
            new(particle.Place + right * min.X + up * max.Y, new(uv.X, uv.Y), color));
    }
}
