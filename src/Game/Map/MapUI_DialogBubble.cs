/*
 * ShowDialog places the bubble at a speaker, starts a countdown of two seconds and lets the text
 * type itself. Update has to be called regularly, since it alone runs the countdown down and then
 * hides the bubble. The beginning of HideAllMapUI ends it early.
 */
using static Pebblewick.EventStateManager;

namespace Pebblewick;

/// <summary>The bubble in which people on the map speak, one at a time.</summary>
public sealed class MapUI_DialogBubble : MapItem
{
    const float Seconds = 2, TypeDelay = .1f;

    readonly ItemUIAnimPanel? m_panel;
    [Child] readonly SceneObject? m_buttonContent = null;
    [Child] readonly Label? m_textContent = null;
    /// <summary>
    /// Null while nobody speaks. HideDialog clears it, so that the same speaker can open the bubble
    /// again.
    /// </summary>
    Transform? m_lastTransform;
    float m_showTime;

    public MapUI_DialogBubble() : base(nameof(MapUI_DialogBubble), EMapLayer.MapUI)
    {
        if (IsItemNull())
            return;
        Children.Bind(this, Object!);
        m_panel = new(Object!);
        AddClickEvent(m_buttonContent!.Get<Button>()!, static () => { });   // it only makes its sound
        Object!.GetOrAdd<DragThrough>();
        AddStateBeginListener(OnStateBegin);
    }

    /// <param name="speaker">Its line goes on if it is asked again.</param>
    public void ShowDialog(string key, Transform speaker)
    {
        // A repeated call for the current speaker changes nothing, neither the text nor the time
        // left, even with another key.
        if (speaker == m_lastTransform || m_panel == null || IsItemNull())
            return;
        (m_showTime, m_lastTransform) = (Seconds, speaker);
        Vector3 place = Object!.Transform.Parent!.ToLocal(speaker.Position);
        RectTransform body = m_buttonContent!.Rect;
        SetMapPosition(Map.mapView.KeepInSight(new(place.X, place.Y), Rect.FromMinMax(body.Rect.Min + body.AnchoredPosition, body.Rect.Max + body.AnchoredPosition)), order: true);
        m_textContent!.Text = LocalizationManager.GetLocalizationStr(key);
        m_panel.SetActive(true, withAnim: true);
        // Invisible until the typewriter starts .1 seconds later, or the whole line would flash up
        // before it is typed.
        m_textContent.SetAlpha(0);
        Map.After(TypeDelay, () =>
        {
            m_textContent.SetAlpha(1);
            m_textContent.Object.Get<Typewriter>()?.OutputText();
        });
        body.ForceRebuildLayout();
    }

    public void Update()
    {
        if (m_showTime <= 0)
            return;
        m_showTime -= Time.Delta;
        // Checked again after the subtraction, so the hiding happens once, in the update that uses
        // up the time.
        if (m_showTime <= 0)
            HideDialog();
    }

    public void HideDialog()
    {
        (m_lastTransform, m_showTime) = (null, 0);
        m_panel?.SetActive(false, withAnim: true);
    }

    void OnStateBegin(EventState state)
    {
        if (state == EventState.HideAllMapUI && m_showTime > 0)
            HideDialog();
    }

    public override void Destroy()
    {
        base.Destroy();
        RemoveStateBeginListener(OnStateBegin);
    }
}
