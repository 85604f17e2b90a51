/*
 * Packs all files of a folder into a .zip or .tar.gz, beneath one folder with the given name.
 * Write lists the files in a fixed order and gives each a Unix mode, which WriteZip and WriteTar
 * store in the way of their format. The modes come from here and not from the disk, so a package
 * made on Windows can be started on Linux too.
 */
using System.Formats.Tar;
using System.IO.Compression;

namespace Pebblewick.ContentBuilder;

/// <summary>Packs a published game, so that the program can be started where it is unpacked, whatever machine packed it.</summary>
public static class Archive
{
    const UnixFileMode Read = UnixFileMode.UserRead | UnixFileMode.GroupRead | UnixFileMode.OtherRead;
    const UnixFileMode Plain = Read | UnixFileMode.UserWrite;
    /// <summary>
    /// This is 755 in octal, and Plain is 644.
    /// </summary>
    const UnixFileMode Program = Plain | UnixFileMode.UserExecute | UnixFileMode.GroupExecute | UnixFileMode.OtherExecute;

    /// <param name="name">Of the folder that players get.</param>
    /// <param name="program">The file in it that they start.</param>
    /// <param name="file">Ends with .zip or .tar.gz.</param>
    public static void Write(string folder, string name, string program, string file)
    {
        using FileStream stream = File.Create(file);
        // The list is read only after the archive was created, so the archive must lie outside the
        // folder.
        var files = Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal).Select(path =>
        {
            // The program must be named the same way, from the folder on and with forward slashes,
            // or it won't be executable.
            string inside = Path.GetRelativePath(folder, path).Replace(Path.DirectorySeparatorChar, '/');
            return (path, $"{name}/{inside}", inside == program ? Program : Plain);
        });
        if (file.EndsWith(".zip", StringComparison.Ordinal))
            WriteZip(stream, files);
        else
            WriteTar(stream, files);
    }

    static void WriteZip(Stream stream, IEnumerable<(string, string, UnixFileMode)> files)
    {
        const int ordinaryFile = 0x8000;
        using var zip = new ZipArchive(stream, ZipArchiveMode.Create);
        foreach ((string path, string name, UnixFileMode mode) in files)
        {
            ZipArchiveEntry entry = zip.CreateEntryFromFile(path, name, CompressionLevel.SmallestSize);
            // Zip keeps the Unix mode in the upper 16 bits: 0x8000 with 755 in octal gives
            // 0x81ED0000.
            entry.ExternalAttributes = (ordinaryFile | (int)mode) << 16;
        }
    }

    static void WriteTar(Stream stream, IEnumerable<(string, string, UnixFileMode)> files)
    {
        using var packed = new GZipStream(stream, CompressionLevel.SmallestSize);
        // Closed in reverse order, so the tar's end still gets into the compressed stream.
        using var tar = new TarWriter(packed);
        foreach ((string path, string name, UnixFileMode mode) in files)
        {
            using FileStream data = File.OpenRead(path);
            tar.WriteEntry(new PaxTarEntry(TarEntryType.RegularFile, name) { Mode = mode, ModificationTime = File.GetLastWriteTimeUtc(path), DataStream = data });
        }
    }
}
