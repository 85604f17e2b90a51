using System.Collections;
using System.Diagnostics;
using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.ExceptionServices;
using System.Text.Json;
using System.Text.Json.Serialization;
using Xunit.Sdk;

namespace Pebblewick.TestHost;

/// <summary>
/// Gives a test a game of its own. The game is made of static services, so the test's lambda runs in a new process: this assembly is its
/// program. Tests run side by side, and nothing has to be reset.
/// </summary>
[StackTraceHidden]
public static class Fresh
{
    /// <summary>What the lambda threw, as the runner tells it.</summary>
    sealed record Fault(string Message, string? Stack);

    static readonly JsonSerializerOptions s_json = new() { IncludeFields = true, NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals };

    /// <summary>For a game that hangs. Many tests play for days, and share the machine with others.</summary>
    static readonly TimeSpan s_patience = TimeSpan.FromMinutes(30);

    static bool s_isUsed;

    /// <summary>Runs a lambda that captures nothing, which the word <c>static</c> in front of it makes sure of.</summary>
    public static void Game(Action<TestGame> test) => Run(test, "null", Play);

    /// <summary>
    /// The same with a value, which crosses over as JSON, so it may only be of types that the libraries have. Collections in it come back as the
    /// lambda left them.
    /// </summary>
    public static void Game<T>(T value, Action<TestGame, T> test) =>
        GiveBack(JsonSerializer.Deserialize<T>(Run(test, JsonSerializer.Serialize(value, s_json), PlayCase<T>), s_json), value);

    /// <param name="play">What the new process does with the rest.</param>
    /// <returns>The value as the lambda left it.</returns>
    static string Run(Delegate test, string value, Func<MethodInfo, object?, string, string> play)
    {
        MethodInfo method = test.Method;
        if (test.Target != null && test.Target.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic).Length > 0)
            throw new ArgumentException($"{method.DeclaringType}: the test captures something; write \"static game => …\".");
        // A debugger sees only this process. It has room for one game.
        if (Debugger.IsAttached && !Interlocked.Exchange(ref s_isUsed, true))
            return play(method, test.Target, value);
        string tests = Path.ChangeExtension(method.Module.Assembly.Location, null);
        using Process game = Process.Start(new ProcessStartInfo("dotnet",
        [
            "exec", "--depsfile", tests + ".deps.json", "--runtimeconfig", tests + ".runtimeconfig.json",
            typeof(Fresh).Assembly.Location, Path.GetFileName(tests), $"{method.MetadataToken}",
        ])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            Environment = { ["DOTNET_EnableWriteXorExecute"] = "0" },   // it guards against attacks, and makes each start slower
        })!;
        bool hangs = false;
        using var patience = new System.Threading.Timer(_ =>
        {
            hangs = true;
            game.Kill();
        }, null, Debugger.IsAttached ? Timeout.InfiniteTimeSpan : s_patience, Timeout.InfiniteTimeSpan);
        Task<string> errors = game.StandardError.ReadToEndAsync();
        game.StandardInput.WriteLine(value);
        game.StandardInput.Flush();
        string result = game.StandardOutput.ReadToEnd();
        game.WaitForExit();
        if (hangs)
            throw new XunitException($"The test didn't end in {s_patience.TotalMinutes} minutes.");
        if (game.ExitCode == 0 && result.Length > 0)
            return result;
        Fault fault = result.Length > 0 ? JsonSerializer.Deserialize<Fault>(result)! : new($"The game went down with {game.ExitCode}: {errors.Result}", null);
        var error = new XunitException(fault.Message);
        throw fault.Stack == null ? error : ExceptionDispatchInfo.SetRemoteStackTrace(error, fault.Stack);
    }

    static void GiveBack(object? from, object? to)
    {
        if (to is ITuple values)
        {
            for (int i = 0; i < values.Length; i++)
                GiveBack(((ITuple)from!)[i], values[i]);
        }
        else if (to is Array array)
            ((Array)from!).CopyTo(array, 0);
        else if (to is IEnumerable and not string)
            Refill((dynamic)from!, (dynamic)to);
    }

    static void Refill<T>(ICollection<T> from, ICollection<T> to)
    {
        to.Clear();
        foreach (T item in from)
            to.Add(item);
    }

    /// <summary>Runs one lambda.</summary>
    /// <param name="args">The name of its assembly, and its number there.</param>
    static int Main(string[] args)
    {
        using var answer = new StreamWriter(Console.OpenStandardOutput());
        Console.SetOut(Console.Error);
        string value = Console.ReadLine()!;
        new Thread(EndWithParent) { IsBackground = true }.Start();
        try
        {
            var test = (MethodInfo)Assembly.Load(args[0]).ManifestModule.ResolveMethod(int.Parse(args[1], CultureInfo.InvariantCulture))!;
            object? target = test.IsStatic ? null : Activator.CreateInstance(test.DeclaringType!, nonPublic: true);
            Func<MethodInfo, object?, string, string> play = test.GetParameters() is [_, var given]
                ? typeof(Fresh).GetMethod(nameof(PlayCase), BindingFlags.Static | BindingFlags.NonPublic)!.MakeGenericMethod(given.ParameterType).CreateDelegate<Func<MethodInfo, object?, string, string>>()
                : Play;
            answer.Write(play(test, target, value));
            return 0;
        }
        catch (Exception error)
        {
            answer.Write(JsonSerializer.Serialize(new Fault(Tell(error), error.StackTrace)));
            return 1;
        }
    }

    static string Play(MethodInfo test, object? target, string value)
    {
        using var game = new TestGame(test.Module.Assembly);
        test.CreateDelegate<Action<TestGame>>(target)(game);
        return value;
    }

    static string PlayCase<T>(MethodInfo test, object? target, string value)
    {
        using var game = new TestGame(test.Module.Assembly);
        T given = JsonSerializer.Deserialize<T>(value, s_json)!;
        test.CreateDelegate<Action<TestGame, T>>(target)(game, given);
        return JsonSerializer.Serialize(given, s_json);
    }

    /// <summary>Nothing more is written to this process: its input ends when its parent does, however that comes to its end.</summary>
    static void EndWithParent()
    {
        Console.In.ReadToEnd();
        Process.GetCurrentProcess().Kill();
    }

    static string Tell(Exception error) =>
        (error is XunitException ? "" : $"{error.GetType()} : ") + error.Message + (error.InnerException is { } inner ? $"\n---- {Tell(inner)}\n{inner.StackTrace}" : "");
}
