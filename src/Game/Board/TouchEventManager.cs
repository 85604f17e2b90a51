namespace Pebblewick;

/// <summary>
/// The fingers on the screen, for the boards and the map. A finger moves only past 5 pixels of the screen, and then in every frame until
/// it leaves; one that has moved taps nothing.
/// </summary>
public static class TouchEventManager
{
    public static event Action<Finger> OnTouchBegin
    {
        add => Host.Current.Fingers.Down += value;
        remove => Host.Current.Fingers.Down -= value;
    }

    /// <summary>In every frame in which the finger is down, whether it moves or not.</summary>
    public static event Action<Finger> OnTouchStay
    {
        add => Host.Current.Fingers.Stayed += value;
        remove => Host.Current.Fingers.Stayed -= value;
    }

    public static event Action<Finger> OnTouchMove
    {
        add => Host.Current.Fingers.Moved += value;
        remove => Host.Current.Fingers.Moved -= value;
    }

    public static event Action<Finger> OnTouchEnd
    {
        add => Host.Current.Fingers.Up += value;
        remove => Host.Current.Fingers.Up -= value;
    }

    /// <summary>Comes before the end of the touch.</summary>
    public static event Action<Finger> OnTouchTap
    {
        add => Host.Current.Fingers.Tapped += value;
        remove => Host.Current.Fingers.Tapped -= value;
    }
}
