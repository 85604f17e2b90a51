using System.Runtime.InteropServices;

namespace Pebblewick.Engine;

/// <summary>Pixels on their way from a file to the GPU. They go back to the system at once, and not when the next collection comes.</summary>
sealed unsafe class PixelMemory(int length) : IDisposable
{
    void* m_bytes = NativeMemory.Alloc((nuint)length);

    ~PixelMemory() => Free();

    public Span<byte> Span => m_bytes != null ? new(m_bytes, length) : throw new ObjectDisposedException(nameof(PixelMemory));

    public void Dispose()
    {
        Free();
        GC.SuppressFinalize(this);
    }

    void Free()
    {
        NativeMemory.Free(m_bytes);
        m_bytes = null;
    }
}
