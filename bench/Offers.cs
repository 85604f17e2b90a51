/*
 * Plays the same month of the whole game once for each entry of s_choices and prints one account
 * apiece, so the accounts differ by the offers taken. Tell runs the games in parallel; each fills
 * only its own slot, so they print in the order of s_choices whichever ends first. Play carries
 * its text out of the game through a temporary file.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Bench;

/// <summary>What somebody who takes all offers has in a month, beside one who takes none, and beside what the board gives both.</summary>
static class Offers
{
    const int Days = 30;
    const string AllDiamonds = "TotalGetDiamond";

    static readonly PlayerKind.Offers[] s_choices = [PlayerKind.Offers.None, PlayerKind.Offers.All];

    public static void Tell()
    {
        string[] accounts = new string[s_choices.Length];
        Parallel.For(0, accounts.Length, choice => accounts[choice] = Play(choice));
        foreach (string account in accounts)
            Console.WriteLine(account);
    }

    static string Play(int choice)
    {
        string file = Path.GetTempFileName();
        Fresh.Game((choice, file), static (game, values) =>
        {
            PlayerKind kind = PlayerKind.All[1] with { Takes = s_choices[values.choice] };
            // Kind and seed are the same for each choice; only Takes differs.
            var player = new StoryPlayer(game, kind, seed: 1);
            int energy = 0, start = DB.GetInt(AllDiamonds);
            for (int day = 0; day < Days; day++)
                energy += player.PlayDay().Energy;
            // Disposed when the lambda ends, so the text is complete before it is read and deleted
            // below.
            using var account = new StreamWriter(values.file);
            account.WriteLine($"Takes {kind.Takes}, and is at level {LocalUser.Current.MergeLevel} after {Days} days\n{"",-28}times  energy  diamonds  items in diamonds");
            // What remains without the offers: 3000 energy in all with 400 from Income shows 2600.
            // Diamonds are the growth of the counter since start, less those of Income.
            account.WriteLine($"{"board, levels, free refills",-28}{"",5}{energy - player.Income.Values.Sum(static income => income.Energy),8}{DB.GetInt(AllDiamonds) - start - player.Income.Values.Sum(static income => income.Diamonds),10}");
            foreach ((string name, (int times, int moreEnergy, int diamonds, int items)) in player.Income.OrderByDescending(static income => income.Value.Diamonds + income.Value.Items))
                account.WriteLine($"{name,-28}{times,5}{moreEnergy,8}{diamonds,10}{items,10}");
            account.WriteLine(string.Join('\n', game.ErrorLines.Distinct()));
        });
        string told = File.ReadAllText(file);
        File.Delete(file);
        return told;
    }
}
