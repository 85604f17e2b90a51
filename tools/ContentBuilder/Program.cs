/*
 * Runs the content build from the command line and ends with 0 when it is done or 1 when anything
 * was thrown. With "--archive" and three values it writes a single archive and stops; otherwise
 * PublishTo decides between publishing to that folder and a plain run. Lacking translations are
 * only told of and don't fail the build.
 */
using Pebblewick.ContentBuilder;

try
{
    var build = new ContentBuild(Directory.GetCurrentDirectory());
    string? folder = Environment.GetEnvironmentVariable("PublishTo");   // a shell would change some paths
    if (args is ["--archive", var name, var program, var file])
    {
        Archive.Write(folder!, name, program, file);
        return 0;
    }
    if (folder is { Length: > 0 })
        build.Publish(folder);
    else
        build.Run();
    if (build.Untranslated.Count > 0)
        Console.WriteLine($"English stands in for texts that these languages lack: {string.Join(", ", build.Untranslated.Select(language => $"{language.Key} {language.Value}"))}. See artifacts/translate.");
    return 0;
}
catch (Exception error)
{
    // Parallel work throws its mistakes wrapped, perhaps in several layers. Flattened, stripped of
    // repeats and sorted, they print alike whichever thread failed first.
    IEnumerable<Exception> errors = error is AggregateException several ? several.Flatten().InnerExceptions : [error];
    foreach (string line in errors.Select(Line).Distinct().Order(StringComparer.Ordinal))
        Console.Error.WriteLine(line);
    return 1;
}

// In the form that MSBuild and editors turn into links.
static string Line(Exception error) => error is ContentException mistake
    ? $"{mistake.File}({mistake.Line}): error: {mistake.What}"
    : $"ContentBuilder: error: {error}";
