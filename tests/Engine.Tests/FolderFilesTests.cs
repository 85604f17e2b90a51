/*
 * Runs FolderFiles on a real temporary folder. xUnit makes a new instance for each test and
 * disposes of it afterwards, so each test has a folder to itself. The tests cover the plain
 * operations, folders that stand where SafeFile wants its files, and names that must be refused.
 */
namespace Pebblewick.Engine.Tests;

public sealed class FolderFilesTests : IDisposable
{
    readonly string m_folder = Directory.CreateTempSubdirectory("files-").FullName;

    public void Dispose() => Directory.Delete(m_folder, recursive: true);

    [Fact]
    public void Files_are_written_renamed_listed_and_read()
    {
        // The data folder doesn't exist yet: listing gives nothing, reading reports a missing file
        // rather than a missing folder, and deleting is silent.
        var files = new FolderFiles(Path.Combine(m_folder, "data"));
        Assert.Empty(files.List(""));
        Assert.Throws<FileNotFoundException>(() => files.Read("a/b"));
        Assert.Throws<FileNotFoundException>(() => files.Open("a/b"));
        files.Delete("a/b");

        files.Write("a/new", [1, 2]);
        files.Write("a/old", [3]);
        files.Write("B", []);
        // Moving onto an existing file replaces it.
        files.Move("a/new", "a/old");
        Assert.Equal([1, 2], files.Read("a/old"));
        // Names are relative, with forward slashes, and capitals sort before small letters.
        Assert.Equal(["B", "a/old"], files.List(""));
        Assert.Equal(["a/old"], files.List("a"));
    }

    [Fact]
    public void A_folder_in_the_place_of_a_file_makes_room_and_keeps_what_it_holds()
    {
        var files = new FolderFiles(m_folder);
        // Occupies all three names SafeFile works with, each by a folder that isn't empty.
        foreach (string name in (string[])["save", "save.old", "save.new"])
            files.Write($"{name}/photo", [1]);
        SafeFile.Write(files, "save", [2]);
        SafeFile.Write(files, "save", [3]);
        Assert.Equal([3], files.Read("save"));
        Assert.Equal([2], files.Read("save.old"));
        // The folders may have been renamed, but each photo must still be there.
        Assert.Equal(3, files.List("").Count(static name => name.EndsWith("/photo", StringComparison.Ordinal)));
    }

    /// <summary>
    /// "../data-other/x" leads to a neighbour whose path begins like the root's, so comparing
    /// beginnings without a separator would let it through. "a/.." is the root itself. The
    /// backslash and the drive letter are refused whatever the system.
    /// </summary>
    [Theory]
    [InlineData("../secret")]
    [InlineData("a/../../secret")]
    [InlineData("/etc/passwd")]
    [InlineData("../data-other/x")]
    [InlineData("a/..")]
    [InlineData("a\\b")]
    [InlineData("c:x")]
    [InlineData("")]
    public void A_name_never_leaves_the_folder(string name)
    {
        var files = new FolderFiles(Path.Combine(m_folder, "data"));
        Assert.Throws<ArgumentException>(() => files.Write(name, []));
        Assert.Throws<ArgumentException>(() => files.Exists(name));
    }
}
