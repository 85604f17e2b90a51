using SkiaSharp;

namespace Pebblewick.Engine;

/// <summary>Pixels for drawing. They reach the GPU when they are first drawn.</summary>
public sealed class Texture : Asset
{
    /// <summary>So many pixels reach the GPU in a frame, unless more of them are drawn.</summary>
    const int PixelsInFrame = 1 << 19;

    static readonly Queue<Texture> s_waiting = [];

    /// <summary>They leave some processors to those who wait for other work.</summary>
    static readonly ConcurrentExclusiveSchedulerPair s_readers = new(TaskScheduler.Default, Math.Max(1, Environment.ProcessorCount / 2));

    static Texture? s_white;
    static int s_uploaded;

    /// <summary>Reads the pixels of a picture file, once.</summary>
    Lazy<byte[]?>? m_read;

    public required int Width { get; init; }
    public required int Height { get; init; }

    /// <summary>RGBA with premultiplied colours, first row on top. Let go as soon as the GPU has them.</summary>
    public byte[]? Pixels { private get; set; }

    /// <summary>It has smaller copies of itself, so that it looks good far below its size, too.</summary>
    public bool Shrinks { get; private init; }

    /// <summary>The number that <see cref="IGpu"/> gave; 0 before the first drawing.</summary>
    public int Gpu { get; internal set; }

    /// <summary>A white point, for plain colours.</summary>
    public static Texture White => s_white ??= new() { Name = "white", Width = 1, Height = 1, Pixels = [255, 255, 255, 255] };

    /// <summary>An empty picture into which cameras draw; see <see cref="Camera.Target"/>.</summary>
    public static Texture Target(int width, int height) =>
        new() { Name = "target", Width = width, Height = height, Gpu = Host.Current.Platform.Gpu.CreateTarget(width, height) };

    /// <summary>For what is also drawn much smaller than it is, as pictures are and painted letters are not.</summary>
    public static Texture Shrinking(string name, int width, int height, byte[] pixels)
    {
        Array.Resize(ref pixels, Mipmaps.Length(width, height));
        Mipmaps.Fill(pixels, width, height);
        return new() { Name = name, Width = width, Height = height, Pixels = pixels, Shrinks = true };
    }

    /// <summary>A picture file (PNG, WebP, JPEG) as a texture. Its size is known at once; other threads read the pixels, in the order of the calls.</summary>
    public static Texture Decode(string name, ReadOnlySpan<byte> file)
    {
        using var data = SKData.CreateCopy(file);
        SKCodec codec = SKCodec.Create(data) ?? throw new InvalidDataException($"\"{name}\" is not a picture.");
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        if (Host.IsRunning && !Host.Current.Platform.Gpu.NeedsPixels)
        {
            codec.Dispose();
            return new() { Name = name, Width = info.Width, Height = info.Height, Pixels = [], Shrinks = true };
        }
        var pixels = new Lazy<byte[]?>(() => Read(name, codec, info));
        Task.Factory.StartNew(() => pixels.Value, CancellationToken.None, TaskCreationOptions.None, s_readers.ConcurrentScheduler);
        return new() { Name = name, Width = info.Width, Height = info.Height, m_read = pixels, Shrinks = true };
    }

    /// <returns>Null when it can't be read. Nobody could catch an exception of it.</returns>
    static byte[]? Read(string name, SKCodec codec, SKImageInfo info)
    {
        try
        {
            byte[] pixels = new byte[Mipmaps.Length(info.Width, info.Height)];
            unsafe
            {
                fixed (byte* to = pixels)
                {
                    SKCodecResult result = codec.GetPixels(info, (nint)to);
                    if (result != SKCodecResult.Success)
                        throw new InvalidDataException($"The picture is damaged: {result}.");
                }
            }
            Mipmaps.Fill(pixels, info.Width, info.Height);
            return pixels;
        }
        catch (Exception error) when (error is InvalidDataException or OutOfMemoryException)
        {
            Log.Error(name, error);
            return null;
        }
        finally
        {
            codec.Dispose();
        }
    }

    /// <summary>Lets it reach the GPU in one of the next frames, so that none has to wait for all that it is the first to draw.</summary>
    internal void UploadSoon() => s_waiting.Enqueue(this);

    /// <summary>At the end of each frame.</summary>
    internal static void UploadWaiting()
    {
        while (s_uploaded < PixelsInFrame && s_waiting.TryPeek(out Texture? next) && next.m_read is null or { IsValueCreated: true })
            s_waiting.Dequeue().Upload();
        s_uploaded = 0;
    }

    /// <summary>Puts it on the GPU if it isn't there. Who draws pixels that nobody has read yet reads them now.</summary>
    internal int Upload()
    {
        if (Gpu != 0)
            return Gpu;
        if (m_read != null)
            (Pixels, m_read) = (m_read.Value, null);
        if (Pixels == null)
            return 0;
        Gpu = Host.Current.Platform.Gpu.CreateTexture(Width, Height, Pixels, Shrinks);
        Pixels = null;
        s_uploaded += Width * Height;
        return Gpu;
    }

    protected internal override void Unload() => Free();

    /// <summary>For textures that were made while running; those of bundles go with their bundle.</summary>
    public void Free()
    {
        if (Gpu != 0)
            Host.Current.Platform.Gpu.FreeTexture(Gpu);
        Gpu = 0;
        (Pixels, m_read) = (null, null);
    }

    /// <summary>What a camera drew into it, as a PNG file.</summary>
    public byte[] ToPng() => Png(Width, Height, Host.Current.Platform.Gpu.Read(Gpu));

    /// <summary>Premultiplied RGBA bytes, first row on top, as a PNG file.</summary>
    public static byte[] Png(int width, int height, byte[] pixels)
    {
        using SKImage image = SKImage.FromPixelCopy(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul), pixels);
        using SKData png = image.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }
}
