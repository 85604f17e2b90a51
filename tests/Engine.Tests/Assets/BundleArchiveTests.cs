/*
 * Checks the archive format of bundles: BundleArchive.Write packs paths and bytes, and the
 * constructor opens them from an array or from a stream. The same files must give the same bytes,
 * since versions are told apart by the hash. Damage to an array has to show in the constructor,
 * before a file is read, and the error names the archive.
 */
using System.Text;

namespace Pebblewick.Engine.Tests;

public class BundleArchiveTests
{
    /// <summary>
    /// Has to stand above s_archive, as static fields are set in the order of the text and the
    /// archive would otherwise be packed with null.
    /// </summary>
    static readonly byte[] s_noise = Noise();

    /// <summary>
    /// Three kinds of content: 1000 bytes that repeat and compress well, noise that doesn't, and
    /// nothing at all.
    /// </summary>
    static readonly byte[] s_archive = BundleArchive.Write([
        ("Windows/UIShop.xml", Encoding.UTF8.GetBytes(string.Concat(Enumerable.Repeat("<Node name=\"Root\" />", 50)))),
        ("shop.webp", s_noise),
        ("empty.txt", ReadOnlyMemory<byte>.Empty),
    ]);

    [Fact]
    public void Files_come_back_by_their_lower_case_paths()
    {
        var archive = new BundleArchive("ui/shop", s_archive);

        // Paths come sorted and in lower case, though they were written in another order and with
        // capitals.
        Assert.Equal(["empty.txt", "shop.webp", "windows/uishop.xml"], archive.Paths);
        Assert.Equal(s_noise, archive.Read("shop.webp")!.Value.ToArray());
        Assert.StartsWith("<Node name=\"Root\" /><Node", Encoding.UTF8.GetString(archive.Read("windows/uishop.xml")!.Value.Span));
        // An empty file has length 0, while a path that isn't there gives null.
        Assert.Equal(0, archive.Read("empty.txt")!.Value.Length);
        Assert.Null(archive.Read("other.txt"));
        Assert.Matches("^[0-9a-f]{32}$", archive.Hash);
    }

    [Fact]
    public void Files_are_read_when_they_are_asked_for()
    {
        var file = new MemoryStream();
        file.Write(s_archive);
        file.Position = 0;
        var archive = new BundleArchive("ui/shop", file);
        Assert.Equal(s_noise, archive.ReadData("shop.webp")!.ToArray());
        Assert.Equal(archive.Read("windows/uishop.xml")!.Value.ToArray(), archive.ReadData("windows/uishop.xml")!.ToArray());

        // The stream is cut after opening. The 3000 bytes of noise can't lie within the 1000 left,
        // so the read itself must notice.
        file.SetLength(1000);
        Assert.Contains("ui/shop", Assert.Throws<InvalidDataException>(() => archive.Read("shop.webp")).Message);
    }

    [Fact]
    public void Equal_files_give_equal_bytes_in_any_order()
    {
        (string, ReadOnlyMemory<byte>) a = ("a.txt", new byte[] { 1 }), b = ("b.txt", new byte[] { 2 });
        Assert.Equal(BundleArchive.Write([a, b]), BundleArchive.Write([b, a]));
    }

    [Fact]
    public void A_path_that_differs_only_in_case_is_refused() =>
        Assert.Throws<ArgumentException>(() => BundleArchive.Write([("a.txt", new byte[1]), ("A.txt", new byte[1])]));

    [Fact]
    public void A_cut_archive_opens_nothing()
    {
        // Tries each length up to 100, where a cut falls into the start of the archive, then goes
        // on in steps of 97 to save time.
        for (int length = 0; length < s_archive.Length; length += length < 100 ? 1 : 97)
            AssertDamaged(s_archive[..length]);
        // A byte too many is damage as well.
        AssertDamaged([.. s_archive, 0]);
    }

    [Fact]
    public void An_altered_byte_anywhere_opens_nothing()
    {
        for (int at = 0; at < s_archive.Length; at += at < 100 ? 1 : 97)
        {
            byte[] altered = [.. s_archive];
            // Flips a single bit, the smallest change there is.
            altered[at] ^= 1;
            AssertDamaged(altered);
        }
    }

    static void AssertDamaged(byte[] bytes) =>
        Assert.Contains("ui/shop", Assert.Throws<InvalidDataException>(() => new BundleArchive("ui/shop", bytes)).Message);

    static byte[] Noise()
    {
        byte[] noise = new byte[3000];
        // The fixed seed gives the same noise in each run, so a failure can be repeated.
        new Random(1).NextBytes(noise);
        return noise;
    }
}
