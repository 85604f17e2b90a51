/*
 * Turns a source file into bundle files with the importer that takes its ending, and keeps the
 * result. Get makes a key from the source and the code that works on it, and Load takes what is
 * kept under that key only while the other files it was made from have the same hashes. Otherwise
 * Run calls the importer, and Save packs its inputs and outputs for the next time. Load has to
 * read the fields in just the order in which Save writes them.
 */
using System.Reflection;
using Pebblewick.Engine;

namespace Pebblewick.ContentBuilder;

/// <summary>Makes bundle files of source files and keeps them, so that only what changed is made again. Any thread may ask.</summary>
sealed class ImportStore(Folders folders, Kept kept)
{
    /// <summary>
    /// Two importers with the same ending, even in different case, make ToDictionary throw, and
    /// then the class can't be used at all.
    /// </summary>
    static readonly Dictionary<string, Importer> s_importers = Parts.Of<Importer>()
        .ToDictionary(importer => importer.Ending, StringComparer.OrdinalIgnoreCase);

    static readonly string s_code = HashOfCode();

    /// <summary>Each build of the game and of the engine has a number of its own; the same code always gets the same.</summary>
    static readonly string s_game = $"{typeof(MergeTask).Module.ModuleVersionId} {typeof(AtlasFile).Module.ModuleVersionId}";

    /// <summary>
    /// Raised with Interlocked, since several threads may run imports at once.
    /// </summary>
    int m_made;

    /// <summary>How many imports really ran.</summary>
    public int Made => m_made;

    /// <exception cref="AggregateException">Holds a <see cref="ContentException"/> for each mistake in the source.</exception>
    public IEnumerable<ContentFile> Get(SourceFile source)
    {
        byte[] bytes = folders.Read(source.File)!;
        // A file whose ending no importer takes goes in as it is; only its path becomes
        // lower-case.
        if (!s_importers.TryGetValue(Path.GetExtension(source.Path), out Importer? importer))
            return [new(source.Bundle, source.Path.ToLowerInvariant(), bytes, source.File)];

        // The path is part of the key because the importer sees it too. The number of the game's
        // build counts only for importers that use the game, so the others keep their results when
        // it changes.
        string hash = Hash.Of($"{source.File} {Hash.Of(bytes)} {importer.GetType()} {(importer.UsesGame ? s_game : "")} {s_code}");
        IEnumerable<KeyValuePair<string, byte[]>>? outputs = Load(kept.Find(hash));
        if (outputs == null)
        {
            Import import = Run(importer, new(folders, source, bytes));
            // Thrown before anything is kept, so a failed import runs again next time and tells
            // its mistakes again.
            if (import.Errors.Count > 0)
                throw new AggregateException(import.Errors);
            kept.Add(hash, Save(import));
            outputs = import.Outputs;
        }
        return outputs.Select(output => new ContentFile(source.Bundle, output.Key, output.Value, source.File));
    }

    /// <summary>
    /// Exceptions become errors of the import, so that Get can throw them together with those that
    /// were reported on the way.
    /// </summary>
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

    /// <summary>Null when there is nothing or a file that was read has changed.</summary>
    List<KeyValuePair<string, byte[]>>? Load(byte[]? bytes)
    {
        if (bytes == null)
            return null;
        using var reader = new BinaryReader(new MemoryStream(bytes));
        // These files can't be part of the key, since only a run of the importer shows which ones
        // it reads.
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

    static byte[] Save(Import import)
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
        return bytes.ToArray();
    }

    static string HashOfCode()
    {
        Assembly assembly = typeof(ImportStore).Assembly;
        var code = new MemoryStream();
        // Sorted, because the hash depends on the order in which the resources are joined.
        foreach (string name in assembly.GetManifestResourceNames().Order(StringComparer.Ordinal))
            assembly.GetManifestResourceStream(name)!.CopyTo(code);
        return Hash.Of(code.ToArray());
    }
}
