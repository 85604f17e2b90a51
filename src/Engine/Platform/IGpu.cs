namespace Pebblewick.Engine;

/// <summary>Textures, off-screen pictures and the drawing of whole lists. The test host draws nothing.</summary>
public interface IGpu
{
    /// <summary>Makes a texture of straight, not premultiplied, RGBA bytes, first row on top; its number is never 0.</summary>
    int CreateTexture(int width, int height, ReadOnlySpan<byte> rgba);

    void UpdateTexture(int texture, int x, int y, int width, int height, ReadOnlySpan<byte> rgba);

    void FreeTexture(int texture);

    /// <summary>An off-screen picture; its number serves as a texture as well.</summary>
    int CreateTarget(int width, int height);

    /// <param name="target">0 is the window.</param>
    /// <param name="clear">Fills the target first; null draws over what is there.</param>
    void Draw(DrawList list, int target, Color? clear);

    /// <summary>The pixels of a target as RGBA bytes, first row on top.</summary>
    byte[] Read(int target);

    void Present();
}
