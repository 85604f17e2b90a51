namespace Pebblewick.Engine;

/// <summary>Keys that went down in this frame.</summary>
public static class Keys
{
    static readonly Dictionary<Key, int> s_frames = [];
    static readonly List<InputEvent> s_typed = [];
    static int s_typedFrame;

    internal static void Add(InputEvent e)
    {
        if (e.Kind is not (InputKind.KeyDown or InputKind.Text))
            return;
        int frame = Time.Frame + 1;   // input is taken before the frame counts up
        if (e.Kind == InputKind.KeyDown)
            s_frames[e.Key] = frame;
        if (s_typedFrame != frame)
            s_typed.Clear();
        s_typedFrame = frame;
        s_typed.Add(e);
    }

    public static bool WentDown(Key key) => s_frames.TryGetValue(key, out int frame) && frame == Time.Frame;

    /// <summary>Keys and texts of this frame in the order in which they came, a held key again and again.</summary>
    internal static IReadOnlyList<InputEvent> Typed => s_typedFrame == Time.Frame ? s_typed : [];
}
