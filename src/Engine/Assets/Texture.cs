using SkiaSharp;

namespace Pebblewick.Engine;

/// <summary>Pixels for drawing. They reach the GPU when they are first drawn.</summary>
public sealed class Texture : Asset
{
    /// <summary>So many pixels reach the GPU in a frame, unless more of them are drawn.</summary>
    const int PixelsInFrame = 1 << 19;

    /// <summary>So many pixels may be read ahead of the GPU: 64 MB with their smaller copies. Slow frames take a page each.</summary>
    const int PixelsAhead = 12 << 20;

    /// <summary>Seconds without being drawn after which a rare picture leaves the GPU, and when there are many of them.</summary>
    const float RestsAfter = 30, RestsSoonAfter = .5f;

    /// <summary>With more pixels in them, the rare ones are many: 43 MB with their smaller copies.</summary>
    const int ManyPixels = 8 << 20;

    static readonly Queue<Texture> s_waiting = [];

    /// <summary>The rare ones that are on the GPU or on their way to it.</summary>
    static readonly List<Texture> s_rare = [];

    /// <summary>The threads that read pictures. They leave some processors to those who wait for other work.</summary>
    static readonly ConcurrentExclusiveSchedulerPair s_readers = new(TaskScheduler.Default, Math.Max(1, Environment.ProcessorCount / 2));

    static Texture? s_white;
    static int s_uploaded;

    /// <summary>Gives the picture file of which it is made; null for one that was made while running.</summary>
    Func<SKData?>? m_file;

    /// <summary>Reads the pixels of the file, once.</summary>
    Lazy<PixelMemory?>? m_read;

    float m_drawn;

    public required int Width { get; init; }
    public required int Height { get; init; }

    /// <summary>RGBA with premultiplied colours, first row on top. Let go as soon as the GPU has them.</summary>
    public byte[]? Pixels { private get; set; }

    /// <summary>
    /// The texture's file is read when it is first drawn, and it leaves the GPU when nobody has looked at it for a while. It comes some
    /// frames late instead of holding up the game.
    /// </summary>
    internal bool IsRare { get; set; }

    /// <summary>The texture has smaller copies of itself, so that it looks good far below its size, too.</summary>
    public bool Shrinks { get; private init; }

    /// <summary>The number that <see cref="IGpu"/> gave; 0 before the first drawing.</summary>
    public int Gpu { get; internal set; }

    /// <summary>A white point, for plain colours.</summary>
    public static Texture White => s_white ??= new() { Name = "white", Width = 1, Height = 1, Pixels = [255, 255, 255, 255] };

    /// <summary>An empty picture into which cameras draw; see <see cref="Camera.Target"/>.</summary>
    public static Texture Target(int width, int height) =>
        new() { Name = "target", Width = width, Height = height, Gpu = Host.Current.Platform.Gpu.CreateTarget(width, height) };

    /// <summary>
    /// Makes a texture with smaller copies of itself, for what is also drawn much smaller than it is, as pictures are and painted letters are
    /// not.
    /// </summary>
    public static Texture Shrinking(string name, int width, int height, byte[] pixels)
    {
        Array.Resize(ref pixels, Mipmaps.Length(width, height));
        Mipmaps.Fill(pixels, width, height);
        return new() { Name = name, Width = width, Height = height, Pixels = pixels, Shrinks = true };
    }

    /// <summary>A picture file (PNG, WebP, JPEG) as a texture. Its size is known at once; other threads read the pixels, in the order in which they are wanted.</summary>
    public static Texture Decode(string name, ReadOnlyMemory<byte> file) => Decode(name, () => SKData.CreateCopy(file.Span));

    /// <param name="file">Opens it, each time that its pixels are wanted; null when there is none.</param>
    /// <param name="head">Opens only its beginning, which tells the size of most pictures.</param>
    internal static Texture Decode(string name, Func<SKData?> file, Func<SKData?>? head = null)
    {
        SKImageInfo info = Look(head) ?? Look(file) ?? throw new InvalidDataException($"\"{name}\" is not a picture.");
        bool needsPixels = !Host.IsRunning || Host.Current.Platform.Gpu.NeedsPixels;
        return new() { Name = name, Width = info.Width, Height = info.Height, m_file = needsPixels ? file : null, Pixels = needsPixels ? null : [], Shrinks = true };
    }

    static SKImageInfo? Look(Func<SKData?>? file)
    {
        using SKData? data = file?.Invoke();
        using SKCodec? codec = data == null ? null : SKCodec.Create(data);
        return codec?.Info;
    }

    Lazy<PixelMemory?> StartReading()
    {
        if (m_read != null)
            return m_read;
        Func<SKData?> file = m_file!;
        var pixels = m_read = new(() => Read(Name, file));
        Task.Factory.StartNew(() => pixels.Value, CancellationToken.None, TaskCreationOptions.None, s_readers.ConcurrentScheduler);
        return pixels;
    }

    /// <returns>Null when it can't be read. Nobody could catch an exception of it.</returns>
    static PixelMemory? Read(string name, Func<SKData?> file)
    {
        PixelMemory? pixels = null;
        try
        {
            using SKData? data = file();
            using SKCodec codec = (data == null ? null : SKCodec.Create(data)) ?? throw new InvalidDataException("It is not a picture any more.");
            var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
            pixels = new(Mipmaps.Length(info.Width, info.Height));
            unsafe
            {
                fixed (byte* to = pixels.Span)
                {
                    SKCodecResult result = codec.GetPixels(info, (nint)to);
                    if (result != SKCodecResult.Success)
                        throw new InvalidDataException($"The picture is damaged: {result}.");
                }
            }
            Mipmaps.Fill(pixels.Span, info.Width, info.Height);
            return pixels;
        }
        catch (Exception error) when (error is InvalidDataException or OutOfMemoryException)
        {
            pixels?.Dispose();
            Log.Error(name, error);
            return null;
        }
    }

    /// <summary>Lets it reach the GPU in one of the next frames, so that none has to wait for all that it is the first to draw.</summary>
    internal void UploadSoon()
    {
        if (IsRare)
            return;
        s_waiting.Enqueue(this);
        ReadAhead();
    }

    static void ReadAhead()
    {
        int pixels = 0;
        foreach (Texture next in s_waiting)
        {
            if (next.Gpu != 0 || next.m_file == null)
                continue;
            if (pixels > 0 && pixels + next.Width * next.Height > PixelsAhead)
                return;
            pixels += next.Width * next.Height;
            next.StartReading();
        }
    }

    /// <summary>Whether it can reach the GPU now: it is there already, or nobody has to read it any more.</summary>
    bool IsReadyForGpu => Gpu != 0 || m_file == null || m_read is { IsValueCreated: true };

    /// <summary>Brings textures that wait for it to the GPU, at the end of each frame.</summary>
    internal static void UploadWaiting()
    {
        while (s_uploaded < PixelsInFrame && s_waiting.TryPeek(out Texture? next) && next.IsReadyForGpu)
            s_waiting.Dequeue().Upload();
        s_uploaded = 0;
        ReadAhead();
        if (s_rare.Count > 0)
            LetRareGo();
    }

    /// <summary>Takes the one from the GPU that nobody has looked at for longest, when its time has come.</summary>
    static void LetRareGo()
    {
        Texture? longest = null;
        int pixels = 0;
        foreach (Texture rare in s_rare)
        {
            pixels += rare.Width * rare.Height;
            if (rare.IsReadyForGpu && rare.m_drawn < (longest?.m_drawn ?? float.MaxValue))
                longest = rare;
        }
        if (longest != null && Time.Now - longest.m_drawn > (pixels > ManyPixels ? RestsSoonAfter : RestsAfter))
            longest.LeaveGpu();
    }

    void LeaveGpu()
    {
        if (Gpu != 0)
            Host.Current.Platform.Gpu.FreeTexture(Gpu);
        Gpu = 0;
        s_rare.Remove(this);
        // Pixels that came too late for those who wanted them. Of some that are still being read the next collection takes care.
        if (m_read is { IsValueCreated: true, Value: { } pixels })
            pixels.Dispose();
        m_read = null;
    }

    /// <summary>Takes the texture from the GPU, since nobody sees it for a while. It is read again when somebody draws it.</summary>
    internal void Rest()
    {
        if (m_file != null)
            LeaveGpu();
    }

    /// <summary>Puts it on the GPU if it isn't there. Who draws pixels that nobody has read yet reads them now, unless they are rare.</summary>
    /// <returns>Its number there, or 0 while there is nothing to draw.</returns>
    internal int Upload()
    {
        m_drawn = Time.Now;
        if (Gpu != 0)
            return Gpu;
        if (m_file != null)
            return UploadFile();
        if (Pixels == null)
            return 0;
        PutOnGpu(Pixels);
        Pixels = null;
        return Gpu;
    }

    int UploadFile()
    {
        if (IsRare && m_read == null)
            s_rare.Add(this);
        Lazy<PixelMemory?> read = StartReading();
        if (IsRare && !read.IsValueCreated)
            return 0;
        m_read = null;
        using PixelMemory? pixels = read.Value;
        if (pixels == null)
        {
            m_file = null;   // it would fail each time
            return 0;
        }
        PutOnGpu(pixels.Span);
        return Gpu;
    }

    void PutOnGpu(ReadOnlySpan<byte> pixels)
    {
        Gpu = Host.Current.Platform.Gpu.CreateTexture(Width, Height, pixels, Shrinks);
        s_uploaded += Width * Height;
    }

    protected internal override void Unload() => Free();

    /// <summary>Lets a texture go that was made while running; those of bundles go with their bundle.</summary>
    public void Free()
    {
        LeaveGpu();
        (Pixels, m_file) = (null, null);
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
