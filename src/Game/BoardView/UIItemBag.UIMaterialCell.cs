namespace Pebblewick;

partial class UIItemBag
{
    /// <summary>A building material, and how many of it there are.</summary>
    sealed class UIMaterialCell
    {
        readonly SceneObject m_buttonTip, m_panelCount, m_imageLocked;
        readonly Image m_imageIcon;
        readonly Label m_textCount;
        int m_materialId;

        public UIMaterialCell(UIItemBag window, SceneObject cell)
        {
            (m_buttonTip, m_panelCount, m_imageLocked) = (cell.Find("m_buttonTip")!, cell.Find("m_panelCount")!, cell.Find("m_imageLocked")!);
            (m_imageIcon, m_textCount) = (cell.Find("m_imageIcon")!.Get<Image>()!, cell.Find("m_textCount")!.Get<Label>()!);
            window.AddClickEvent(m_buttonTip.Get<Button>(), () => Explain(m_materialId, popFromGame: true));
        }

        public void Refresh(int index)
        {
            m_materialId = Materials.GetMaterialIdByIndex(index);
            int count = Materials.GetMaterialCount(m_materialId);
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
