namespace Pebblewick;

partial class UIItemBook
{
    /// <summary>The tab of a page. Its button lies over it as long as another page is open.</summary>
    sealed class Tab
    {
        readonly SceneObject m_button, m_selectedImg, m_dot;
        readonly Label m_textDot;

        public Tab(UIItemBook book, MenuBoardViewType type)
        {
            Type = type;
            SceneObject page = book.transform.Object, open = page.Find("OpenTabs")!;
            m_button = page.Find($"Button{type}")!;
            m_selectedImg = open.Find($"{type}")!;
            m_dot = open.Find($"{type}Dot")!;
            m_textDot = open.Find($"Text{type}Dot")!.Get<Label>()!;
            book.AddClickEvent(m_button.Get<Button>(), () => book.OnClickHead(type));
        }

        public MenuBoardViewType Type { get; }

        /// <summary>A page of chains without any has no tab.</summary>
        bool IsThere => Type == MenuBoardViewType.Room || GroupsOf(Type).Count > 0;

        public void Open(bool on)
        {
            m_button.SetActive(!on);
            m_button.Transform.Parent!.Object.SetActive(IsThere);
            m_selectedImg.SetActive(on);
            m_selectedImg.Transform.Parent!.Object.SetActive(IsThere);
        }

        public void ShowCount(int count)
        {
            m_dot.SetActive(count > 0);
            m_textDot.Text = Badge.TextOf(count);
        }
    }
}
