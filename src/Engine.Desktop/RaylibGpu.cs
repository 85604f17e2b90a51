/*
 * Renders lists of textured quads through Raylib's low-level OpenGL layer, so a current GL context
 * must exist before construction and until Dispose. The ints handed out for textures are GL
 * texture names. A target's int is its texture too, and also the key under which m_targets finds
 * its framebuffer, while 0 stands for the window. Draw binds and clears the destination, then
 * DrawBatches uploads the corners and draws them with an index buffer that is filled once in the
 * constructor. Read copies a result back.
 */
using Raylib_cs;

namespace Pebblewick.Engine.Desktop;

/// <summary>Draws whole lists: one upload of all corners, then one call for each batch.</summary>
sealed unsafe class RaylibGpu : IGpu, IDisposable
{
    /// <summary>What 16-bit indices reach. Longer lists go in pieces.</summary>
    const int QuadsInPiece = 65536 / 4;

    /// <summary>So many frames may still wait on the GPU while the next one is written.</summary>
    const int Buffers = 3;

    readonly PictureShader m_plain = new("");
    PictureShader? m_stenciled;   // made when it is first needed
    readonly uint m_array, m_indices;
    readonly uint[] m_buffers = new uint[Buffers];
    /// <summary>
    /// Bytes allocated for the buffer at the same position in m_buffers. Both start at 0, so the
    /// first upload to a slot with any vertices allocates it.
    /// </summary>
    readonly int[] m_sizes = new int[Buffers];
    readonly Dictionary<int, (uint Frame, int Width, int Height)> m_targets = [];
    int m_turn;

    public RaylibGpu()
    {
        m_array = Rlgl.LoadVertexArray();
        // The element buffer binding is recorded in the bound vertex array, so this must come
        // before the index buffer is loaded. Later, binding m_array brings the indices back.
        Rlgl.EnableVertexArray(m_array);
        var indices = new ushort[QuadsInPiece * 6];
        for (int quad = 0, i = 0; quad < QuadsInPiece; quad++)
        {
            // Two triangles share the diagonal from corner 0 to 2. Quad 1 gives 4, 5, 6, 4, 6, 7,
            // and the last quad, 16383, ends at 65535, the largest ushort.
            foreach (int corner in (ReadOnlySpan<int>)[0, 1, 2, 0, 2, 3])
                indices[i++] = (ushort)(quad * 4 + corner);
        }
        fixed (ushort* data = indices)
            m_indices = Rlgl.LoadVertexBufferElement(data, indices.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
    }

    public bool NeedsPixels => true;

    public int CreateTexture(int width, int height, ReadOnlySpan<byte> pixels, bool shrinks)
    {
        // Empty pixels are accepted only for a texture without smaller levels. With them, the data
        // must cover the whole chain.
        if (shrinks || !pixels.IsEmpty)
            Check(shrinks ? Mipmaps.Length(width, height) : width * height * 4, pixels);
        uint texture = OpenGl.CreateTexture(width, height, shrinks ? Mipmaps.Levels(width, height) : 1, pixels);
        SetSmooth(texture, shrinks);
        return (int)texture;
    }

    static void SetSmooth(uint texture, bool shrinks)
    {
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, shrinks ? Rlgl.TEXTURE_FILTER_MIP_LINEAR : Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
    }

    /// <summary>
    /// Native code gets a bare pointer and can't see the span's length, so a short span must be
    /// stopped here. Extra bytes are allowed.
    /// </summary>
    static void Check(int needed, ReadOnlySpan<byte> pixels)
    {
        if (pixels.Length < needed)
            throw new ArgumentException($"The texture needs {needed} bytes, not {pixels.Length}.");
    }

    public void UpdateTexture(int texture, int x, int y, int width, int height, ReadOnlySpan<byte> pixels)
    {
        Check(width * height * 4, pixels);
        fixed (byte* data = pixels)
            Rlgl.UpdateTexture((uint)texture, x, y, width, height, PixelFormat.UncompressedR8G8B8A8, data);
    }

    public void FreeTexture(int texture)
    {
        // A plain texture isn't in m_targets and skips this. A target loses its framebuffer first,
        // then the texture that was attached to it.
        if (m_targets.Remove(texture, out var target))
            Rlgl.UnloadFramebuffer(target.Frame);
        Rlgl.UnloadTexture((uint)texture);
    }

    public int CreateTarget(int width, int height)
    {
        uint texture = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        SetSmooth(texture, shrinks: false);
        uint frame = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(frame, texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        if (!Rlgl.FramebufferComplete(frame))
            throw new InvalidOperationException($"The GPU can't draw into a picture of {width} × {height} pixels.");
        m_targets[(int)texture] = (frame, width, height);
        return (int)texture;
    }

    public void Draw(DrawList list, int target, Color clear)
    {
        if (target == 0)
            Rlgl.DisableFramebuffer();
        else
            Rlgl.EnableFramebuffer(m_targets[target].Frame);
        Rlgl.Viewport(0, 0, list.Width, list.Height);
        uint back = clear.Packed;
        // Red is in the lowest byte of the packed colour and alpha in the highest.
        Rlgl.ClearColor((byte)back, (byte)(back >> 8), (byte)(back >> 16), (byte)(back >> 24));
        Rlgl.ClearScreenBuffers();
        if (list.Batches.Count > 0)
            DrawBatches(list, upsideDown: target != 0);   // so that its first row is on top, as in any texture
        if (target != 0)
            Rlgl.DisableFramebuffer();
    }

    void DrawBatches(DrawList list, bool upsideDown)
    {
        // Turning the picture upside down reverses the winding of the triangles, so culling would
        // drop them in one of the two cases. Without a depth test, later batches cover earlier
        // ones.
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableDepthTest();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        float turn = upsideDown ? -1 : 1;
        // Scale, then offset, from pixels to the range -1 to 1. With a height of 800, y = 800
        // gives 800 × 0.0025 - 1 = 1; upside down it gives -1.
        var view = new Vector4(2f / list.Width, 2f / list.Height * turn, -1, -turn);
        m_plain.Use(view);
        Rlgl.EnableVertexArray(m_array);
        Upload(list.Vertices);
        int piece = 0, stencil = 0;
        for (int i = 0; i < list.Batches.Count; i++)
        {
            Batch batch = list.Batches[i];
            // Stencil numbers count from 1, and 0 means none. The shader changes only when the
            // number does, which relies on m_plain being in use before the loop.
            if (batch.Stencil != stencil)
            {
                stencil = batch.Stencil;
                if (stencil == 0)
                    m_plain.Use(view);
                else
                    (m_stenciled ??= new("#define STENCIL\n")).Use(view, list.Stencils[stencil - 1]);
            }
            Rlgl.EnableTexture((uint)batch.Texture);
            for (int first = batch.First, end = batch.First + batch.Count; first < end;)
            {
                if (first / QuadsInPiece != piece)
                    PointAt(piece = first / QuadsInPiece);
                // First and Count are in quads. A batch with First 16380 and Count 10 draws 4
                // quads at the end of piece 0, then 6 from the start of piece 1.
                int inPiece = first - piece * QuadsInPiece, count = Math.Min(end - first, QuadsInPiece - inPiece);
                Rlgl.DrawVertexArrayElements(inPiece * 6, count * 6, null);
                first += count;
            }
        }
        Rlgl.DisableVertexArray();
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
    }

    void Upload(ReadOnlySpan<Vertex> vertices)
    {
        // Moving on to the next buffer avoids writing into the one that the GPU may still be
        // reading for the previous frame.
        m_turn = (m_turn + 1) % Buffers;
        int size = vertices.Length * sizeof(Vertex);
        fixed (Vertex* data = vertices)
        {
            if (size > m_sizes[m_turn])
            {
                if (m_buffers[m_turn] != 0)
                    Rlgl.UnloadVertexBuffer(m_buffers[m_turn]);
                // Rounding up, such as 5000 bytes to 8192, keeps a slowly growing list from
                // reallocating every time.
                m_sizes[m_turn] = (int)System.Numerics.BitOperations.RoundUpToPowerOf2((uint)size);
                m_buffers[m_turn] = Rlgl.LoadVertexBuffer(null, m_sizes[m_turn], true);
            }
            Rlgl.UpdateVertexBuffer(m_buffers[m_turn], data, size, 0);
        }
        PointAt(0);
    }

    /// <summary>Lets index 0 mean the first corner of a piece.</summary>
    void PointAt(int piece)
    {
        // The indices restart at 0 in each piece, so the attributes' start moves instead. m_array
        // must be bound, as it stores these pointers.
        int start = piece * QuadsInPiece * 4 * sizeof(Vertex);
        Rlgl.EnableVertexBuffer(m_buffers[m_turn]);
        SetAttribute(0, 2, Rlgl.FLOAT, start);
        SetAttribute(1, 2, Rlgl.FLOAT, start + 8);
        SetAttribute(2, 4, Rlgl.UNSIGNED_BYTE, start + 16);
        SetAttribute(3, 4, Rlgl.UNSIGNED_BYTE, start + 20);
    }

    static void SetAttribute(uint index, int count, int type, int offset)
    {
        // Bytes are normalized, so 255 reaches the shader as 1. Floats pass unchanged.
        Rlgl.SetVertexAttribute(index, count, type, type == Rlgl.UNSIGNED_BYTE, sizeof(Vertex), offset);
        Rlgl.EnableVertexAttribute(index);
    }

    public byte[] Read(int target)
    {
        bool window = target == 0;
        (_, int width, int height) = window ? (0, Raylib.GetRenderWidth(), Raylib.GetRenderHeight()) : m_targets[target];
        // Raylib flips the window's rows while reading. A target needs no flip, because it was
        // drawn upside down. Both results are native memory, copied and then freed below.
        void* data = window
            ? Rlgl.ReadScreenPixels(width, height)
            : Rlgl.ReadTexturePixels((uint)target, width, height, PixelFormat.UncompressedR8G8B8A8);
        try
        {
            return new ReadOnlySpan<byte>(data, width * height * 4).ToArray();
        }
        finally
        {
            Raylib.MemFree(data);
        }
    }

    public void Dispose()
    {
        foreach (uint buffer in m_buffers)
            Rlgl.UnloadVertexBuffer(buffer);
        Rlgl.UnloadVertexBuffer(m_indices);
        Rlgl.UnloadVertexArray(m_array);
        m_plain.Dispose();
        m_stenciled?.Dispose();
    }
}
