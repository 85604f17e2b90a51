using static Pebblewick.EventStateManager;

namespace Pebblewick;

/// <summary>A small label above something on the map. All of them hide while something else wants the eye.</summary>
public abstract class MapLabel : MapItem, IHearsClicks
{
    readonly ItemUIAnimPanel? m_panel;
    bool m_hiding = HasState(EventState.HideAllMapUI);

    protected MapLabel(string template) : base(template, EMapLayer.MapUI)
    {
        if (IsItemNull())
            return;
        Children.Bind(this, Object!, this);
        if (Object!.Find("Scale") is { } scale)
            scale.Transform.LocalScale = new(Map.mapManager.GetConfig().mapUIScale);
        m_panel = new(Object);
        AddStateBeginListener(OnStateBegin);
        AddStateEndListener(OnStateEnd);
    }

    /// <summary>Whether there is anything to tell.</summary>
    protected abstract bool IsWanted { get; }

    protected abstract Vector2 Place { get; }

    protected abstract void Draw();

    public virtual void Refresh()
    {
        if (m_panel == null || IsItemNull())
            return;
        if (!IsWanted)
        {
            m_panel.SetActive(false, withAnim: false);
            return;
        }
        if (!m_hiding)
            m_panel.SetActive(true, withAnim: true);
        SetMapPosition(Place, order: true);
        Draw();
    }

    public void Hide() => m_panel?.SetActive(false, withAnim: true);

    public override void Destroy()
    {
        base.Destroy();
        RemoveStateBeginListener(OnStateBegin);
        RemoveStateEndListener(OnStateEnd);
    }

    void OnStateBegin(EventState state)
    {
        if (state != EventState.HideAllMapUI)
            return;
        m_hiding = true;
        Hide();
    }

    void OnStateEnd(EventState state)
    {
        if (state != EventState.HideAllMapUI)
            return;
        m_hiding = false;
        Refresh();
    }
}
