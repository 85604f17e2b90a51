namespace Pebblewick;

/// <summary>A panel of the map that opens beside something. It is as large on the screen as a window, however near the camera is.</summary>
public abstract class MapPanel : MapItem, IHearsClicks
{
    /// <summary>How far it may sink over the thing, and the room below its foot.</summary>
    const float TooLow = 70, FootRoom = 90;

    readonly ItemUIAnimPanel? m_panel;
    [Child("Scale")] readonly SceneObject? m_scale = null;
    [Child] readonly RectTransform? m_panelRoot = null;

    /// <summary>Leads from the panel down to what it belongs to.</summary>
    [Child("Point")] readonly SceneObject? m_point = null;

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

    /// <param name="place">Above the thing.</param>
    /// <param name="foot">Where it stands.</param>
    /// <param name="zoom">To which the camera goes.</param>
    protected void Open(Vector2 place, Vector2 foot, float zoom)
    {
        if (m_panel == null || IsItemNull())
            return;
        float scale = GameMapView.DesignPixel(zoom);
        m_scale!.Transform.LocalScale = new(scale, scale, 1);
        m_panel.SetActive(true, withAnim: true);
        Rect area = m_panelRoot!.Rect;
        Vector2 middle = m_panelRoot.AnchoredPosition;
        area = Rect.FromMinMax((area.Min + middle) * scale, (area.Max + middle) * scale);
        Vector2 look = FocusOf(place, zoom), above = Map.mapView.KeepInSight(place, area, look, zoom);
        bool hasRoom = place.Y - above.Y < TooLow * scale;
        m_point!.SetActive(hasRoom);
        // At the upper end of the land it would hide the thing, so it stands below.
        SetMapPosition(hasRoom ? above : Map.mapView.KeepInSight(foot - new Vector2(0, area.Max.Y + FootRoom * scale), area, look, zoom), order: true);
    }

    protected Vector2 FocusOf(Vector2 place, float zoom) => place + new Vector2(0, FocusHeight * GameMapView.DesignPixel(zoom));
}
