/*
 * Passes each subscription straight on to the finger events of the current Host and keeps no list
 * of its own. Whoever adds a handler must remove the same one, as the events here are static and
 * would hold on to its owner.
 */
namespace Pebblewick;

/// <summary>The fingers on the screen, for the boards.</summary>
public static class TouchEventManager
{
    public static event Action<Finger> OnTouchBegin
    {
        add => Host.Current.Fingers.Down += value;
        remove => Host.Current.Fingers.Down -= value;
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
}
