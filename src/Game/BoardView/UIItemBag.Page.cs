namespace Pebblewick;

partial class UIItemBag
{
    /// <summary>One of the lists with its tab. It is as high as its cells need, up to a limit.</summary>
    sealed class Page
    {
        /// <summary>Shows an entry in a cell. Cells are used again for other entries.</summary>
        readonly Dictionary<SceneObject, Action<int>> m_cells = [];

        readonly BagType m_type;
        readonly SceneObject m_panel, m_tab, m_button;
        readonly LoopList m_list;
        readonly float m_cellHeight, m_minHeight, m_maxHeight;

        public Page(UIItemBag window, BagType type, Func<SceneObject, Action<int>> makeCell)
        {
            (m_type, m_panel, m_tab, m_button) = (type, window.Child($"m_panel{type}"), window.Child($"m_panel{type}Tab"), window.Child($"m_button{type}"));
            m_list = window.GetChildComponent<LoopList>($"{type}ScrollView")!;
            m_list.Show = (cell, index) =>
            {
                if (!m_cells.TryGetValue(cell, out Action<int>? show))
                    m_cells.Add(cell, show = makeCell(cell));
                show(index);
            };
            m_cellHeight = m_list.Transform[0].Object.Rect.Height;
            LayoutElement limits = m_panel.Get<LayoutElement>()!;
            (m_minHeight, m_maxHeight) = (limits.MinHeight, limits.PreferredHeight);
            window.AddClickEvent(m_button.Get<Button>(), () => window.Open(type));
        }

        public void ShowTab(bool on) => m_tab.SetActive(on);

        /// <summary>The open one has no button.</summary>
        public void Show(BagType open)
        {
            m_panel.SetActive(m_type == open);
            m_button.SetActive(m_type != open);
        }

        public void Fill(int count, bool moveToEnd)
        {
            int rows = (count + m_list.Lines - 1) / m_list.Lines;
            m_panel.Rect.Height = Math.Min(m_maxHeight, m_minHeight + rows * (m_cellHeight + m_list.Spacing) - m_list.Spacing);
            m_list.Fill(count, moveToEnd ? count - 1 : 0);
        }
    }
}
