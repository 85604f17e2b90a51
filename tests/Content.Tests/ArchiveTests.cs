/*
 * Packs a small folder with Archive.Write, unpacks it with the platform's own zip or tar reader
 * and checks what arrives. xUnit makes a new instance for each archive name, so both runs have a
 * temporary folder of their own. Dispose deletes it with all that was packed and unpacked.
 */
using System.Formats.Tar;
using System.IO.Compression;
using Pebblewick.ContentBuilder;

namespace Pebblewick.Tests;

public sealed class ArchiveTests : IDisposable
{
    readonly string m_folder = Directory.CreateTempSubdirectory("pebblewick-").FullName;

    public void Dispose() => Directory.Delete(m_folder, recursive: true);

    /// <summary>The files come from a machine that knows nothing of programs, as Windows doesn't.</summary>
    [Theory]
    [InlineData("game.zip")]
    [InlineData("game.tar.gz")]
    public void What_is_unpacked_is_one_folder_whose_program_can_be_started(string name)
    {
        string from = Path.Combine(m_folder, "from $HOME"), to = Path.Combine(m_folder, "to"), file = Path.Combine(m_folder, name);
        Directory.CreateDirectory(Path.Combine(from, "content"));
        File.WriteAllText(Path.Combine(from, "Game"), "program");
        // A second "Game" deeper down shows that the program is known by its path, not by its name
        // alone. Neither file is written with an execute bit, so one found later comes from
        // Archive.Write.
        File.WriteAllText(Path.Combine(from, "content", "Game"), "picture");
        Archive.Write(from, "Village", "Game", file);

        Directory.CreateDirectory(to);
        if (name.EndsWith(".zip", StringComparison.Ordinal))
        {
            ZipFile.ExtractToDirectory(file, to);
        }
        else
        {
            using var unpacked = new GZipStream(File.OpenRead(file), CompressionMode.Decompress);
            TarFile.ExtractToDirectory(unpacked, to, overwriteFiles: false);
        }
        string program = Path.Combine(to, "Village", "Game"), picture = Path.Combine(to, "Village", "content", "Game");
        Assert.Equal(["program", "picture"], [File.ReadAllText(program), File.ReadAllText(picture)]);
        Assert.Single(Directory.GetFileSystemEntries(to));
        // GetUnixFileMode throws on Windows. Elsewhere the program must be executable even for
        // others, the picture not even for its owner.
        if (!OperatingSystem.IsWindows())
            Assert.Equal([true, false], [File.GetUnixFileMode(program).HasFlag(UnixFileMode.OtherExecute), File.GetUnixFileMode(picture).HasFlag(UnixFileMode.UserExecute)]);
    }
}
