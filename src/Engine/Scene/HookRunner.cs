namespace Pebblewick.Engine;

/// <summary>Switches components on and off and calls their hooks, each guarded: an exception is logged and the frame goes on.</summary>
sealed class HookRunner
{
    readonly ComponentList m_fixed = new(), m_update = new(), m_late = new(), m_rendered = new(), m_application = new();
    readonly List<Component> m_toStart = [];
    readonly List<Component> m_destroyed = [];
    readonly List<Component> m_switched = [];

    /// <summary>Switches whole trees on or off: all of their objects count as active, or not, before the first hook runs.</summary>
    internal void Switch(ReadOnlySpan<SceneObject> roots, bool active)
    {
        int first = m_switched.Count;   // a hook may switch other trees in between
        foreach (SceneObject root in roots)
            root.Mark(active, m_switched);
        int end = m_switched.Count;
        for (int i = first; i < end; i++)
            Refresh(m_switched[i]);
        m_switched.RemoveRange(first, end - first);
    }

    /// <summary>Brings a component into the state that its object and its own switch ask for.</summary>
    internal void Refresh(Component component)
    {
        if (component.Waking)
            return;
        if (!component.Awoken && !component.Destroyed && component.Object.ActiveInHierarchy)
        {
            component.Awoken = component.Waking = true;
            Guard(component, static c => c.Awake());
            component.Waking = false;
        }
        bool on = component.ActiveAndEnabled;
        if (component.Running == on)
            return;
        component.Running = on;
        Register(component, on);
        if (on)
            Guard(component, static c => c.OnEnable());
        else
        {
            Host.Current.Routines.StopAll(component);
            Guard(component, static c => c.OnDisable());
        }
    }

    void Register(Component component, bool on)
    {
        HookSet hooks = component.Hooks;
        if (hooks == HookSet.None)
            return;
        if (on && !component.Started && (hooks & HookSet.Start) != 0)
            m_toStart.Add(component);
        if ((hooks & HookSet.FixedUpdate) != 0) m_fixed.Set(component, on);
        if ((hooks & HookSet.Update) != 0) m_update.Set(component, on);
        if ((hooks & HookSet.LateUpdate) != 0) m_late.Set(component, on);
        if ((hooks & HookSet.OnRendered) != 0) m_rendered.Set(component, on);
        if ((hooks & (HookSet.OnPause | HookSet.OnFocus | HookSet.OnQuit)) != 0) m_application.Set(component, on);
    }

    internal void FixedUpdate()
    {
        RunStarts();
        m_fixed.Each(static c => c.FixedUpdate());
    }

    internal void Update()
    {
        RunStarts();
        m_update.Each(static c => c.Update());
    }

    internal void LateUpdate()
    {
        RunStarts();
        m_late.Each(static c => c.LateUpdate());
    }

    internal void Rendered() => m_rendered.Each(static c => c.OnRendered());
    internal void Pause(bool paused) => m_application.Each(paused ? static c => c.OnPause(true) : static c => c.OnPause(false));
    internal void Focus(bool focused) => m_application.Each(focused ? static c => c.OnFocus(true) : static c => c.OnFocus(false));
    internal void Quit() => m_application.Each(static c => c.OnQuit());

    void RunStarts()
    {
        // A Start may create objects whose own Start belongs to the same frame.
        for (int i = 0; i < m_toStart.Count; i++)
        {
            Component component = m_toStart[i];
            if (component.Started || !component.Running)
                continue;
            component.Started = true;
            Guard(component, static c => c.Start());
        }
        m_toStart.Clear();
    }

    internal void Destroyed(Component component) => m_destroyed.Add(component);

    /// <summary>Ends the frame for what was destroyed in it.</summary>
    internal void RunDestruction()
    {
        for (int i = 0; i < m_destroyed.Count; i++)
        {
            if (m_destroyed[i].Awoken)
                Guard(m_destroyed[i], static c => c.OnDestroy());
        }
        m_destroyed.Clear();
    }

    internal static void Guard(Component component, Action<Component> hook)
    {
        try
        {
            hook(component);
        }
        catch (Exception error)
        {
            Log.Error($"{component.GetType().Name} on \"{component.Object?.Name}\"", error);
        }
    }
}

/// <summary>Components in the order in which they were switched on. Changes are safe while the list is walked.</summary>
sealed class ComponentList
{
    readonly List<Component?> m_items = [];
    readonly Dictionary<Component, int> m_places = [];
    int m_holes, m_walking;

    public void Set(Component component, bool on)
    {
        if (on)
        {
            if (m_places.TryAdd(component, m_items.Count))
                m_items.Add(component);
        }
        else if (m_places.Remove(component, out int place))
        {
            m_items[place] = null;
            m_holes++;
        }
    }

    public void Each(Action<Component> hook)
    {
        Compact();
        m_walking++;
        int count = m_items.Count;   // what joins during the walk begins with the next one
        for (int i = 0; i < count; i++)
        {
            if (m_items[i] is { } component)
                HookRunner.Guard(component, hook);
        }
        m_walking--;
    }

    void Compact()
    {
        if (m_holes == 0 || m_walking > 0)
            return;
        m_items.RemoveAll(static item => item == null);
        for (int i = 0; i < m_items.Count; i++)
            m_places[m_items[i]!] = i;
        m_holes = 0;
    }
}
