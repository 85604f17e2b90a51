using System.Text.Json;
using Pebblewick.TestHost;

namespace Pebblewick.Bench;

/// <summary>Two months of the whole game, started anew each week, as different people live them.</summary>
static class Days
{
    const int Count = 60;

    /// <summary>Days from one start to the next; in between the game stays open.</summary>
    const int Week = 7;

    /// <summary>Days that are told one by one; of the others only what came for the first time.</summary>
    static readonly int[] s_told = [1, 2, 3, 4, 5, 6, 7, 10, 14, 15, 20, 21, 25, 30, 35, 40, 45, 50, 55, 60];

    static readonly (PlayerKind Kind, int Leaves, int Returns)[] s_people =
    [
        (new("has an hour in one go", Sessions: 1, HoursBetween: 0, Minutes: 60, Pace: 1.8f, Slips: 5, Buys: true), 0, 0),
        (new("has ten minutes twice a day", Sessions: 2, HoursBetween: 10, Minutes: 10, Pace: 1.8f, Slips: 5, Buys: false), 0, 0),
        (PlayerKind.All[0], 0, 0),
        (PlayerKind.All[1] with { Name = "is away for two weeks" }, 8, 22),
        (PlayerKind.All[1] with { Name = "only likes the tiles", PrefersTiles = true }, 0, 0),
        (PlayerKind.All[3], 0, 0),
    ];

    /// <param name="people">Their places in the table; none for all.</param>
    public static void Tell(int[] people) =>
        Parallel.ForEach(people.Length > 0 ? people : [.. Enumerable.Range(0, s_people.Length)], static person => Console.WriteLine(Live(person)));

    /// <summary>Leaves what somebody has who has played this release for three weeks. All later ones are tested with it.</summary>
    public static void Keep()
    {
        string file = $"tests/Game.Tests/Saves/{JsonDocument.Parse(File.ReadAllText("content/release.json")).RootElement.GetProperty("version")}.save";
        File.WriteAllBytes(file, Live(person: 0, days: 3 * Week, [], [], [])["save"]);
        Console.WriteLine(file);
    }

    static string Live(int person)
    {
        List<string> story = [$"One who {s_people[person].Kind.Name}", "day  level  minutes  energy  diamonds  stars  left  orders  steps  sold  windows at start  in a row  buttons  tile coins  stages  won  little game  pieces  cards"];
        Dictionary<string, int> firsts = [];
        List<int> idle = [];
        Live(person, Count, firsts, idle, story);
        int longest = idle.Count == 0 ? 0 : idle.Select((day, i) => idle.Skip(i).TakeWhile((other, further) => other == day + further).Count()).Max();
        story.Add($"Villages done on days {string.Join(", ", firsts.Where(static first => first.Key.StartsWith("village", StringComparison.Ordinal)).Select(static first => first.Value))}. Nothing built on {idle.Count} days, {longest} of them in a row.\n");
        return string.Join('\n', story);
    }

    /// <returns>What is on the disk then.</returns>
    static Dictionary<string, byte[]> Live(int person, int days, Dictionary<string, int> firsts, List<int> idle, List<string> story)
    {
        Dictionary<string, byte[]> disk = [];
        for (int day = 1; day <= days; day += Week)
            Fresh.Game((person, day, disk, firsts, idle, story), static (game, it) => Live(game, it.person, it.day, it.disk, it.firsts, it.idle, it.story));
        return disk;
    }

    static void Live(TestGame game, int person, int first, Dictionary<string, byte[]> disk, Dictionary<string, int> firsts, List<int> idle, List<string> story)
    {
        (PlayerKind kind, int leaves, int returns) = s_people[person];
        if (first >= leaves && first < returns)
            return;
        foreach ((string file, byte[] bytes) in disk)
            game.Platform.Data.Write(file, bytes);
        game.Platform.Clock.Advance((first - 1) * 24 * 3600);
        MergeView.Create = LittleMergeLogic.CreateView = static () => new UnseenView();
        game.Step = 1 / 4f;
        game.Login(hasEvents: true, hasOffers: true);
        game.EnterVillage();
        var player = new StoryPlayer(game, kind, first);
        for (int day = first; day < Math.Min(first + Week, Count + 1); day++)
        {
            PlayedDay played = player.PlayDay();
            if (played.Steps == 0)
                idle.Add(day);
            bool isTold = s_told.Contains(day);
            if (isTold)
                story.Add($"{day,3}{Row(played)}");
            string[] news = [.. player.Firsts.Where(first => firsts.TryAdd(first.What, day)).Select(first => day == 1 ? $"{first.Seconds / 60:0} {first.What}" : first.What)];
            if (news.Length > 0)
                story.Add($"    {(isTold ? "" : $"day {day}: ")}{string.Join(", ", news)}");
        }
        if (game.ErrorLines.Count > 0)
            story.Add(string.Join('\n', game.ErrorLines.Distinct()));
        game.Platform.Input.Add(new(Engine.InputKind.Close));
        game.Frame();
        disk.Clear();
        foreach (string file in game.Platform.Data.List(""))
            disk[file] = game.Platform.Data.Read(file);
    }

    static string Row(PlayedDay day)
    {
        LocalUser user = LocalUser.Current;
        int buttons = Features.Entries(Entry.Place.MapLeft).Concat(Features.Entries(Entry.Place.MapRight)).Count(static entry => entry.IsShown());
        return $"{day.Level,7}{day.Seconds / 60,9:0}{day.Energy,8}{user.Diamond,10}{day.Stars,7}{user.Star,6}{day.Story + day.MadeUp,8}{day.Steps,7}{day.Sold,6}{day.WindowsAtStart,18}{day.WindowsInARow.Length,10}{buttons,9}"
            + $"{user.TileCoin,12}{day.Stages,8}{day.WonStages,5}{day.LittleMoves,13}{day.Pieces,8}{CardSeasonManager.Instance?.GetSeasonProgress().Owned,7}  {string.Join(' ', day.WindowsInARow)}";
    }
}

/// <summary>Nobody looks on.</summary>
sealed class UnseenView : MergeView;
