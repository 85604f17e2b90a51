namespace Pebblewick;

/// <summary>
/// Plays named animation presets: on an object, on a copy of it, or on something that flies over all screens. The setters of a play
/// chain, <see cref="BaseMode.Play"/> ends the chain. Every play ends and says so, whatever is missing.
/// </summary>
public static partial class AgileManager
{
    /// <summary>Flights that begin within this time lie above each other; later ones begin at the bottom again.</summary>
    const float OrderPause = 1;

    const int MaxOrder = 1000;

    public enum AgileOrder { Low, Middle, Top }

    static readonly List<BaseMode> s_waiting = [];
    static readonly List<TimedAction> s_timeActions = [];
    static readonly Queue<Action> s_over = [];

    static bool s_init;
    static SceneObject? s_panel;
    static readonly int[] s_orders = new int[3];
    static float s_lastOrderTime = float.NegativeInfinity;

    /// <summary>Shows what flies. It sees the same place as the camera of the windows.</summary>
    public static Camera? agileCamera { get; private set; }

    public static async Task Init()
    {
        if (s_init)
            return;
        s_init = true;
        await AgileDB.Load();
        SceneObject node = SceneObject.FindActive("Agile") ?? throw new InvalidOperationException("Agile node not found!");
        agileCamera = SceneObject.FindActive("AgileCamera")?.Get<Camera>() ?? throw new InvalidOperationException("AgileCamera not found!");
        Template panel = GameBundleManager.GetAsset<Template>("TweenAnimationPanel") ?? throw new InvalidOperationException("TweenAnimationPanel not found!");
        s_panel = panel.Create(node.Transform);
        s_panel.Get<Canvas>()!.Camera = agileCamera;
        s_panel.SetActive(true);
    }

    /// <summary>For every frame; more often does no harm.</summary>
    public static void Update()
    {
        while (s_over.TryDequeue(out Action? over))
            over();
        for (int i = 0; i < s_waiting.Count;)
        {
            if (!s_waiting[i].IsDue)
            {
                i++;
                continue;
            }
            BaseMode mode = s_waiting[i];
            s_waiting.RemoveAt(i);
            mode.PlayNow();
        }
        for (int i = 0; i < s_timeActions.Count;)
        {
            TimedAction timed = s_timeActions[i];
            if (Time.Now < timed.ExecTime || timed.Condition?.Invoke() == false)
            {
                i++;
                continue;
            }
            s_timeActions.RemoveAt(i);
            Listeners.Tell(timed.Action, timed.Target, static (action, target) => action(target), nameof(AgileManager));
        }
    }

    /// <summary>Does something with an object after a time.</summary>
    /// <param name="condition">As long as it says no, the action waits.</param>
    public static void AddTimeAction(float seconds, Action<SceneObject> action, SceneObject target, Func<bool>? condition = null) =>
        s_timeActions.Add(new(Time.Now + seconds, action, target, condition));

    /// <summary>Whether anything plays that will end.</summary>
    public static bool IsPlaying() => UIAgileObject.GetPlayingAgileCount() > 0;

    /// <summary>Brings all to its end at once, also what still waits for its start. Only timed actions are dropped.</summary>
    public static void StopAll()
    {
        BaseMode[] waiting = [.. s_waiting];
        s_waiting.Clear();
        s_timeActions.Clear();
        foreach (BaseMode mode in waiting)
            mode.Complete();
        UIAgileObject.StopAll();
    }

    /// <summary>A flying object.</summary>
    public static Mode1Agile Mode1(string agileName) => new(agileName);

    /// <summary>The preset on the object itself.</summary>
    public static Mode2Agile Mode2(string agileName, SceneObject? target) => new(agileName, target);

    /// <summary>The preset on a copy of the object, which is out of sight meanwhile.</summary>
    public static Mode3Agile Mode3(string agileName, SceneObject? target) => new(agileName, target);

    /// <inheritdoc cref="ModeGroup"/>
    public static Mode1Group Mode1s(string agileName, int count) => new(agileName, count);

    /// <inheritdoc cref="ModeGroup"/>
    public static Mode2Group Mode2s(string agileName, params SceneObject[] objs) => new(agileName, objs);

    /// <inheritdoc cref="AgileComplex"/>
    public static Mode1Agile Mode4(AgileComplex mergeAgile)
    {
        Mode1Agile? flight = null;
        int? group = null;
        foreach (AgileComplexData data in mergeAgile.datas)
        {
            Mode1Agile part = Mode1(data.agileName).Image(data.img, data.size).Depth(data.depth);
            if (flight == null)
            {
                flight = part;
                continue;
            }
            _ = data.group == group ? flight.MergeBrother(part) : flight.Merge(part);
            group = data.group;
        }
        return flight ?? throw new ArgumentException($"\"{mergeAgile.name}\" is empty.", nameof(mergeAgile));
    }

    /// <summary>The angle by which something that points upwards has to turn so that it points from one place to another, in degrees.</summary>
    public static float angle_360(Vector3 from, Vector3 to) => 90 + MathF.Atan2(from.Y - to.Y, from.X - to.X) * 180 / MathF.PI;

    /// <summary>The sorting order that puts a flight above those that began shortly before.</summary>
    static int GetDefaultAgileOrder(AgileOrder order)
    {
        ref int last = ref s_orders[(int)order];
        last = Time.Now - s_lastOrderTime > OrderPause || last >= MaxOrder - 1 ? 0 : last + 1;
        s_lastOrderTime = Time.Now;
        return (int)order * MaxOrder + last;
    }

    readonly record struct TimedAction(float ExecTime, Action<SceneObject> Action, SceneObject Target, Func<bool>? Condition);
}
