namespace Pebblewick.Engine;

/// <summary>The running engine: it owns the scene and moves everything, one <see cref="Frame"/> at a time.</summary>
public sealed class Host
{
    const float FixedStep = .02f;

    static Host? s_current;

    readonly (string Name, Action Run)[] m_steps;
    readonly List<InputEvent> m_input = [];
    float m_fixedRest;
    bool m_quit;

    public Host(IPlatform platform)
    {
        Platform = platform;
        s_current = this;
        Time.Reset();
        Loop.Install();
        Log.WriteEarly();

        // What features rely on is the order of these.
        m_steps =
        [
            ("Pointers", Pointers.Update),
            ("Fingers", Fingers.Update),
            ("Fixed steps", FixedSteps),
            ("Awaited work", Loop.Run),
            ("Waits", Waits.Update),
            ("Update", Hooks.Update),
            ("Routines", Routines.Update),
            ("Tweens", Tweens.Update),
            ("Clips", Clips.Update),
            ("Particles", Particles.Update),
            ("After the frame", Hooks.LateUpdate),
            ("Layout", Layout.Update),
            ("Renderer", Draw),
            ("Textures", Texture.UploadWaiting),
            ("After drawing", Rendered),
            ("Sounds", Sounds.Update),
            ("Destruction", Hooks.RunDestruction),
        ];
    }

    /// <summary>The engine of this process; there is one at a time.</summary>
    public static Host Current => s_current ?? throw new InvalidOperationException("No engine is running.");

    internal static bool IsRunning => s_current != null;

    public IPlatform Platform { get; }
    public Scene Scene { get; } = new();
    public Pointers Pointers { get; } = new();
    public Fingers Fingers { get; } = new();
    public Layout Layout { get; } = new();
    public Renderer Renderer { get; } = new();
    public Sounds Sounds { get; } = new();

    /// <summary>Only each so many frames is drawn. One where somebody looks; tests play on in between.</summary>
    public int FramesPerDrawing { get; set; } = 1;

    /// <summary>Whether this frame is drawn.</summary>
    public bool IsDrawn => Time.Frame % FramesPerDrawing == 0;

    /// <summary>True between minimising and restoring the window; frames stop meanwhile.</summary>
    public bool Paused { get; private set; }

    /// <summary>Whether jobs of <see cref="Wait.Worker"/> are still running.</summary>
    public bool Working => Loop.Working;

    /// <summary>The address of the game's own kind by which a page has started it; "" without one.</summary>
    public string LaunchAddress { get; init; } = "";

    /// <summary>An address of the game's own kind was opened while the game runs.</summary>
    public event Action<string>? LinkOpened;

    /// <summary>The window got another size; the new one stands in <see cref="IPlatform.Device"/>.</summary>
    public event Action? Resized;

    /// <summary>Asked when the player closes the window. False keeps it open, since there is something to tell first.</summary>
    public Func<bool>? MayClose { get; set; }

    internal HookRunner Hooks { get; } = new();
    internal RoutineRunner Routines { get; } = new();
    internal Loop Loop { get; } = new();
    internal WaitRunner Waits { get; } = new();
    internal TweenRunner Tweens { get; } = new();
    internal ClipRunner Clips { get; } = new();
    internal ParticleRunner Particles { get; } = new();
    internal TextPages TextPages { get; } = new();

    /// <summary>One step of the game.</summary>
    /// <param name="seconds">Real length of the frame.</param>
    public void Frame(float seconds)
    {
        TakeInput();
        if (Paused)
            return;
        Time.Advance(seconds);
        foreach ((string name, Action step) in m_steps)
            Guard(name, step);
    }

    void Draw()
    {
        if (IsDrawn)
            Renderer.Draw();
    }

    void Rendered()
    {
        if (IsDrawn)
            Hooks.Rendered();
    }

    void FixedSteps()
    {
        for (m_fixedRest += Time.Delta; m_fixedRest >= FixedStep; m_fixedRest -= FixedStep)
            Hooks.FixedUpdate();
    }

    /// <summary>Runs frames until the condition holds; false when the game time ran out before.</summary>
    public bool RunUntil(Func<bool> done, float seconds, float step = 1f / 64)
    {
        for (float passed = 0; !done(); passed += step)
        {
            if (passed >= seconds)
                return false;
            Frame(step);
        }
        return true;
    }

    /// <summary>Tells the game that the process ends; it saves here.</summary>
    public void Quit()
    {
        if (m_quit)
            return;
        m_quit = true;
        Hooks.Quit();
        Preferences.Flush();
        Platform.Quit();
    }

    /// <summary>A page leads back into the running game.</summary>
    public void OpenLink(string address) => Guard("Link", () => LinkOpened?.Invoke(address));

    void TakeInput()
    {
        m_input.Clear();
        Platform.Input.Take(m_input);
        foreach (InputEvent e in m_input)
        {
            switch (e.Kind)
            {
                case InputKind.Pause or InputKind.Resume:
                    bool paused = e.Kind == InputKind.Pause;
                    if (Paused == paused)
                        break;
                    Paused = paused;
                    Hooks.Pause(paused);
                    Preferences.Flush();
                    if (paused)
                        Sounds.Hold();
                    break;
                case InputKind.FocusGained or InputKind.FocusLost:
                    Hooks.Focus(e.Kind == InputKind.FocusGained);
                    break;
                case InputKind.Resize:
                    Guard("Resized", () => Resized?.Invoke());
                    break;
                case InputKind.Close:
                    bool mayClose = true;   // also when the question fails
                    Guard("Closing", () => mayClose = MayClose?.Invoke() != false);
                    if (mayClose)
                        Quit();
                    break;
                default:
                    Pointers.Add(e);
                    Keys.Add(e);
                    break;
            }
        }
    }

    static void Guard(string what, Action step)
    {
        try
        {
            step();
        }
        catch (Exception error)
        {
            Log.Error(what, error);
        }
    }
}
