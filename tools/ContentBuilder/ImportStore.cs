using System.Reflection;
using System.Text;

namespace Pebblewick.ContentBuilder;

/// <summary>Makes bundle files of source files and keeps them, so that only what changed is made again. Any thread may ask.</summary>
sealed class ImportStore(Folders folders)
{
    const string Kept = "artifacts/imports/";
    static readonly TimeSpan s_keepUnused = TimeSpan.FromDays(7);

    static readonly Dictionary<string, Importer> s_importers = Parts.Of<Importer>()
        .ToDictionary(importer => importer.Ending, StringComparer.OrdinalIgnoreCase);

    static readonly string s_code = HashOfCode();

    readonly HashSet<string> m_used = [];
    int m_made;

    /// <summary>How many imports really ran.</summary>
    public int Made => m_made;

    /// <exception cref="AggregateException">Holds a <see cref="ContentException"/> for each mistake in the source.</exception>
    public IEnumerable<ContentFile> Get(SourceFile source)
    {
        byte[] bytes = File.ReadAllBytes(folders.Full(source.File));
        if (!s_importers.TryGetValue(Path.GetExtension(source.Path), out Importer? importer))
            return [new(source.Bundle, source.Path.ToLowerInvariant(), bytes, source.File)];

        string kept = Kept + Hash.Of(Encoding.UTF8.GetBytes($"{source.File} {Hash.Of(bytes)} {importer.GetType()} {importer.Version} {s_code}"));
        lock (m_used)
            m_used.Add(kept);
        IEnumerable<KeyValuePair<string, byte[]>>? outputs = Load(kept);
        if (outputs == null)
        {
            Import import = Run(importer, new(folders, source, bytes));
            if (import.Errors.Count > 0)
                throw new AggregateException(import.Errors);
            Save(kept, import);
            outputs = import.Outputs;
        }
        return outputs.Select(output => new ContentFile(source.Bundle, output.Key, output.Value, source.File));
    }

    /// <summary>Drops what no source asked for lately.</summary>
    public void Clean()
    {
        foreach (string kept in folders.List(Kept).Where(kept => !m_used.Contains(kept)))
        {
            if (File.GetLastWriteTimeUtc(folders.Full(kept)) < DateTime.UtcNow - s_keepUnused)
                File.Delete(folders.Full(kept));
        }
    }

    Import Run(Importer importer, Import import)
    {
        Interlocked.Increment(ref m_made);
        try
        {
            importer.Import(import);
        }
        catch (ContentException error)
        {
            import.Report(error);
        }
        catch (Exception error)
        {
            import.Report(import.Error(1, $"{importer.GetType().Name} failed: {error}"));
        }
        return import;
    }

    List<KeyValuePair<string, byte[]>>? Load(string kept)
    {
        if (folders.Read(kept) is not { } bytes)
            return null;
        using var reader = new BinaryReader(new MemoryStream(bytes));
        for (int inputs = reader.ReadInt32(); inputs > 0; inputs--)
        {
            string path = reader.ReadString(), hash = reader.ReadString();
            if (folders.Read(path) is not { } input || Hash.Of(input) != hash)
                return null;
        }
        List<KeyValuePair<string, byte[]>> outputs = [];
        for (int count = reader.ReadInt32(); count > 0; count--)
            outputs.Add(new(reader.ReadString(), reader.ReadBytes(reader.ReadInt32())));
        return outputs;
    }

    void Save(string kept, Import import)
    {
        var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        writer.Write(import.Inputs.Count);
        foreach ((string path, string hash) in import.Inputs)
        {
            writer.Write(path);
            writer.Write(hash);
        }
        writer.Write(import.Outputs.Count);
        foreach ((string path, byte[] output) in import.Outputs)
        {
            writer.Write(path);
            writer.Write(output.Length);
            writer.Write(output);
        }
        folders.Write(kept, bytes.ToArray());
    }

    static string HashOfCode()
    {
        Assembly assembly = typeof(ImportStore).Assembly;
        var code = new MemoryStream();
        foreach (string name in assembly.GetManifestResourceNames().Order(StringComparer.Ordinal))
            assembly.GetManifestResourceStream(name)!.CopyTo(code);
        return Hash.Of(code.ToArray());
    }
}
