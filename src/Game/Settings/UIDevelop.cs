namespace Pebblewick;

/// <summary>The quickest way into any state of the game, for developers: see <see cref="DevelopTable"/>. The Tab key opens and closes it.</summary>
public sealed class UIDevelop : UIWindow
{
    [Child("InputFind")] InputField m_find = null!;
    [Child("Row")] SceneObject m_row = null!;

    readonly List<Row> m_rows = [];

    /// <summary>For every frame on a map.</summary>
    public static void HearKey()
    {
        if (!GameApp.DevelopMode || !Keys.WentDown(Key.Tab))
            return;
        if (Windows.IsActive<UIDevelop>())
            Windows.ClosePop();
        else
            Open();
    }

    /// <summary>Opens the panel, and its bundle before it: develop mode may have begun after the map had loaded.</summary>
    public static void Open()
    {
        if (GameBundleManager.HasLoaded("ui/ui_develop"))
            Windows.Pop<UIDevelop>();
        else
            MapState.CheckBundle("ui/ui_develop", static () => Windows.Pop<UIDevelop>());
    }

    protected override void OnCreate()
    {
        foreach (DevelopCommand command in DevelopTable.All)
        {
            Row row = MakePart<Row>(m_row.Copy());
            row.Show(command);
            m_rows.Add(row);
        }
        m_row.SetActive(false);
        AddInputEvent(m_find, Find);
    }

    protected override void OnPreShow()
    {
        foreach (Row row in m_rows)
            row.Begin();
    }

    void Find(string text)
    {
        foreach (Row row in m_rows)
            row.SetActive(row.Name.Contains(text, StringComparison.OrdinalIgnoreCase));
    }

    [Click("ButtonClose")]
    protected override void OnBackKey() => Windows.ClosePop();

    sealed class Row : UIPart
    {
        [Child("Text")] Label m_text = null!;
        [Child("Input")] InputField m_input = null!;
        [Child("Run/Text")] Label m_run = null!;
        DevelopCommand m_command = null!;

        public string Name => m_command.Name;

        public void Show(DevelopCommand command)
        {
            (m_command, m_text.Text, Object.Name) = (command, command.Name, command.Name.Replace(" ", ""));
            m_input.SetActive(command.Input != null);
            m_input.Secret = command.IsSecret;
        }

        /// <summary>The panel opens. What was typed the last time is gone.</summary>
        public void Begin()
        {
            m_input.SetText(m_command.Input ?? "");
            ShowState();
        }

        void ShowState() => m_run.Text = m_command.State?.Invoke() ?? "Go";

        [Click("Run")]
        void OnClick()
        {
            if (m_command.Closes)
                Windows.ClosePop();
            m_command.Run(m_input.Text);
            if (m_command.IsSecret)
                m_input.SetText("");
            ShowState();
        }
    }
}
