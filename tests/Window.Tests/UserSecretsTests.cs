/*
 * Checks that secrets survive on disk, unreadable to others, and that neither damage nor a busy
 * file loses what was stored. A new UserSecrets on the same folder stands for the next start of
 * the program, so what it returns comes from the files.
 */
using System.Text;
using Pebblewick.Engine.Desktop;

namespace Pebblewick.Window.Tests;

public class UserSecretsTests
{
    [WindowFact]
    public void Secrets_come_back_to_their_user_and_lie_nowhere_in_the_clear() => TestWindow.Run(static _ =>
    {
        string folder = Directory.CreateTempSubdirectory("pebblewick").FullName;
        new UserSecrets(folder).Set("token", "open sesame");
        Assert.Equal("open sesame", new UserSecrets(folder).Get("token"));
        foreach (string file in Directory.GetFiles(folder))
        {
            // Latin1 turns each byte into one character, so plain text would be found even among
            // bytes that are no valid text.
            Assert.DoesNotContain("sesame", Encoding.Latin1.GetString(File.ReadAllBytes(file)));
            if (!OperatingSystem.IsWindows())
                Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
        }

        string secrets = Path.Combine(folder, "secrets");
        byte[] bytes = File.ReadAllBytes(secrets);
        // One changed bit must be enough for the whole file to be refused.
        bytes[^1] ^= 1;
        File.WriteAllBytes(secrets, bytes);
        var damaged = new UserSecrets(folder);
        Assert.Null(damaged.Get("token"));
        damaged.Set("token", "another");
        Assert.Equal("another", new UserSecrets(folder).Get("token"));
        // The next write sets the damaged file aside, byte for byte, before a new one takes its
        // place.
        Assert.Equal(bytes, File.ReadAllBytes(secrets + ".unreadable"));
        Directory.Delete(folder, recursive: true);
    });

    [WindowFact]
    public void Secrets_that_are_busy_at_first_are_all_kept_by_the_next_write() => TestWindow.Run(static _ =>
    {
        string folder = Directory.CreateTempSubdirectory("pebblewick").FullName;
        new UserSecrets(folder).Set("token", "open sesame");
        var secrets = new UserSecrets(folder);
        using (new FileStream(Path.Combine(folder, "secrets"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Assert.Null(secrets.Get("token"));
        // The failed read must not count as an empty store, or this write would drop the token.
        secrets.Set("another", "value");
        Assert.Equal("open sesame", new UserSecrets(folder).Get("token"));
        Directory.Delete(folder, recursive: true);
    });
}
