using System.Diagnostics;
using System.Reflection;
using System.Runtime.Loader;

namespace Pebblewick.TestHost;

/// <summary>
/// Gives a test a game of its own. The game is made of static services, so its assemblies and the test's are loaded once more
/// for each test, and the test's lambda runs there; tests run side by side and nothing has to be reset. The libraries stay shared.
/// </summary>
/// <remarks>
/// No thread that has run a game may end before the process does. With it go its thread statics of the game's types, and .NET 10 then
/// also frees statics of games that still run: they read null or foreign memory, and some time later the process goes down.
/// </remarks>
[StackTraceHidden]
public static class Fresh
{
    /// <summary>So many games are let go together: what they hold is given back late, but collecting after each takes too long.</summary>
    const int GamesPerCollection = 16;

    /// <summary>The setting that keeps the threads of the pool, in tests/runtimeconfig.template.json.</summary>
    const string ThreadsToKeepAlive = "System.Threading.ThreadPool.ThreadsToKeepAlive";

    static int s_games;

    /// <summary>Runs a lambda that captures nothing, which the word <c>static</c> in front of it makes sure of.</summary>
    public static void Game(Action<TestGame> test) => Run(test, static (game, again, target) =>
        game.GetMethod(nameof(TestGame.Run))!.CreateDelegate<Action<MethodInfo, object?>>()(again, target));

    /// <summary>The same for the cases of a table. Their values cross over, so they may only be of types that the libraries have.</summary>
    public static void Game<T>(T value, Action<TestGame, T> test) => Run(test, (game, again, target) =>
        game.GetMethod(nameof(TestGame.RunCase))!.MakeGenericMethod(typeof(T)).CreateDelegate<Action<MethodInfo, object?, T>>()(again, target, value));

    static void Run(Delegate test, Action<Type, MethodInfo, object?> start)
    {
        MethodInfo method = test.Method;
        if (test.Target != null && test.Target.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic).Length > 0)
            throw new ArgumentException($"{method.DeclaringType}: the test captures something; write \"static game => …\".");
        if (AppContext.GetData(ThreadsToKeepAlive) is not "-1")
            throw new InvalidOperationException($"The project needs tests/runtimeconfig.template.json as its UserRuntimeConfig: {ThreadsToKeepAlive} is not -1.");
        var context = new GameContext();
        try
        {
            Assembly assembly = context.LoadFromAssemblyPath(method.Module.Assembly.Location);
            var again = (MethodInfo)assembly.ManifestModule.ResolveMethod(method.MetadataToken)!;
            object? target = again.IsStatic ? null : Activator.CreateInstance(again.DeclaringType!, nonPublic: true);
            start(again.GetParameters()[0].ParameterType, again, target);
        }
        finally
        {
            context.Unload();
            if (Interlocked.Increment(ref s_games) % GamesPerCollection == 0)
                Collect();
        }
    }

    /// <summary>The first run ends what waits to be finalized, the second frees what that held. Both give the memory back to the system.</summary>
    static void Collect()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        GC.WaitForPendingFinalizers();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
    }

    sealed class GameContext() : AssemblyLoadContext(isCollectible: true)
    {
        protected override Assembly? Load(AssemblyName name)
        {
            string path = Path.Combine(AppContext.BaseDirectory, name.Name + ".dll");
            return name.Name!.StartsWith("Pebblewick", StringComparison.Ordinal) && File.Exists(path) ? LoadFromAssemblyPath(path) : null;
        }
    }
}
