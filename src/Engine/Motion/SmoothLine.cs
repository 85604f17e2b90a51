namespace Pebblewick.Engine;

/// <summary>A line through points without corners, walked at an even speed.</summary>
sealed class SmoothLine
{
    /// <summary>Pieces between two points by which the length is measured.</summary>
    const int Pieces = 10;

    readonly Vector3[] m_points;
    readonly float[] m_lengths;

    public SmoothLine(Vector3[] points)
    {
        m_points = [.. points.Where((point, i) => i == 0 || point != points[i - 1])];
        m_lengths = new float[(m_points.Length - 1) * Pieces + 1];
        for (int i = 1; i < m_lengths.Length; i++)
            m_lengths[i] = m_lengths[i - 1] + Vector3.Distance(Point((i - 1f) / Pieces), Point((float)i / Pieces));
    }

    /// <summary>The place after a share of the length.</summary>
    public Vector3 At(float share)
    {
        if (m_points.Length == 1)
            return m_points[0];
        float length = share * m_lengths[^1];
        int next = 1;
        while (next < m_lengths.Length - 1 && m_lengths[next] < length)
            next++;
        return Point((next - 1 + (length - m_lengths[next - 1]) / (m_lengths[next] - m_lengths[next - 1])) / Pieces);
    }

    /// <param name="at">The number of a point, and how far on it is to the next.</param>
    Vector3 Point(float at)
    {
        int last = m_points.Length - 1, from = Math.Clamp((int)at, 0, last - 1);
        Vector3 a = m_points[from], b = m_points[from + 1];
        Vector3 before = from > 0 ? m_points[from - 1] : a * 2 - b, after = from + 1 < last ? m_points[from + 2] : b * 2 - a;
        float t = at - from;
        return ((3 * (a - b) + after - before) * t * t * t + (2 * before - 5 * a + 4 * b - after) * t * t + (b - before) * t) / 2 + a;
    }
}
