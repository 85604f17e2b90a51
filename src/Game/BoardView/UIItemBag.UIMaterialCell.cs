/*
 * Draws one row of the material list: Refresh turns the row's index into a material id and keeps
 * that id, so that a tap on the tip button explains what the row shows.
 */
namespace Pebblewick;

partial class UIItemBag
{
    /// <summary>A building material, and how many of it there are.</summary>
    sealed class UIMaterialCell : UIPart<UIItemBag>, IListCell
    {
        [Child] Image m_imageIcon = null!;
        [Child] SceneObject m_buttonTip = null!, m_panelCount = null!, m_imageLocked = null!;
        [Child] Label m_textCount = null!;
        int m_materialId;

        [Click("m_buttonTip")]
        void OnClickTip() => Explain(m_materialId, popFromGame: true);

        public void Refresh(int index)
        {
            m_materialId = Materials.GetMaterialIdByIndex(index);
            int count = Materials.GetMaterialCount(m_materialId);
            // A count of 0 is still known, and so is a negative one if the board has a merge on
            // record; both are grey and read 0. Only a negative count without a record brings the
            // lock.
            bool isKnown = count >= 0 || Board.GetUserMergedInfo(m_materialId) > 0;
            m_imageIcon.Object.SetActive(isKnown);
            m_imageIcon.SetSprite(Catalogue.GetItemIcon(m_materialId));
            m_imageIcon.Color = count > 0 ? Color.White : COLOR_GREY;
            m_buttonTip.SetActive(isKnown);
            m_panelCount.SetActive(isKnown);
            m_textCount.Text = $"{Math.Max(0, count)}";
            m_imageLocked.SetActive(!isKnown);
        }
    }
}
