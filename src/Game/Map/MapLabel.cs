using static Pebblewick.EventStateManager;

namespace Pebblewick;

/// <summary>A small label above something on the map. All of them hide while something else wants the eye.</summary>
public abstract class MapLabel : MapItem, IHearsClicks
{
    readonly ItemUIAnimPanel? m_panel;

    /// <summary>What it covers around its place.</summary>
    readonly Rect m_area;

    readonly GameMapView? m_map;
    Vector2 m_place;
    bool m_hiding = HasState(EventState.HideAllMapUI);

    /// <summary>The label has something to tell and may, and lies where the player sees it.</summary>
    bool m_isShown, m_isFree = true;

    protected MapLabel(string template) : base(template, EMapLayer.MapUI)
    {
        if (IsItemNull())
            return;
        Children.Bind(this, Object!, this);
        if (Object!.Find("Scale") is { } scale)
            scale.Transform.LocalScale = new(Map.mapManager.GetConfig().mapUIScale);
        m_panel = new(Object);
        Object.GetOrAdd<DragThrough>();
        if (Object.Find<Button>() is { } body)
        {
            RectTransform rect = body.Object.Rect;
            float size = Map.mapManager.GetConfig().mapUIScale;
            m_area = Rect.FromMinMax((rect.Rect.Min + rect.AnchoredPosition) * size, (rect.Rect.Max + rect.AnchoredPosition) * size);
        }
        m_map = Map.mapView;
        m_map.AddLabel(this);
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
            m_isShown = false;
            m_panel.SetActive(false, withAnim: false);
            return;
        }
        m_isShown |= !m_hiding;
        m_place = Place;
        GiveWay();
        Draw();
    }

    /// <summary>The label stands where it belongs, or as near as counters and buttons leave it in sight. Below them it is gone.</summary>
    public void GiveWay()
    {
        Vector2 way = m_map!.Sight.Free(Rect.FromMinMax(m_area.Min + m_place, m_area.Max + m_place), out m_isFree);
        SetMapPosition(m_place + way, order: true);
        m_panel!.SetActive(m_isShown && m_isFree, withAnim: true);
    }

    public void Hide()
    {
        m_isShown = false;
        m_panel?.SetActive(false, withAnim: true);
    }

    public override void Destroy()
    {
        base.Destroy();
        m_map?.RemoveLabel(this);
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
