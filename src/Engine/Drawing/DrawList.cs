namespace Pebblewick.Engine;

/// <summary>Quads in a row that share their texture.</summary>
public readonly record struct Batch(int Texture, int First, int Count);

/// <summary>All quads of a picture in drawing order, in as few batches as textures allow.</summary>
public sealed class DrawList
{
    Vertex[] m_vertices = new Vertex[4096];
    readonly List<Batch> m_batches = [];
    int m_quads, m_texture, m_first;

    public int Width { get; private set; }
    public int Height { get; private set; }

    /// <summary>Four for each quad, in turn.</summary>
    public ReadOnlySpan<Vertex> Vertices => m_vertices.AsSpan(0, m_quads * 4);

    public IReadOnlyList<Batch> Batches => m_batches;

    internal void Begin(int width, int height)
    {
        (Width, Height) = (width, height);
        (m_quads, m_texture, m_first) = (0, 0, 0);
        m_batches.Clear();
    }

    /// <summary>Room for the corners of the next quad.</summary>
    internal Span<Vertex> Add(int texture)
    {
        if (texture != m_texture)
        {
            Close();
            m_texture = texture;
        }
        if (m_quads * 4 == m_vertices.Length)
            Array.Resize(ref m_vertices, m_vertices.Length * 2);
        return m_vertices.AsSpan(m_quads++ * 4, 4);
    }

    internal void End() => Close();

    void Close()
    {
        if (m_quads > m_first)
            m_batches.Add(new(m_texture, m_first, m_quads - m_first));
        m_first = m_quads;
    }
}
