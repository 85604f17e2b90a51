namespace Pebblewick.Engine;

/// <summary>
/// Textures, off-screen pictures and the drawing of whole lists. The test host draws nothing. All pixels are RGBA bytes with
/// premultiplied colours, first row on top: what painting makes, and what keeps edges clean when a picture shrinks.
/// </summary>
public interface IGpu
{
    /// <summary>False where nobody looks at pictures, so that they need not be decoded.</summary>
    bool NeedsPixels { get; }

    /// <summary>Makes a texture and answers its number, never 0.</summary>
    /// <param name="pixels">None for a texture that is written piece by piece; what it holds before is left open.</param>
    /// <param name="shrinks">Behind the pixels lie smaller copies; see <see cref="Mipmaps"/>. Not for textures that change.</param>
    int CreateTexture(int width, int height, ReadOnlySpan<byte> pixels, bool shrinks);

    void UpdateTexture(int texture, int x, int y, int width, int height, ReadOnlySpan<byte> pixels);

    void FreeTexture(int texture);

    /// <summary>An off-screen picture; its number serves as a texture as well.</summary>
    int CreateTarget(int width, int height);

    /// <param name="target">0 is the window.</param>
    /// <param name="clear">Fills the target first.</param>
    void Draw(DrawList list, int target, Color clear);

    /// <summary>The pixels of a target.</summary>
    byte[] Read(int target);
}
