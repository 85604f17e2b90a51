/*
 * Checks that a mark depends on folder and purpose, comes out the same when made anew, and does
 * not contain the beginning of the machine's id.
 */
using Pebblewick.Engine.Desktop;

namespace Pebblewick.Window.Tests;

public class OwnMarkTests
{
    /// <summary>A machine without an id, as a container is, has no mark either.</summary>
    [Fact]
    public void A_deleted_folder_gets_its_mark_again_and_no_other_does()
    {
        string one = Path.Combine(Path.GetTempPath(), "one"), two = Path.Combine(Path.GetTempPath(), "two");
        string?[] marks = [Make(one, "name"), Make(one, "secret"), Make(two, "name")];
        // A separator at the end of the path must not change the mark.
        Assert.Equal(Make(one + Path.DirectorySeparatorChar, "name"), marks[0]);
        // Without an id all three are null, which Distinct counts as one value.
        Assert.Equal(Machine.Id() == null ? 1 : 3, marks.Distinct().Count());
        if (Machine.Id() is { } machine)
            Assert.All(marks, mark => Assert.DoesNotContain(machine[..8], mark, StringComparison.OrdinalIgnoreCase));
    }

    static string? Make(string folder, string purpose) => new OwnMark(folder).Make(purpose) is { } bytes ? Convert.ToHexString(bytes) : null;
}
