using Pebblewick.Engine;
using Pebblewick.TestHost;
using Xunit.Runner.InProc.SystemConsole;

namespace Pebblewick.Tests;

/// <summary>A program that does nothing but save, until somebody ends it.</summary>
static class SavingProgram
{
    public const string Command = "save";

    /// <summary>Whoever started it may have gone without a word.</summary>
    static readonly TimeSpan s_longestLife = TimeSpan.FromMinutes(2);

    /// <summary>The runner, too, starts this assembly as a program.</summary>
    static async Task<int> Main(string[] args)
    {
        if (args is not [Command, var folder])
            return await ConsoleRunner.Run(args);
        Save(folder);
        return 0;
    }

    /// <summary>Tells the number of the save that it finds, then that of each that it has written.</summary>
    static void Save(string folder)
    {
        var host = new Host(new TestPlatform { Disk = new FolderFiles(folder) });
        int number = DB.GetInt("number");
        if (DB.GetString("text") != (number == 0 ? "" : TextOf(number)))
            throw new InvalidDataException($"Save {number} is not what was written.");
        for (var life = System.Diagnostics.Stopwatch.StartNew(); life.Elapsed < s_longestLife; number++)
        {
            Console.WriteLine(number);
            DB.SetInt("number", number + 1);
            DB.SetString("text", TextOf(number + 1));
            Task<bool> saved = DB.SaveBeside();
            host.RunUntil(() => saved.IsCompleted, seconds: float.MaxValue);
            if (!saved.Result)
                throw new IOException($"Save {number + 1} can't be written.");
        }
    }

    /// <summary>Hardly shrinks, so that writing takes a while.</summary>
    static string TextOf(int number) => new(new Random(number).GetItems<char>("abcdefghijklmnopqrstuvwxyz{}:,.0123456789", 100_000));
}
