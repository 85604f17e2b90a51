namespace Pebblewick.Engine;

/// <summary>The motion of a dragged content along one axis: how it follows the finger, glides on, and comes back from its soft ends.</summary>
struct Glide
{
    const float Friction = 2.2f, Spring = 14, WheelSpeed = 14, Attention = 30, Slowest = 15;

    float m_followed, m_owed;

    /// <summary>Units a second.</summary>
    public float Speed { get; private set; }

    public readonly bool Moving => Speed != 0 || m_owed != 0;

    /// <summary>How far the content goes with a finger; the farther it stands beyond an end already, the less.</summary>
    public float Follow(float by, float beyond, float view)
    {
        float soft = 1 - Math.Min(1, Math.Abs(beyond) / Math.Max(1, view * .4f));
        by *= soft * soft;
        m_followed += by;
        return by;
    }

    /// <summary>Learns the speed of the finger, frame by frame.</summary>
    public void Track(float seconds)
    {
        Speed += (m_followed / seconds - Speed) * (1 - MathF.Exp(-Attention * seconds));
        m_followed = 0;
    }

    /// <summary>Adds a way that it goes by itself, a little each frame.</summary>
    public void Push(float way)
    {
        Speed = 0;
        m_owed += way;
    }

    public void Stop() => (Speed, m_owed, m_followed) = (0, 0, 0);

    /// <summary>The way that the content goes in a frame without a finger.</summary>
    public float Step(float seconds, float beyond)
    {
        if (beyond != 0)
            return SpringBack(seconds, beyond);
        if (m_owed != 0)
        {
            float part = Math.Abs(m_owed) < 1 ? m_owed : m_owed * (1 - MathF.Exp(-WheelSpeed * seconds));
            m_owed -= part;
            return part;
        }
        float slower = Speed * MathF.Exp(-Friction * seconds);
        float way = (Speed - slower) / Friction;
        Speed = Math.Abs(slower) < Slowest ? 0 : slower;
        return way;
    }

    float SpringBack(float seconds, float beyond)
    {
        m_owed = 0;
        float pull = Speed + Spring * beyond, fade = MathF.Exp(-Spring * seconds);
        float left = (beyond + pull * seconds) * fade;
        Speed = (Speed - Spring * pull * seconds) * fade;
        if (Math.Abs(left) >= .5f || Math.Abs(Speed) >= Slowest)
            return left - beyond;
        Speed = 0;
        return -beyond;
    }
}
