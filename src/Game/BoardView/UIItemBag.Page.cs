namespace Pebblewick;

partial class UIItemBag
{
    /// <summary>One of the lists with its tab. It is as high as its cells need, up to a limit.</summary>
    /// <param name="button">Opens it.</param>
    sealed class Page(SceneObject panel, SceneObject tab, SceneObject button, LoopList list)
    {
        readonly float m_cellHeight = list.Transform[0].Object.Rect.Height;
        readonly float m_minHeight = panel.Get<LayoutElement>()!.MinHeight, m_maxHeight = panel.Get<LayoutElement>()!.PreferredHeight;

        public void ShowTab(bool on) => tab.SetActive(on);

        /// <summary>Opens or closes the list. The open one has no button.</summary>
        public void Open(bool on)
        {
            panel.SetActive(on);
            button.SetActive(!on);
        }

        /// <returns>Its height.</returns>
        public float Fit(int count)
        {
            int rows = (count + list.Lines - 1) / list.Lines;
            return panel.Rect.Height = Math.Min(m_maxHeight, m_minHeight + rows * (m_cellHeight + list.Spacing) - list.Spacing);
        }

        public void Fill(int count, bool moveToEnd) => list.Fill(count, moveToEnd ? count - 1 : 0);
    }
}
