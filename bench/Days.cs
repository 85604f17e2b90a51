using System.Text.Json;
using Pebblewick.TestHost;
// What is left of energy, stars and diamonds at the end of a day, and so many pets are grown up. It crosses from one game to the next.
using Account = (int Day, int Steps, int Sold, int Energy, int Stars, int Diamonds, int Pets, int Minutes);

namespace Pebblewick.Bench;

/// <summary>Two months of the whole game, started anew each week, as different people live them.</summary>
static class Days
{
    const int Count = 60;

    /// <summary>Days from one start to the next; in between the game stays open.</summary>
    const int Week = 7;

    /// <summary>Days that are told one by one; of the others only what came for the first time.</summary>
    static readonly int[] s_told = [1, 2, 3, 4, 5, 6, 7, 10, 14, 15, 20, 21, 25, 30, 35, 40, 45, 50, 55, 60];

    /// <summary>Among what came for the first time, with the minute of play in place of the day.</summary>
    const string Thirst = "minute without energy";

    /// <summary>Days whose diamonds stand in the summary.</summary>
    static readonly int[] s_quarters = [15, 30, 45, 60];

    /// <summary>Days whose unspent stars stand there.</summary>
    static readonly int[] s_starDays = [7, 30, 60];

    static readonly (PlayerKind Kind, int Leaves, int Returns)[] s_people =
    [
        (new("has an hour in one go", Sessions: 1, HoursBetween: 0, Minutes: 60, Pace: 1.8f, Slips: 5, Buys: true), 0, 0),
        (new("has ten minutes twice a day", Sessions: 2, HoursBetween: 10, Minutes: 10, Pace: 1.8f, Slips: 5, Buys: false), 0, 0),
        (PlayerKind.All[0], 0, 0),
        (PlayerKind.All[1] with { Name = "is away for two weeks" }, 8, 22),
        (PlayerKind.All[1] with { Name = "only likes the tiles", PrefersTiles = true }, 0, 0),
        (PlayerKind.All[3], 0, 0),
        (new("takes all that he can get", Sessions: 2, HoursBetween: 10, Minutes: 30, Pace: 1.8f, Slips: 5, Buys: true, PlayerKind.Offers.All), 0, 0),
    ];

    /// <param name="people">Their places in the table; none for all.</param>
    public static void Tell(int[] people)
    {
        string[] sums = new string[s_people.Length];
        Parallel.ForEach(people.Length > 0 ? people : [.. Enumerable.Range(0, s_people.Length)], person =>
        {
            (string story, sums[person]) = Live(person);
            Console.WriteLine(story);
        });
        Console.WriteLine($"{"",-28}  no energy in minute  stars: day 7    30    60  villages done on day  nothing built  sold  at most  energy left  diamonds: day 15  30  45  60  pets grown  on day  minutes: least  middle  most");
        Console.WriteLine(string.Join('\n', sums.Where(static sum => sum != null)));
    }

    /// <summary>Leaves what somebody has who has played this release for three weeks. All later ones are tested with it.</summary>
    public static void Keep()
    {
        string file = $"tests/Game.Tests/Saves/{JsonDocument.Parse(File.ReadAllText("content/release.json")).RootElement.GetProperty("version")}.save";
        File.WriteAllBytes(file, Live(person: 0, days: 3 * Week, [], [], [])["save"]);
        Console.WriteLine(file);
    }

    static (string Story, string Sum) Live(int person)
    {
        List<string> story = [$"One who {s_people[person].Kind.Name}", "day  level  minutes  energy  diamonds  stars  left  orders  steps  sold  windows at start  in a row  buttons  tile coins  stages  won  little game  pieces  cards"];
        Dictionary<string, int> firsts = [];
        List<Account> accounts = [];
        Live(person, Count, firsts, accounts, story);
        string villages = string.Join(' ', firsts.Where(static first => first.Key.StartsWith("village", StringComparison.Ordinal)).Select(static first => first.Value));
        story.Add($"Nothing built on days {string.Join(", ", accounts.Where(static day => day.Steps == 0).Select(static day => day.Day))}.\n");
        return (string.Join('\n', story), Sum(s_people[person].Kind.Name, accounts, firsts.GetValueOrDefault(Thirst), villages));
    }

    static string Sum(string name, List<Account> accounts, int thirst, string villages)
    {
        string stars = string.Concat(s_starDays.Select(day => $"{accounts.FindLast(account => account.Day <= day).Stars,6}"));
        int[] minutes = [.. accounts.Select(static day => day.Minutes).Order()];
        int pets = accounts[^1].Pets;
        string diamonds = string.Concat(s_quarters.Select(quarter => $"{accounts.FindLast(day => day.Day <= quarter).Diamonds,5}"));
        return $"{name,-28}{thirst,21}{stars,20}{villages,23}{accounts.Count(static day => day.Steps == 0),15}{accounts.Sum(static day => day.Sold),6}{accounts.Max(static day => day.Sold),9}{accounts.Average(static day => day.Energy),13:0}{diamonds,27}{pets,12}"
            + $"{accounts.Find(day => day.Pets == pets).Day,8}{minutes[0],16}{minutes[minutes.Length / 2],8}{minutes[^1],6}";
    }

    static int GrownPets() => PetManager.Instance is { m_isActive: true } pets ? pets.GetPetConfigs().Count(pet => pets.GetPetState(pet.id) == PetManager.PetState.MaxLevel) : 0;

    /// <returns>What is on the disk then.</returns>
    static Dictionary<string, byte[]> Live(int person, int days, Dictionary<string, int> firsts, List<Account> accounts, List<string> story)
    {
        Dictionary<string, byte[]> disk = [];
        for (int day = 1; day <= days; day += Week)
            Fresh.Game((person, day, disk, firsts, accounts, story), static (game, it) => Live(game, it.person, it.day, it.disk, it.firsts, it.accounts, it.story));
        return disk;
    }

    static void Live(TestGame game, int person, int first, Dictionary<string, byte[]> disk, Dictionary<string, int> firsts, List<Account> accounts, List<string> story)
    {
        (PlayerKind kind, int leaves, int returns) = s_people[person];
        if (first >= leaves && first < returns)
            return;
        game.Platform.Data.CopyFrom(disk);
        game.Platform.Clock.Advance((first - 1) * 24 * 3600);
        MergeView.Create = LittleMergeLogic.CreateView = static () => new UnseenView();
        game.Step = 1 / 4f;
        game.Login(hasEvents: true, hasOffers: true);
        game.EnterVillage();
        var player = new StoryPlayer(game, kind, first);
        for (int day = first; day < Math.Min(first + Week, Count + 1); day++)
        {
            PlayedDay played = player.PlayDay();
            accounts.Add((day, played.Steps, played.Sold, HeartManager.heartCount, LocalUser.Current.Star, LocalUser.Current.Diamond, GrownPets(), (int)(played.Seconds / 60)));
            if (player.Firsts.Find(static first => first.What == StoryPlayer.NoEnergy) is { Seconds: > 0 and var thirst })
                firsts.TryAdd(Thirst, (int)((first == 1 ? 0 : accounts.Where(account => account.Day < first).Sum(static account => account.Minutes)) + thirst / 60));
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
        game.Platform.Data.CopyTo(disk);
    }

    static string Row(PlayedDay day)
    {
        LocalUser user = LocalUser.Current;
        int buttons = Features.Entries(Entry.Place.MapLeft).Concat(Features.Entries(Entry.Place.MapRight)).Count(static entry => entry.IsShown());
        return $"{day.Level,7}{day.Seconds / 60,9:0}{day.Energy,8}{user.Diamond,10}{day.Stars,7}{user.Star,6}{day.Story + day.MadeUp,8}{day.Steps,7}{day.Sold,6}{day.WindowsAtStart,18}{day.WindowsInARow.Length,10}{buttons,9}"
            + $"{user.TileCoin,12}{day.Stages,8}{day.WonStages,5}{day.LittleMoves,13}{day.Pieces,8}{CardSeasonManager.Instance?.GetSeasonProgress().Owned,7}  {string.Join(' ', day.WindowsInARow)}";
    }
}

/// <summary>Nobody looks on. It only opens cells that waited for the player's level, as the real one does.</summary>
sealed class UnseenView : MergeView
{
    public override void ShowView(Action? onComplete)
    {
        MergeLogic.Instance?.TryUnlockGrid();
        base.ShowView(onComplete);
    }
}
