using System.Runtime.InteropServices;

namespace Pebblewick.Engine;

/// <summary>Quads in a row that share their texture.</summary>
/// <param name="Stencil">One more than the number of the stencil through which they are seen; 0 is none.</param>
public readonly record struct Batch(int Texture, int Stencil, int First, int Count);

/// <summary>A texture whose solid parts let others be seen.</summary>
/// <param name="Uv">From the pixels of the picture to the fractions of the texture.</param>
public readonly record struct Stencil(int Texture, Matrix3x2 Uv);

/// <summary>
/// All quads of a picture in as few batches as possible: a quad joins an earlier batch of its texture when nothing that came since
/// lies under it. So the pictures of a board, and after them all their labels, go to the GPU together.
/// </summary>
public sealed class DrawList
{
    const int Columns = 64;

    Vertex[] m_came = new Vertex[4096], m_vertices = new Vertex[4096];
    ushort[] m_batchOf = new ushort[1024];
    readonly List<Batch> m_batches = [];
    readonly List<Stencil> m_stencils = [];
    int[] m_next = [];
    int m_quads;

    /// <summary>For each square of the picture one more than the number of the last batch that drew there.</summary>
    ushort[] m_covered = [];
    float m_square;

    public int Width { get; private set; }
    public int Height { get; private set; }

    /// <summary>The corners of all quads, four for each in turn.</summary>
    public ReadOnlySpan<Vertex> Vertices => m_vertices.AsSpan(0, m_quads * 4);

    public IReadOnlyList<Batch> Batches => m_batches;
    public IReadOnlyList<Stencil> Stencils => m_stencils;

    internal void Begin(int width, int height)
    {
        (Width, Height) = (width, height);
        m_quads = 0;
        m_batches.Clear();
        m_stencils.Clear();
        m_square = Math.Max(1, width) / (float)Columns;
        int squares = Columns * ((int)(height / m_square) + 1);
        if (m_covered.Length != squares)
            m_covered = new ushort[squares];
        else
            Array.Clear(m_covered);
    }

    /// <summary>Answers the number for <see cref="Add(int, int, ReadOnlySpan{Vertex})"/>.</summary>
    internal int Add(Stencil stencil)
    {
        m_stencils.Add(stencil);
        return m_stencils.Count;
    }

    internal void Add(int texture, int stencil, ReadOnlySpan<Vertex> quad)
    {
        if (m_quads == m_batchOf.Length)
        {
            Array.Resize(ref m_batchOf, m_quads * 2);
            Array.Resize(ref m_came, m_quads * 8);
        }
        quad.CopyTo(m_came.AsSpan(m_quads * 4));
        m_batchOf[m_quads++] = (ushort)Join(texture, stencil, quad);
    }

    int Join(int texture, int stencil, ReadOnlySpan<Vertex> quad)
    {
        Vector2 min = Vector2.Min(Vector2.Min(quad[0].Position, quad[1].Position), Vector2.Min(quad[2].Position, quad[3].Position)) / m_square;
        Vector2 max = Vector2.Max(Vector2.Max(quad[0].Position, quad[1].Position), Vector2.Max(quad[2].Position, quad[3].Position)) / m_square;
        int left = Math.Clamp((int)min.X, 0, Columns - 1), width = Math.Clamp((int)max.X, left, Columns - 1) - left + 1;
        int rows = m_covered.Length / Columns, low = Math.Clamp((int)min.Y, 0, rows - 1), high = Math.Clamp((int)max.Y, low, rows - 1);
        int under = 0;
        for (int y = low; y <= high; y++)
            under = Math.Max(under, Highest(m_covered.AsSpan(y * Columns + left, width)));

        Span<Batch> batches = CollectionsMarshal.AsSpan(m_batches);
        int batch = Math.Max(0, under - 1);
        while (batch < batches.Length && (batches[batch].Texture != texture || batches[batch].Stencil != stencil))
            batch++;
        if (batch == batches.Length)
            m_batches.Add(new(texture, stencil, 0, 1));
        else
            batches[batch] = batches[batch] with { Count = batches[batch].Count + 1 };
        for (int y = low; y <= high; y++)
            m_covered.AsSpan(y * Columns + left, width).Fill((ushort)(batch + 1));
        return batch;
    }

    static int Highest(ReadOnlySpan<ushort> row)
    {
        ushort highest = 0;
        if (row.Length >= Vector<ushort>.Count)
        {
            var best = Vector<ushort>.Zero;
            for (; row.Length >= Vector<ushort>.Count; row = row[Vector<ushort>.Count..])
                best = Vector.Max(best, new Vector<ushort>(row));
            for (int i = 0; i < Vector<ushort>.Count; i++)
                highest = Math.Max(highest, best[i]);
        }
        foreach (ushort one in row)
            highest = Math.Max(highest, one);
        return highest;
    }

    /// <summary>Puts the quads of each batch side by side.</summary>
    internal void End()
    {
        if (m_vertices.Length < m_came.Length)
            m_vertices = new Vertex[m_came.Length];
        if (m_next.Length < m_batches.Count)
            m_next = new int[m_batches.Count * 2];
        int first = 0;
        for (int i = 0; i < m_batches.Count; i++)
        {
            m_next[i] = first;
            m_batches[i] = m_batches[i] with { First = first };
            first += m_batches[i].Count;
        }
        for (int i = 0; i < m_quads; i++)
            m_came.AsSpan(i * 4, 4).CopyTo(m_vertices.AsSpan(m_next[m_batchOf[i]]++ * 4));
    }
}
