/*
 * Checks that saves survive a kill: a separate process saves numbered states into a folder until
 * it is killed, and the next process on that folder must find the last one told. Each player has a
 * folder of its own and so can run beside the others, while the runs of one player follow each
 * other, since each checks what the one before has left.
 */
using System.Diagnostics;
using System.Globalization;

namespace Pebblewick.Tests;

public sealed class KilledWhileSavingTests : IDisposable
{
    /// <summary>
    /// Counting from 0 to Kills makes 11 runs for a player, each killed 0 to 59 milliseconds after
    /// its second line.
    /// </summary>
    const int Players = 4, Kills = 10, LongestPlay = 60;

    readonly string m_folder = Directory.CreateTempSubdirectory("pebblewick-").FullName;

    public void Dispose() => Directory.Delete(m_folder, recursive: true);

    [Fact]
    public void A_program_killed_at_any_instant_finds_its_last_save_again() => Parallel.For(0, Players, player =>
    {
        var dice = new Random(player);
        int last = 0;
        for (int i = 0; i <= Kills; i++)
        {
            int[] saves = RunAndKill(Path.Combine(m_folder, $"{player}"), dice.Next(LongestPlay));
            Assert.InRange(saves[0], last, last + 1);   // the end may come before it tells its last one
            last = saves[^1];
        }
        Assert.True(last > 0, "Nothing was ever saved.");
    });

    /// <summary>Answers what the program told: the save that it found, and those that it wrote.</summary>
    static int[] RunAndKill(string folder, int milliseconds)
    {
        using Process program = Process.Start(new ProcessStartInfo("dotnet", [typeof(SavingProgram).Assembly.Location, SavingProgram.Command, folder])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        // The second line comes only after a save was written, so every run adds at least one.
        string? found = program.StandardOutput.ReadLine(), first = program.StandardOutput.ReadLine();   // a busy machine needs long for the first
        Thread.Sleep(milliseconds);
        program.Kill();
        string told = $"{found}\n{first}\n" + program.StandardOutput.ReadToEnd();
        // No second line means that the program ended early, and its error output then says why.
        Assert.True(first != null, program.StandardError.ReadToEnd());
        return [.. told.Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(line => int.Parse(line, CultureInfo.InvariantCulture))];
    }
}
