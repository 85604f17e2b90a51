using System.Buffers;
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using SkiaSharp;

namespace Pebblewick.Engine;

/// <summary>
/// The files of one bundle in a single file: "PWB1", the hash of all that follows, the number of files, for each its path with
/// its packed and its full length, then their bytes in the same order. Equal files give equal bytes. All are read when they are
/// asked for, on any thread.
/// </summary>
public sealed class BundleArchive
{
    const int HashLength = 16;
    const int HashedFrom = 4 + HashLength;
    const int HeadLength = 1 << 12;

    /// <summary>What is read at once for the hash. By itself .NET asks the system for each 4 KB, which takes as long as hashing them.</summary>
    const int PieceLength = 1 << 17;

    readonly string m_name;

    /// <summary>The open file. Nobody closes it: pictures may still be read on other threads when their bundle has gone.</summary>
    readonly Stream m_file;

    readonly Dictionary<string, (int Start, int Packed, int Length)> m_files = new(StringComparer.Ordinal);

    /// <summary>Takes the bytes of an archive, which must not change afterwards.</summary>
    /// <inheritdoc cref="BundleArchive(string, Stream)"/>
    public BundleArchive(string name, byte[] bytes) : this(name, new MemoryStream(bytes, writable: false)) { }

    /// <summary>Takes an archive at its start.</summary>
    /// <param name="name">The bundle's name for errors.</param>
    /// <exception cref="InvalidDataException">The archive is cut or altered.</exception>
    public BundleArchive(string name, Stream file)
    {
        (m_name, m_file) = (name, file);
        try
        {
            Hash = Convert.ToHexStringLower(Check());
            ReadIndex();
        }
        catch
        {
            file.Dispose();
            throw;
        }
        Paths = [.. m_files.Keys];
    }

    static ReadOnlySpan<byte> Mark => "PWB1"u8;

    /// <summary>The 128-bit hash of the content, as 32 hexadecimal digits.</summary>
    public string Hash { get; }

    /// <summary>Lower-case paths of all files, in ordinal order.</summary>
    public IReadOnlyList<string> Paths { get; }

    /// <summary>Makes an archive of files with their paths, which are kept in lower case. Text is packed; pictures, fonts and sounds hardly shrink and stay as they are.</summary>
    public static byte[] Write(IEnumerable<(string Path, ReadOnlyMemory<byte> Bytes)> files)
    {
        var packed = files.Select(file => (Path: file.Path.ToLowerInvariant(), Bytes: Pack(file.Bytes), file.Bytes.Length))
            .OrderBy(file => file.Path, StringComparer.Ordinal).ToList();
        for (int i = 1; i < packed.Count; i++)
        {
            if (packed[i].Path == packed[i - 1].Path)
                throw new ArgumentException($"The bundle has two files \"{packed[i].Path}\".", nameof(files));
        }
        var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        writer.Write(Mark);
        writer.Write(new byte[HashLength]);
        writer.Write(packed.Count);
        foreach ((string path, ReadOnlyMemory<byte> bytes, int length) in packed)
        {
            writer.Write(path);
            writer.Write(bytes.Length);
            writer.Write(length);
        }
        foreach ((_, ReadOnlyMemory<byte> bytes, _) in packed)
            writer.Write(bytes.Span);
        byte[] archive = stream.ToArray();
        HashOf(archive).CopyTo(archive, Mark.Length);
        return archive;
    }

    /// <summary>The bytes of a file, or null when there is none at that path.</summary>
    public ReadOnlyMemory<byte>? Read(string path)
    {
        if (!m_files.TryGetValue(path, out var file))
            return null;
        byte[] bytes = GC.AllocateUninitializedArray<byte>(file.Length);
        Read(path, bytes);
        return bytes;
    }

    /// <summary>Reads a file for the library of pictures and fonts. It is large and soon let go, so it leaves no garbage.</summary>
    public SKData? ReadData(string path) => ReadData(path, int.MaxValue);

    /// <summary>The same for the beginning of a file. One that is packed comes whole.</summary>
    public SKData? ReadHead(string path) => ReadData(path, HeadLength);

    SKData? ReadData(string path, int most)
    {
        if (!m_files.TryGetValue(path, out var file))
            return null;
        int length = file.Packed == file.Length ? Math.Min(file.Length, most) : file.Length;
        var data = SKData.Create(length);
        unsafe
        {
            Read(path, new((void*)data.Data, length));
        }
        return data;
    }

    void Read(string path, Span<byte> bytes)
    {
        (int start, int packed, int length) = m_files[path];
        if (packed == length)
        {
            Read(start, bytes);
            return;
        }
        byte[] piece = GC.AllocateUninitializedArray<byte>(packed);
        Read(start, piece);
        if (!BrotliDecoder.TryDecompress(piece, bytes, out int written) || written < bytes.Length)
            throw new InvalidDataException($"Bundle \"{m_name}\" is damaged: {path} can't be unpacked.");
    }

    void Read(int start, Span<byte> bytes)
    {
        try
        {
            lock (m_file)
            {
                m_file.Position = start;
                m_file.ReadExactly(bytes);
            }
        }
        catch (IOException error)
        {
            throw new InvalidDataException($"Bundle \"{m_name}\" can't be read any more: {error.Message}", error);
        }
    }

    /// <returns>Its hash.</returns>
    byte[] Check()
    {
        byte[] head = new byte[HashedFrom];
        if (m_file.ReadAtLeast(head, HashedFrom, throwOnEndOfStream: false) < HashedFrom || !head.AsSpan().StartsWith(Mark))
            throw new InvalidDataException($"Bundle \"{m_name}\" is not an archive.");
        byte[] hash = head[Mark.Length..];
        return hash.AsSpan().SequenceEqual(HashOfRest())
            ? hash
            : throw new InvalidDataException($"Bundle \"{m_name}\" is damaged: its content doesn't fit its hash.");
    }

    ReadOnlySpan<byte> HashOfRest()
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        byte[] piece = ArrayPool<byte>.Shared.Rent(PieceLength);
        for (int length; (length = m_file.Read(piece)) > 0;)
            hash.AppendData(piece, 0, length);
        ArrayPool<byte>.Shared.Return(piece);
        return hash.GetHashAndReset().AsSpan(0, HashLength);
    }

    void ReadIndex()
    {
        using var reader = new BinaryReader(m_file, Encoding.UTF8, leaveOpen: true);
        m_file.Position = HashedFrom;
        try
        {
            List<(string Path, int Packed, int Length)> index = [];
            for (int left = reader.ReadInt32(); left > 0; left--)
                index.Add((reader.ReadString(), reader.ReadInt32(), reader.ReadInt32()));
            int start = (int)m_file.Position;
            foreach ((string path, int packed, int length) in index)
            {
                if (packed < 0 || length < packed || packed > m_file.Length - start || !m_files.TryAdd(path, (start, packed, length)))
                    throw new InvalidDataException($"Bundle \"{m_name}\" is damaged: its index is wrong at {path}.");
                start += packed;
            }
        }
        catch (Exception error) when (error is IOException or FormatException)
        {
            throw new InvalidDataException($"Bundle \"{m_name}\" is damaged: its index is cut.", error);
        }
    }

    /// <summary>Packs what shrinks to half or less.</summary>
    static ReadOnlyMemory<byte> Pack(ReadOnlyMemory<byte> bytes)
    {
        byte[] packed = new byte[bytes.Length / 2];
        return BrotliEncoder.TryCompress(bytes.Span, packed, out int length, quality: 6, window: 22) ? packed.AsMemory(0, length) : bytes;
    }

    static byte[] HashOf(byte[] archive) => SHA256.HashData(archive.AsSpan(HashedFrom))[..HashLength];
}
