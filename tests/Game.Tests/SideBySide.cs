using System.Reflection;
using Pebblewick.Tests.Cloud;
using Pebblewick.Tests.Shell;
using Pebblewick.Tests.Tutorial;
using Xunit.Abstractions;
using Xunit.Sdk;

[assembly: TestFramework("Pebblewick.Tests.SideBySide", "Pebblewick.Game.Tests")]
[assembly: TestCollectionOrderer("Pebblewick.Tests.SideBySide+LongestFirst", "Pebblewick.Game.Tests")]

namespace Pebblewick.Tests;

/// <summary>
/// Runs each test beside all others, as many at once as there are cores, since each has a game of its own. By itself the runner takes
/// the tests of a class one after another, and in the end most cores wait for the longest class.
/// </summary>
public sealed class SideBySide(IMessageSink log) : XunitTestFramework(log)
{
    protected override ITestFrameworkExecutor CreateExecutor(AssemblyName assembly) => new Executor(assembly, SourceInformationProvider, DiagnosticMessageSink);

    sealed class Executor(AssemblyName assembly, ISourceInformationProvider source, IMessageSink log) : XunitTestFrameworkExecutor(assembly, source, log)
    {
        static readonly PropertyInfo s_method = typeof(TestMethodTestCase).GetProperty(nameof(TestMethodTestCase.TestMethod))!;

        protected override void RunTestCases(IEnumerable<IXunitTestCase> tests, IMessageSink results, ITestFrameworkExecutionOptions options)
        {
            List<IXunitTestCase> all = [.. tests];
            all.ForEach(Separate);
            base.RunTestCases(all, results, options);
        }

        /// <summary>Gives a test a collection of its own: only collections run side by side. A copy of the test would not be known to who asked for it.</summary>
        static void Separate(IXunitTestCase test)
        {
            ITestClass group = test.TestMethod.TestClass;
            // Long values are cut off in the name of a test, and collections must differ in theirs.
            var collection = new TestCollection(group.TestCollection.TestAssembly, null, $"{test.DisplayName} {test.UniqueID}");
            s_method.SetValue(test, new TestMethod(new TestClass(collection, group.Class), test.TestMethod.Method));
        }
    }

    /// <summary>Begins with those that play for days: begun last, they would keep one core busy while all others rest.</summary>
    public sealed class LongestFirst : ITestCollectionOrderer
    {
        static readonly string[] s_longest =
        [
            nameof(StoryTests), nameof(ManyDaysTests), nameof(GamePlayerTests), nameof(ContentTests), nameof(KillTests),
            nameof(FirstHourTests), nameof(FirstHourRestartTests), nameof(LessonRestartTests),
        ];

        public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> tests) =>
            tests.OrderByDescending(static test => Array.Exists(s_longest, name => test.DisplayName.Contains($".{name}.", StringComparison.Ordinal)));
    }
}
