namespace Pebblewick;

/// <summary>
/// What the game uses of others. It comes with none of it: then players see no ads, and nothing is sent or written. Developers may put
/// <see cref="StandIns"/> there.
/// </summary>
/// <param name="FetchFlags">Numbers and texts that the team has set from afar.</param>
/// <param name="FetchInstallData">Which campaign brought the player.</param>
public sealed record OutsideServices(
    IAdNetwork Ads,
    IEventSink Events,
    Func<Task<Dictionary<string, string>>> FetchFlags,
    Func<Task<Dictionary<string, string>>> FetchInstallData)
{
    /// <summary>Where players have an account; null when the game knows no such platform.</summary>
    public ISocialNetwork? Social { get; init; }

    static OutsideServices? s_current;
    static bool s_isChosen;

    /// <summary>Chosen once, when the game first asks.</summary>
    public static OutsideServices? Current
    {
        get
        {
            if (!s_isChosen)
                Current = StandIns.Mode == StandIns.Answer.Off ? null : StandIns.Make();
            return s_current;
        }
        set => (s_current, s_isChosen, s_queue) = (value, true, value == null ? null : new EventQueue(value.Events));
    }

    static EventQueue? s_queue;

    /// <summary>Brings events to <see cref="Events"/>; null without services.</summary>
    public static EventQueue? Reports => Current == null ? null : s_queue;
}
