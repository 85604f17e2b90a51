// What engine and game cost, each beside its limit. Ends with code 1 when a limit is broken.
//   dotnet run -c Release --project bench              without a display: xvfb-run -a -s "-screen 0 1200x2500x24" dotnet run …
//   dotnet run -c Release --project bench play 1000    plays 1000 games on the board by chance, and tells what went wrong
//   dotnet run -c Release --project bench play 1 7     plays only the seventh
//   dotnet run -c Release --project bench windows 100  plays 100 games with all windows, resizing and restarts, in the same way
//   dotnet run -c Release --project bench learn 20     lets 20 players who know nothing of the game find through its first hour
//   dotnet run -c Release --project bench story        lets several kinds of players play two weeks, and tells how each day went
//   dotnet run -c Release --project bench days         lets seven kinds of people live two months in the whole game, and tells what came of it
//   dotnet run -c Release --project bench days 1 4     only these, from 0
//   dotnet run -c Release --project bench begin        tells the first half hour of some players minute by minute, with what is asked of them
//   dotnet run -c Release --project bench save         leaves the save of a whole player of this release for the tests
//   dotnet run -c Release --project bench rankings     lets lazy, middling and keen players win or lose the rankings of some weeks
//   dotnet run -c Release --project bench offers       tells what a month gives to those who take all offers, and to those who take none
//   dotnet run -c Release --project bench hour         plays everything in its window for an hour, and tells the memory of each minute
//   dotnet run -c Release --project bench hour 20 1920 1080    for 20 minutes, in a window of this size
//   dotnet run -c Release --project bench tiles        lets careless, middling and careful players play all stages of the tile game
//   dotnet run -c Release --project bench tiles 12 40  only these
using Pebblewick.Bench;

switch (args)
{
    case []:
        break;
    case ["play" or "windows" or "learn", var count, .. var first]:
        Action<int> play = args[0] == "play" ? Player.PlayBoard : args[0] == "learn" ? Player.Learn : count == "1" ? Player.PlayGame : Player.PlayApart;
        return Player.Run(play, first is [var seed] ? int.Parse(seed) : 1, int.Parse(count)) > 0 ? 1 : 0;
    case ["story", .. var chance]:
        Player.TellStory(chance is [var number] ? int.Parse(number) : 1);
        return 0;
    case ["rankings"]:
        Rankings.Tell();
        return 0;
    case ["days", .. var people]:
        Days.Tell([.. people.Select(int.Parse)]);
        return 0;
    case ["begin"]:
        Beginning.Tell();
        return 0;
    case ["save"]:
        Days.Keep();
        return 0;
    case ["offers"]:
        Offers.Tell();
        return 0;
    case ["tiles", .. var numbers]:
        Tiles.Tell([.. numbers.Select(int.Parse)]);
        return 0;
    case ["hour", .. var numbers]:
        int[] given = [.. numbers.Select(int.Parse)];
        Hour.Play(given is [var minutes, ..] ? minutes : 60, given is [_, var width, var height] ? (width, height) : (720, 1600));
        return 0;
    case [Start.Game or Start.EmptyWindow]:
        Start.Run(args[0]);
        return 0;
    default:
        Console.Error.WriteLine($"There is no measurement \"{string.Join(' ', args)}\". The first lines of bench/Program.cs have them all.");
        return 2;
}

List<Result> results =
[
    .. Start.Measure(),
    .. Drawing.Measure(),   // opens the window of this process,
    .. Frames.Measure(),    // which these don't need
    Saving.Measure(),
    .. Board.Measure(),
];

Console.WriteLine(Result.Header);
foreach (Result result in results)
    Console.WriteLine(result);
return results.Exists(result => result.IsBroken) ? 1 : 0;
