/*
 * Checks that SafeFile leaves a whole file to read wherever a write is interrupted. It works with
 * the names save, save.new and save.old, and BreakingFiles supplies the interruptions. The helpers
 * Write and Read put a dot at the end of each text and demand it back, which is how a cut file is
 * told from a whole one.
 */
using System.Text;
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests.Data;

public class SafeFileTests
{
    [Fact]
    public void Wherever_a_write_breaks_off_a_whole_file_is_left() => Fresh.Game(static game =>
    {
        foreach (bool forGood in new[] { false, true })
        {
            var broken = true;
            // Raises the breaking point until a write gets through untouched, so the number of
            // steps within SafeFile needn't be known here.
            for (int step = 0; broken; step++)
            {
                var files = new MemoryFiles();
                Write(files, "first");
                Write(files, "second");
                var disk = new BreakingFiles(files, step, forGood);
                // A refused step may also be survived without an exception, but if one comes out
                // it must be the disk's own.
                if (Record.Exception(() => Write(disk, "third")) is { } error)
                    Assert.IsType<IOException>(error);
                broken = disk.Broken;

                // After a break, the old or the new text will do, but "first" would be a step too
                // far back. Unbroken, it must be the new one.
                Assert.Contains(Read(files), broken ? ["second", "third"] : new[] { "third" });
                // Whatever the break left lying about must not hinder the next write.
                Write(files, "fourth");
                Assert.Equal("fourth", Read(files));
            }
        }
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_file_that_never_got_its_name_outlives_another_write_that_breaks_off() => Fresh.Game(static game =>
    {
        var files = new MemoryFiles();
        Write(files, "second");
        // Builds by hand the state in which save is missing, the newest text lies in save.new and
        // save.old is older still.
        files.Move("save", "save.new");
        files.Write("save.old", "first."u8);
        Assert.Equal("second", Read(files));
        // The first step breaks halfway. If it went straight into save.new, it would ruin the only
        // copy of "second".
        Assert.Throws<IOException>(() => Write(new BreakingFiles(files, 0, forGood: true), "third"));
        Assert.Equal("second", Read(files));
    });

    [Fact]
    public void A_first_write_that_breaks_off_leaves_nothing() => Fresh.Game(static game =>
    {
        var files = new MemoryFiles();
        Assert.Throws<IOException>(() => Write(new BreakingFiles(files, 0, forGood: true), "first"));
        Assert.Null(Read(files));
    });

    [Fact]
    public void A_damaged_file_is_kept_aside_and_the_one_before_steps_in() => Fresh.Game(static game =>
    {
        var files = new MemoryFiles();
        Write(files, "first");
        Write(files, "second");
        // "sec" lacks its dot, so the check in Read throws and save.old answers with "first".
        files.Write("save", "sec"u8);
        Assert.Equal("first", Read(files));
        files.Write("save.old", "fi"u8);
        Assert.Null(Read(files));
        Write(files, "third");

        Assert.Equal("third", Read(files));
        Assert.Equal(["fi", "sec"], files.List("").Where(name => name.Contains("damaged")).Select(name => Encoding.UTF8.GetString(files.Read(name))).Order());
        // One error for each damaged file.
        Assert.Equal(2, game.ErrorLines.Count);
    });

    [Fact]
    public void Many_writers_at_once_leave_one_whole_file() => Fresh.Game(static game =>
    {
        var files = new MemoryFiles();
        // Each writer repeats a single letter, 100 to 299 times, so a mixture of two writers would
        // show as a second letter.
        Parallel.For(0, 200, i => Write(files, new string((char)('a' + i % 20), 100 + i)));
        string text = Read(files)!;
        Assert.True(text.Length >= 100);
        Assert.Single(text.Distinct());
        Assert.Equal(["save", "save.old"], files.List(""));
    });

    static void Write(IFiles files, string text) => SafeFile.Write(files, "save", Encoding.UTF8.GetBytes(text + "."));

    /// <summary>
    /// The callback must throw on damaged bytes; that is what makes SafeFile turn to another file.
    /// </summary>
    static string? Read(IFiles files) => SafeFile.Read(files, "save", static bytes =>
        bytes is [.., (byte)'.'] ? Encoding.UTF8.GetString(bytes)[..^1] : throw new InvalidDataException("The end is missing."));
}
