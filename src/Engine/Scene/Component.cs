namespace Pebblewick.Engine;

/// <summary>
/// Behaviour on a <see cref="SceneObject"/>. Its public fields, and public properties that can be read and written,
/// are what templates set and what copies take along; <see cref="NotCopiedAttribute"/> leaves one out.
/// Only hooks that a class overrides are ever called.
/// </summary>
public abstract class Component
{
    bool m_enabled = true;

    [NotCopied] public SceneObject Object { get; internal set; } = null!;

    [NotCopied] public Transform Transform => Object.Transform;

    /// <summary>True once the component or its object was destroyed, though this reference is still held.</summary>
    public bool Destroyed { get; internal set; }

    /// <summary>Whether the component itself is switched on; its object may still be inactive.</summary>
    public bool Enabled
    {
        get => m_enabled;
        set
        {
            if (m_enabled == value)
                return;
            m_enabled = value;
            if (Object != null)
                Host.Current.Hooks.Refresh(this);
        }
    }

    public bool ActiveAndEnabled => !Destroyed && m_enabled && Object.ActiveInHierarchy;

    /// <summary>Whether it is told of fingers; otherwise they go to what listens above it.</summary>
    internal virtual bool TakesFingers => ActiveAndEnabled;

    internal bool Waking, Awoken, Running, Started;
    internal HookSet Hooks;

    /// <summary>Once, when the object is first active.</summary>
    protected internal virtual void Awake() { }

    protected internal virtual void OnEnable() { }

    /// <summary>Once, before the first of the hooks that run every frame.</summary>
    protected internal virtual void Start() { }

    protected internal virtual void FixedUpdate() { }
    protected internal virtual void Update() { }

    /// <summary>After all motion of the frame, before layout and drawing.</summary>
    protected internal virtual void LateUpdate() { }

    /// <summary>After the frame was collected for drawing.</summary>
    protected internal virtual void OnRendered() { }

    protected internal virtual void OnDisable() { }

    /// <summary>Only after an <see cref="Awake"/>.</summary>
    protected internal virtual void OnDestroy() { }

    /// <summary>The window was minimised (true) or is back.</summary>
    protected internal virtual void OnPause(bool paused) { }

    protected internal virtual void OnFocus(bool focused) { }

    protected internal virtual void OnQuit() { }

    /// <summary>
    /// Runs a routine: its first step at once, then a step a frame. It may yield null for the next frame, a
    /// <see cref="WaitSeconds"/>, or another routine. It ends with this component or its object, and when either is switched off.
    /// </summary>
    public Routine StartRoutine(System.Collections.IEnumerator steps) => Host.Current.Routines.Start(this, steps);

    public void StopRoutine(Routine routine) => routine.Stop();

    /// <summary>Ends a routine for who only kept its steps.</summary>
    public void StopRoutine(System.Collections.IEnumerator steps) => Host.Current.Routines.Stop(this, steps);

    /// <summary>Removes the component; it counts as gone at once, its <see cref="OnDestroy"/> runs at the end of the frame.</summary>
    public void Remove() => Object.Remove(this);
}

/// <summary>Keeps a public field or property out of templates and copies.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NotCopiedAttribute : Attribute;
