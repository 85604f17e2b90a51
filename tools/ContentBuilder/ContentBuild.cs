using System.Collections.Concurrent;
using System.Diagnostics;

namespace Pebblewick.ContentBuilder;

/// <summary>Turns the content of a checkout into what the game reads.</summary>
public sealed class ContentBuild(string root)
{
    /// <summary>The first build paints everything, which takes long on a slow or busy machine.</summary>
    static readonly TimeSpan s_longestWait = TimeSpan.FromMinutes(30);

    /// <summary>After which whoever waits learns for what.</summary>
    static readonly TimeSpan s_silence = TimeSpan.FromSeconds(5);

    readonly Folders m_folders = new(root);

    /// <summary>How many sources the last run made anew.</summary>
    public int Made { get; private set; }

    /// <summary>The languages that the last run found to lack texts, with how many.</summary>
    public IReadOnlyDictionary<GameLanguage, int> Untranslated { get; private set; } = new Dictionary<GameLanguage, int>();

    /// <summary>Brings the package for developers up to date. When something is wrong, the last good one stays.</summary>
    /// <exception cref="AggregateException">Holds a <see cref="ContentException"/> for each mistake.</exception>
    public void Run()
    {
        using FileStream alone = WaitForOthers();
        var stamp = new Stamp(m_folders);
        if (stamp.Holds)
            return;
        Dictionary<string, byte[]> package = Build(Release.Read(m_folders));
        m_folders.Replace(Folders.Output, package);
        stamp.Save();
    }

    /// <summary>Makes a package for players in another folder.</summary>
    public void Publish(string folder)
    {
        using FileStream alone = WaitForOthers();
        m_folders.Write(folder + "/", Build(Release.Read(m_folders) with { Environment = "release" }));
    }

    Dictionary<string, byte[]> Build(Release release)
    {
        ArtPackages.Fetch(m_folders);
        var kept = new Kept(m_folders);
        var store = new ImportStore(m_folders, kept);
        Content content = Import(store, new(kept), release);
        Made = store.Made;
        Each(Parts.Of<Check>(), check => check.RunAll(content));
        Dictionary<string, byte[]> package = new Packer(kept).Pack(content, release);
        kept.Clean();
        Untranslated = content.Texts.Missing.ToDictionary(texts => texts.Key, texts => texts.Value.Count);
        m_folders.Replace(Folders.ToTranslate, content.Texts.ToTranslate());
        return package;
    }

    /// <summary>Several builds may want the content at once. The system frees the lock of a process that dies.</summary>
    FileStream WaitForOthers()
    {
        string file = m_folders.Full("artifacts/content.lock");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        bool isTold = false;
        for (var waited = Stopwatch.StartNew(); ;)
        {
            try
            {
                return new(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException error) when (waited.Elapsed < s_longestWait)
            {
                if (!isTold && waited.Elapsed > s_silence)
                {
                    Console.Error.WriteLine($"Another build seems to make the content of this checkout. This one waits for it. ({error.Message})");
                    isTold = true;
                }
                Thread.Sleep(50);
            }
            catch (IOException error)
            {
                throw new IOException($"Another build has made the content of this checkout for {s_longestWait.TotalMinutes} minutes: it holds {file}.", error);
            }
        }
    }

    Content Import(ImportStore store, SmallAtlases small, Release release)
    {
        ConcurrentBag<ContentFile> files = [];
        // What takes longest begins first, so that no core is left with it at the end.
        Each(m_folders.List(Folders.Content).OrderByDescending(static file => file.EndsWith(".paintings")), file =>
        {
            if (SourceFile.Of(file) is not { } source)
                return;
            ContentFile[] made = [.. store.Get(source)];
            foreach (ContentFile one in made.Concat(small.Of(made)))
                files.Add(one);
        });
        return new(files, m_folders, release.Languages);
    }

    /// <summary>Does something to all, side by side, also when it fails for some.</summary>
    static void Each<T>(IEnumerable<T> all, Action<T> act)
    {
        ConcurrentBag<Exception> errors = [];
        // One after another: in whole handfuls, the few pictures that take long could fall to the same core.
        Parallel.ForEach(Partitioner.Create(all, EnumerablePartitionerOptions.NoBuffering), one =>
        {
            try
            {
                act(one);
            }
            catch (Exception error)
            {
                errors.Add(error);
            }
        });
        if (!errors.IsEmpty)
            throw new AggregateException(errors);
    }
}
