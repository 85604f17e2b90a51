namespace Pebblewick.Engine;

/// <summary>Keys that went down in this frame.</summary>
public static class Keys
{
    static readonly Dictionary<Key, int> s_frames = [];

    internal static void Add(InputEvent e)
    {
        if (e.Kind == InputKind.KeyDown)
            s_frames[e.Key] = Time.Frame + 1;   // input is taken before the frame counts up
    }

    public static bool WentDown(Key key) => s_frames.TryGetValue(key, out int frame) && frame == Time.Frame;
}
