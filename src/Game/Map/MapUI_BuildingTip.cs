/*
 * Adds the stars of one building to what MapLabel does: the base decides on showing and place
 * through IsWanted and Place, and calls Draw for the content. Star messages and the end of
 * HideAllMapUI both arrive at Refresh, which a lock turns off.
 */
namespace Pebblewick;

/// <summary>Tells above a building how many of the stars for its next step are there.</summary>
public sealed class MapUI_BuildingTip : MapLabel
{
    readonly MapItem_Building m_building;
    [Child] readonly SceneObject? m_imageBg1 = null, m_imageBg2 = null;
    [Child] readonly Image? m_imageProgress = null;
    [Child] readonly Label? m_textProgress = null;
    bool m_locked;

    public MapUI_BuildingTip(MapItem_Building building) : base(nameof(MapUI_BuildingTip))
    {
        m_building = building;
        Object?.Name = $"{nameof(MapUI_BuildingTip)}_{building.GetId()}";
        MessageCenter.AddListener(MessageName.ON_STAR_ADD, Refresh);
        MessageCenter.AddListener(MessageName.ON_STAR_USE, Refresh);
    }

    protected override bool IsWanted => !m_building.IsLocked() && !m_building.IsFinish();
    protected override Vector2 Place => m_building.GetUIPosition();

    public override void Refresh()
    {
        if (!m_locked)
            base.Refresh();
    }

    protected override void Draw()
    {
        float progress = m_building.GetCoinProgress();
        m_imageProgress!.FillAmount = progress;
        m_textProgress!.Text = m_building.GetCoinProgressStr();
        m_imageBg1!.SetActive(progress < 1);
        m_imageBg2!.SetActive(progress >= 1);
    }

    public void LockUI()
    {
        // Hide clears the base's shown flag, so a later GiveWay can't bring the label back while
        // Refresh is locked.
        Hide();
        m_locked = true;
    }

    public void UnlockUI()
    {
        // Must come before Refresh, which would otherwise return at once. If the map's UI is
        // hidden just then, the label stays hidden until that state ends.
        m_locked = false;
        Refresh();
    }

    [Click("m_buttonUpgrade")]
    void OnClickUpgrade() => m_building.PopBuildingWindow();

    public override void Destroy()
    {
        base.Destroy();
        MessageCenter.RemoveListener(MessageName.ON_STAR_ADD, Refresh);
        MessageCenter.RemoveListener(MessageName.ON_STAR_USE, Refresh);
    }
}
