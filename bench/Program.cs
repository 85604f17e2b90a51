// What engine and game cost, each beside its limit. Ends with code 1 when a limit is broken.
//   dotnet run -c Release --project bench        without a display: xvfb-run -a -s "-screen 0 1200x2500x24" dotnet run …
using Pebblewick.Bench;

if (args is [var part])
{
    Start.Run(part);
    return 0;
}

List<Result> results =
[
    Start.Measure(),
    .. Drawing.Measure(),   // opens the window of this process,
    .. Frames.Measure(),    // which these don't need
    Saving.Measure(),
];

Console.WriteLine(Result.Header);
foreach (Result result in results)
    Console.WriteLine(result);
return results.Exists(result => result.IsBroken) ? 1 : 0;
