/*
 * Adds echo to a finished Mix. Add runs each sample through Next, which reads the oldest value of
 * every delay line, dulls and weakens it, and writes it back mixed with the others and the new
 * sound. Even lines take and give the left side, odd ones the right, and the mixing carries sound
 * across.
 */
namespace Pebblewick.ContentBuilder.Sounds;

/// <summary>The echo of a small hall: eight delays that feed each other, so that it thickens without ringing.</summary>
sealed class Room
{
    const int Lines = 8;

    static readonly float[] s_seconds = [.0297f, .0371f, .0411f, .0437f, .0503f, .0571f, .0617f, .0683f];

    readonly float[][] m_lines = new float[Lines][];
    readonly int[] m_at = new int[Lines];
    readonly float[] m_dull = new float[Lines];
    readonly float[] m_feedback = new float[Lines];

    Room(int rate, float seconds)
    {
        for (int i = 0; i < Lines; i++)
        {
            m_lines[i] = new float[(int)(s_seconds[i] * rate)];
            // Longer lines lose more in each pass, so all fall to a thousandth after the same
            // seconds. The first keeps .892 at 1.8 seconds.
            m_feedback[i] = MathF.Pow(.001f, s_seconds[i] / seconds);
        }
    }

    /// <summary>Adds the echo. A loop is heard twice, so that its beginning has the echo of its end.</summary>
    public static void Add(Mix mix, float amount, float seconds)
    {
        if (amount <= 0)
            return;
        var room = new Room(mix.Rate, seconds);
        var left = new float[mix.Length];
        var right = new float[mix.Length];
        // The first round of a loop only fills the lines; its results are overwritten by the
        // second.
        for (int round = mix.Loop ? 0 : 1; round < 2; round++)
        {
            for (int i = 0; i < mix.Length; i++)
                (left[i], right[i]) = room.Next(mix.Left[i], mix.Right[i]);
        }
        for (int i = 0; i < mix.Length; i++)
        {
            mix.Left[i] += left[i] * amount;
            mix.Right[i] += right[i] * amount;
        }
    }

    (float Left, float Right) Next(float left, float right)
    {
        Span<float> heard = stackalloc float[Lines];
        float sum = 0;
        for (int i = 0; i < Lines; i++)
        {
            m_dull[i] += (m_lines[i][m_at[i]] - m_dull[i]) * .45f;
            heard[i] = m_dull[i] * m_feedback[i];
            sum += heard[i];
        }
        // This mixing neither adds nor loses energy: a lone 1 becomes .75 in its own line and -.25
        // in the other seven, whose squares again make 1.
        sum *= 2f / Lines;
        (float Left, float Right) result = default;
        for (int i = 0; i < Lines; i++)
        {
            bool isLeft = i % 2 == 0;
            m_lines[i][m_at[i]] = (isLeft ? left : right) + heard[i] - sum;
            m_at[i] = (m_at[i] + 1) % m_lines[i].Length;
            if (isLeft)
                result.Left += heard[i];
            else
                result.Right += heard[i];
        }
        return result;
    }
}
