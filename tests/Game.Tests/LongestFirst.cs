using Pebblewick.Tests.Cloud;
using Pebblewick.Tests.Shell;
using Pebblewick.Tests.Tutorial;
using Xunit.Sdk;
using Xunit.v3;

// Each test has a game of its own, so it runs beside all others, as many at once as there are cores. By itself the runner takes the tests
// of a class one after another, and in the end most cores wait for the longest class.
[assembly: Parallelization(Mode = ParallelMode.All)]
// Only classes of the same collection can be put in order.
[assembly: CollectionBehavior(CollectionBehavior.CollectionPerAssembly)]
[assembly: TestClassOrderer(typeof(Pebblewick.Tests.LongestFirst))]

namespace Pebblewick.Tests;

/// <summary>Begins with those that play for days: begun last, they would keep one core busy while all others rest.</summary>
public sealed class LongestFirst : ITestClassOrderer
{
    static readonly string[] s_longest =
    [
        nameof(StoryTests), nameof(ManyDaysTests), nameof(GamePlayerTests), nameof(ContentTests), nameof(KillTests),
        nameof(FirstHourTests), nameof(FirstHourRestartTests), nameof(LessonRestartTests),
    ];

    public IReadOnlyCollection<T?> OrderTestClasses<T>(IReadOnlyCollection<T?> classes) where T : notnull, ITestClass =>
        [.. classes.OrderByDescending(static it => s_longest.Contains(it?.TestClassSimpleName))];
}
