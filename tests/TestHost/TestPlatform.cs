using Pebblewick.Engine;

namespace Pebblewick.TestHost;

/// <summary>A machine made of memory: everything can be set, and everything that happened can be read back.</summary>
public sealed class TestPlatform : IPlatform, IDisposable
{
    readonly List<(LogLevel Level, string Line)> m_log = [];

    public TestClock Clock { get; } = new();

    /// <summary>The real content, over which a test may write files of its own.</summary>
    public MemoryFiles Package { get; } = new(new FolderFiles(ContentFolder()));

    public MemoryFiles Data { get; } = new();

    /// <summary>Takes the place of <see cref="Data"/> where a real disk matters.</summary>
    public FolderFiles? Disk { get; init; }

    public MemoryFiles Cache { get; } = new();
    public TestHttp Http { get; } = new();
    public TestDevice Device { get; } = new();
    public TestInput Input { get; } = new();
    public TestGpu Gpu { get; } = new();
    public TestAudio Audio { get; } = new();
    public MemorySecrets Secrets { get; } = new();

    IClock IPlatform.Clock => Clock;
    IFiles IPlatform.Package => Package;
    IFiles IPlatform.Data => (IFiles?)Disk ?? Data;
    IFiles IPlatform.Cache => Cache;
    IHttp IPlatform.Http => Http;
    IDevice IPlatform.Device => Device;
    IInput IPlatform.Input => Input;
    IGpu IPlatform.Gpu => Gpu;
    IAudioOut IPlatform.Audio => Audio;
    ISecrets IPlatform.Secrets => Secrets;

    static string ContentFolder()
    {
        DirectoryInfo? folder = new(AppContext.BaseDirectory);
        while (folder != null && !File.Exists(Path.Combine(folder.FullName, "Pebblewick.slnx")))
            folder = folder.Parent;
        return Path.Combine(folder?.FullName ?? AppContext.BaseDirectory, "artifacts", "content");
    }

    public string Copied { get; private set; } = "";
    public List<string> Opened { get; } = [];
    public bool HasQuit { get; private set; }

    public IReadOnlyList<string> Lines(LogLevel level)
    {
        lock (m_log)
            return [.. m_log.Where(entry => entry.Level == level).Select(entry => entry.Line)];
    }

    public void Log(LogLevel level, string line)
    {
        lock (m_log)
            m_log.Add((level, line));
    }

    public void OpenUrl(string address) => Opened.Add(address);
    public void CopyText(string text) => Copied = text;
    public void Quit() => HasQuit = true;
    public void Dispose() { }
}

public sealed class TestClock : IClock
{
    public DateTime UtcNow { get; set; } = new(2027, 1, 4, 9, 0, 0, DateTimeKind.Utc);
    public double RealTime { get; set; }
    public TimeSpan Zone { get; set; }

    /// <summary>In place of <see cref="Zone"/>: a country where daylight saving lasts from the last Sunday of March to that of October.</summary>
    public bool HasDaylightSaving { get; set; }

    TimeZoneInfo? Country => HasDaylightSaving ? s_country : null;

    static readonly TimeZoneInfo s_country = TimeZoneInfo.CreateCustomTimeZone("Home", TimeSpan.FromHours(1), "Home", "Winter", "Summer",
        [TimeZoneInfo.AdjustmentRule.CreateAdjustmentRule(DateTime.MinValue, DateTime.MaxValue.Date, TimeSpan.FromHours(1), LastSunday(3, 2), LastSunday(10, 3))]);

    static TimeZoneInfo.TransitionTime LastSunday(int month, int hour) =>
        TimeZoneInfo.TransitionTime.CreateFloatingDateRule(new(1, 1, 1, hour, 0, 0), month, 5, DayOfWeek.Sunday);

    public DateTime ToLocal(DateTime utc) => DateTime.SpecifyKind(utc + (Country?.GetUtcOffset(utc) ?? Zone), DateTimeKind.Local);
    public DateTime ToUtc(DateTime local) => DateTime.SpecifyKind(local - (Country?.GetUtcOffset(DateTime.SpecifyKind(local, DateTimeKind.Unspecified)) ?? Zone), DateTimeKind.Utc);

    public void Advance(double seconds)
    {
        RealTime += seconds;
        UtcNow += TimeSpan.FromSeconds(seconds);
    }
}

/// <summary>Answers requests from a table of addresses; all others fail as if there were no network, unless there is one.</summary>
public sealed class TestHttp : IHttp
{
    public Dictionary<string, Func<HttpCall, HttpReply>> Answers { get; } = [];

    /// <summary>For tests with a server of their own. A frame lasts until the answer is here, since game time flies.</summary>
    public IHttp? Network { get; set; }

    /// <summary>What a request waits for on its way, in game time; null lets it pass.</summary>
    public Func<HttpCall, Task?>? Delay { get; set; }

    public List<HttpCall> Calls { get; } = [];

    public async Task<HttpReply> Send(HttpCall call, CancellationToken cancel)
    {
        lock (Calls)
            Calls.Add(call);
        if (Delay?.Invoke(call) is { } delay)
            await delay;
        return Answers.TryGetValue(call.Address, out var answer)
            ? answer(call)
            : Network?.Send(call, cancel).GetAwaiter().GetResult() ?? new HttpReply(0, [], [], "no network");
    }
}

public sealed class TestDevice : IDevice
{
    public int ScreenWidth { get; set; } = 1080;
    public int ScreenHeight { get; set; } = 2400;

    /// <summary>Pixels that the safe area leaves free.</summary>
    public int Cutout { get; set; }

    public Rect SafeArea => new(0, Cutout, ScreenWidth, ScreenHeight - Cutout);
    public ScreenOrientation Orientation => ScreenWidth > ScreenHeight ? ScreenOrientation.Landscape : ScreenOrientation.Portrait;
    public Reachability Reachability { get; set; } = Reachability.LocalNetwork;
    public int MemoryMegabytes { get; set; } = 8192;
    public int ProcessorCount { get; set; } = 8;
    public int ProcessorMegahertz { get; set; } = 2400;
    public string ProcessorName { get; set; } = "Test processor";
    public string GraphicsName { get; set; } = "Test graphics";
    public string SystemName { get; set; } = "Test system";
    public string Brand { get; set; } = "";
    public string Model { get; set; } = "";
    public string Language { get; set; } = "en";
    public string UniqueId { get; set; } = "00000000-0000-0000-0000-000000000000";
    public string? Secret { get; set; }
    public List<Haptic> Vibrations { get; } = [];

    public void Vibrate(Haptic kind) => Vibrations.Add(kind);
}

public sealed class TestInput : IInput
{
    readonly List<InputEvent> m_events = [];

    public void Add(InputEvent e) => m_events.Add(e);

    public void Take(List<InputEvent> to)
    {
        to.AddRange(m_events);
        m_events.Clear();
    }

    public void TextEntry(bool on) { }
}

/// <summary>Draws nothing, and counts what it was given.</summary>
public sealed class TestGpu : IGpu
{
    readonly HashSet<int> m_textures = [];
    int m_last;

    public DrawList? LastDrawn { get; private set; }
    public int Textures => m_textures.Count;
    public bool Has(int texture) => m_textures.Contains(texture);

    /// <summary>How often a part of a texture was painted.</summary>
    public int Updates { get; private set; }

    public int CreateTexture(int width, int height, ReadOnlySpan<byte> pixels, bool shrinks)
    {
        m_textures.Add(++m_last);
        return m_last;
    }

    /// <summary>Off, since the decoded pictures of all tests together take more memory than a machine has.</summary>
    public bool NeedsPixels { get; set; }

    /// <summary>What the last update brought, when <see cref="NeedsPixels"/> is set.</summary>
    public (int Width, int Height, byte[] Pixels) LastUpdate { get; private set; }

    public void UpdateTexture(int texture, int x, int y, int width, int height, ReadOnlySpan<byte> pixels)
    {
        Updates++;
        if (NeedsPixels)
            LastUpdate = (width, height, pixels.ToArray());
    }

    public void FreeTexture(int texture) => m_textures.Remove(texture);
    public int CreateTarget(int width, int height) => ++m_last;
    public void Draw(DrawList list, int target, Color clear) => LastDrawn = list;
    public byte[] Read(int target) => [];
}

/// <summary>Plays nothing; voices end when the test says so.</summary>
public sealed class TestAudio : IAudioOut
{
    int m_last;
    readonly Dictionary<int, Voice> m_playing = [];

    public readonly record struct Voice(int Sound, float Volume, bool Loop, bool Paused);

    /// <summary>What plays now, in the order in which it began.</summary>
    public IReadOnlyList<Voice> Playing => [.. m_playing.OrderBy(pair => pair.Key).Select(pair => pair.Value)];

    public bool NeedsSounds { get; set; }

    /// <summary>Sounds that take memory.</summary>
    public int Loaded { get; private set; }

    public int Load(ReadOnlyMemory<byte> wav)
    {
        Loaded++;
        return ++m_last;
    }

    public void Unload(int sound)
    {
        Loaded--;
        foreach (int voice in m_playing.Keys.Where(voice => m_playing[voice].Sound == sound))
            m_playing.Remove(voice);
    }

    public int Play(int sound, float volume, bool loop)
    {
        m_playing.Add(++m_last, new(sound, volume, loop, false));
        return m_last;
    }

    public void SetVolume(int voice, float volume) => m_playing[voice] = m_playing[voice] with { Volume = volume };
    public void SetPaused(int voice, bool paused) => m_playing[voice] = m_playing[voice] with { Paused = paused };
    public void Stop(int voice) => m_playing.Remove(voice);
    public bool IsPlaying(int voice) => m_playing.ContainsKey(voice);
    public void EndAll() => m_playing.Clear();
}

public sealed class MemorySecrets : ISecrets
{
    readonly Dictionary<string, string> m_values = [];

    public IReadOnlyDictionary<string, string> All => m_values;

    public string? Get(string key) => m_values.GetValueOrDefault(key);
    public void Set(string key, string value) => m_values[key] = value;
    public void Delete(string key) => m_values.Remove(key);
}
