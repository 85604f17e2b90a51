/*
 * Simulates the first thirty minutes of six fresh games in parallel and prints one table for each.
 * Tell gives every seed its own game and its own slot in an array, so the tables come out in seed
 * order however the threads finish. Live logs in, opens the board and lets a StoryPlayer play one
 * session per row. The player's counters only run on, so Live keeps the totals of the row before
 * and prints the differences. Describe words the open orders below each row.
 */
using System.Globalization;
using Pebblewick.TestHost;

namespace Pebblewick.Bench;

/// <summary>The first half hour in the whole game, minute by minute: whether something is built often enough, and what there is to do when energy is gone.</summary>
static class Beginning
{
    const int Minutes = 30, Players = 6;

    /// <summary>They play a minute at a time. Talks and lessons come on top of it.</summary>
    static readonly PlayerKind[] s_kinds =
    [
        new("begins", Sessions: 1, HoursBetween: 0, Minutes: 1, Pace: 1.8f, Slips: 5, Buys: false),
        new("takes all that he can get", Sessions: 1, HoursBetween: 0, Minutes: 1, Pace: 1.8f, Slips: 5, Buys: false, PlayerKind.Offers.All),
        new("takes his time, and all that he can get", Sessions: 1, HoursBetween: 0, Minutes: 1, Pace: 2.5f, Slips: 5, Buys: false, PlayerKind.Offers.All),
    ];

    public static void Tell()
    {
        string[] stories = new string[Players];
        Parallel.For(0, Players, seed =>
        {
            List<string> story = [];
            Fresh.Game((seed, story), static (game, it) => Live(game, it.seed, it.story));
            stories[seed] = string.Join('\n', story);
        });
        Console.WriteLine(string.Join("\n\n", stories));
    }

    static void Live(TestGame game, int seed, List<string> story)
    {
        // Seeds 0 and 3 get the first kind, 1 and 4 the second, 2 and 5 the third, so each kind is
        // played with two different seeds.
        PlayerKind kind = s_kinds[seed % s_kinds.Length];
        story.Add($"One who {kind.Name}");
        story.Add("minute  level  energy  stars  next step  orders  built  what came for the first time");
        MergeView.Create = static () => new UnseenView();
        game.Step = 1 / 4f;
        game.Login(hasEvents: true, hasOffers: true);
        game.EnterVillage();
        game.OpenBoard();
        var player = new StoryPlayer(game, kind, seed);
        PlayedDay day = player.Day;
        int told = 0, orders = 0, steps = 0, lastStep = 0, longest = 0;
        for (int minute = 1; minute <= Minutes; minute++)
        {
            float begun = player.Played;
            player.PlaySession();
            // A session that adds no playing time ends the table early; the summary and the errors
            // below are still written.
            if (player.Played == begun)
            {
                story.Add("Nothing is left to do.");
                break;
            }
            story.Add(string.Create(CultureInfo.InvariantCulture,
                $"{minute,6}{LocalUser.Current.MergeLevel,7}{HeartManager.heartCount,8}{LocalUser.Current.Star,7}{player.NextPrice,11}{day.Story + day.MadeUp - orders,8}{day.Steps - steps,7}  ")
                + string.Join(", ", player.Firsts.Skip(told).Select(static first => first.What)));
            story.Add($"        open: {string.Join(", ", StoryPlayer.OpenOrders.Select(Describe))}");
            lastStep = day.Steps > steps ? minute : lastStep;
            // The gap is taken every minute, so a dry end counts too. With steps in minutes 3 and
            // 7 only, it is 3 in minute 6 and 23 in minute 30. Both lines need the old value of
            // steps, which is overwritten right after.
            longest = Math.Max(longest, minute - lastStep);
            (told, orders, steps) = (player.Firsts.Count, day.Story + day.MadeUp, day.Steps);
        }
        story.Add($"{steps} steps; at most {longest} minutes without one.");
        story.AddRange(game.ErrorLines.Distinct());
    }

    /// <summary>What an order asks for, and whether it has to wait for a producer.</summary>
    static string Describe(MergeTask.TaskItem order) =>
        string.Join(" + ", order.collects.Select(static need => MergeDataManager.Instance!.GetItemIcon(need.mergeId))) + (StoryPlayer.IsInReach(order) ? "" : " (can't be made)");
}
