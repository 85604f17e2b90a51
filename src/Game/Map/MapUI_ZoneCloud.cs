/*
 * The label over a closed zone, with a lock, the name of a building and a hint about the level.
 * Draw picks its look from the zone's state, which MapZoneLogic sets. A click is answered only
 * while the level is too low. The label listens for language changes from its constructor on, so
 * its owner must call Destroy to end that.
 */
using System.Globalization;

namespace Pebblewick;

/// <summary>Tells what stands in a closed zone, and at which level it opens.</summary>
public sealed class MapUI_ZoneCloud : MapLabel
{
    readonly MapZone m_zone;
    readonly Action m_onRefused;
    [Child] readonly Label? m_textTip = null, m_textName = null;
    [Child("Lock")] readonly Image? m_lock = null;

    /// <param name="onRefused">The player wants in too early.</param>
    public MapUI_ZoneCloud(MapZone zone, Action onRefused) : base(nameof(MapUI_ZoneCloud))
    {
        (m_zone, m_onRefused) = (zone, onRefused);
        MessageCenter.AddListener(GameMessage.ON_LANGUAGE_CHANGE, Refresh);
    }

    protected override bool IsWanted => m_zone.state != EMapZoneState.Open;
    protected override Vector2 Place => m_zone.config.cloudUIPos;

    protected override void Draw()
    {
        // Locked means that the zone may be opened now; UnderCloud is the state that still waits
        // for the level.
        bool opens = m_zone.state == EMapZoneState.Locked;
        m_textTip!.Text = opens ? LocalizationManager.GetLocalizationStr("UI_ZoneUnlock") : WithLevel("UI_ZoneLocked");
        m_textName!.Text = Building;
        m_lock!.SetSprite(opens ? "map-lock-open" : "icon-lock");
        // The idle animation starts only when none is running, so a redraw neither restarts it nor
        // cuts off another one.
        if (!opens)
            StopAnim();
        else if (!IsAnimating)
            PlayAnim("cloud_lock_idle");
    }

    /// <summary>The first building that waits there.</summary>
    string Building =>
        m_zone.config.buildingGroups.SelectMany(static group => group.buildings).Select(Map.buildingManager.GetConfig).FirstOrDefault(static building => building != null) is { } first
            ? LocalizationManager.GetLocalizationStr(first.name) : "";

    public void PlayAnimHide() => PlayAnim("cloud_lock_open");

    [Click("m_buttonUnlockZone")]
    void OnClickUnlock()
    {
        // In the Locked state the click does nothing here.
        if (m_zone.state != EMapZoneState.UnderCloud)
            return;
        Windows.Refuse(WithLevel("UI_ZoneLocked_Tip"));
        m_onRefused();
    }

    /// <summary>
    /// The localized text receives the level as its argument {0}.
    /// </summary>
    string WithLevel(string key) => string.Format(CultureInfo.InvariantCulture, LocalizationManager.GetLocalizationStr(key), m_zone.config.unLockLevel);

    public override void Destroy()
    {
        base.Destroy();
        MessageCenter.RemoveListener(GameMessage.ON_LANGUAGE_CHANGE, Refresh);
    }
}
