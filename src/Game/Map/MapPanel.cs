namespace Pebblewick;

/// <summary>A panel of the map that opens beside something. It is as large on the screen as a window, however near the camera is.</summary>
public abstract class MapPanel : MapItem, IHearsClicks
{
    readonly ItemUIAnimPanel? m_panel;
    [Child("Scale")] readonly SceneObject? m_scale = null;
    [Child] readonly RectTransform? m_panelRoot = null;

    protected MapPanel(string template) : base(template, EMapLayer.MapUI)
    {
        if (IsItemNull())
            return;
        Children.Bind(this, Object!, this);
        m_panel = new(Object!);
    }

    /// <summary>Where the camera looks, seen from the thing, in the pixels of the panel.</summary>
    protected abstract float FocusHeight { get; }

    public void Hide(bool withAnim) => m_panel?.SetActive(false, withAnim);

    /// <param name="zoom">To which the camera goes.</param>
    protected void Open(Vector2 place, float zoom)
    {
        if (m_panel == null || IsItemNull())
            return;
        float scale = WindowScale(zoom);
        m_scale!.Transform.LocalScale = new(scale, scale, 1);
        m_panel.SetActive(true, withAnim: true);
        Rect area = m_panelRoot!.Rect;
        Vector2 middle = m_panelRoot.AnchoredPosition;
        area = Rect.FromMinMax((area.Min + middle) * scale, (area.Max + middle) * scale);
        SetMapPosition(Map.mapView.KeepInSight(place, area, FocusOf(place, zoom), zoom), order: true);
    }

    protected Vector2 FocusOf(Vector2 place, float zoom) => place + new Vector2(0, FocusHeight * WindowScale(zoom));

    static float WindowScale(float zoom) => zoom / (ScreenAdaption.Instance.GameHeight / 2);
}
