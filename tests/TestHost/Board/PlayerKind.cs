namespace Pebblewick.TestHost;

/// <summary>How somebody plays.</summary>
/// <param name="Sessions">A day.</param>
/// <param name="HoursBetween">From the end of a session to the next one.</param>
/// <param name="Minutes">The longest session. It ends sooner when there is nothing left to do.</param>
/// <param name="Pace">Seconds from one move to the next.</param>
/// <param name="Slips">Of 100 moves so many are made without a look at the orders.</param>
/// <param name="Buys">Whether diamonds go into energy.</param>
/// <param name="Takes">Which of the things that have a price.</param>
/// <param name="PrefersTiles">Whether he plays on the board only for the coins of the tile game.</param>
public sealed record PlayerKind(
    string Name, int Sessions, float HoursBetween, int Minutes, float Pace, int Slips, bool Buys, PlayerKind.Offers Takes = PlayerKind.Offers.OfEvents, bool PrefersTiles = false)
{
    public enum Offers { None, OfEvents, All }

    public static readonly PlayerKind[] All =
    [
        new("comes five times a day", Sessions: 5, HoursBetween: 3, Minutes: 30, Pace: 1.6f, Slips: 3, Buys: true),
        new("comes twice a day", Sessions: 2, HoursBetween: 10, Minutes: 30, Pace: 1.6f, Slips: 3, Buys: false),
        new("stays long", Sessions: 3, HoursBetween: 3, Minutes: 120, Pace: 1.3f, Slips: 1, Buys: true),
        new("merges badly", Sessions: 3, HoursBetween: 4, Minutes: 30, Pace: 2.2f, Slips: 30, Buys: false),
    ];
}
