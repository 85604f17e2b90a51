namespace Pebblewick;

/// <summary>The buttons around the orders: the reward box and the ways into features, in columns.</summary>
partial class UIMergeTop
{
    /// <summary>How many the first columns take. The last one takes the rest.</summary>
    const int ColumnHeight = 2;

    /// <summary>More before the orders would push them out of sight, so the others follow behind them.</summary>
    const int ColumnsBefore = 2;

    /// <summary>Room for the time on the lower edge of a button.</summary>
    const float ButtonSpacing = 26;

    [Child("ButtonContent")] RectTransform m_firstColumn = null!;
    [Child("ButtonContent{1..6}")] RectTransform[] m_otherColumns = null!;
    readonly List<SceneObject> m_buttons = [];
    (SceneObject Content, LayoutContainerLine Line)[] m_columns = null!;
    EntryBar m_entries = null!;

    /// <summary>Whether the way to a building is there that the player can pay.</summary>
    public bool buildBtnShowed => m_entries.Shows("BuildItem");

    bool m_couldBuild;

    /// <summary>Seconds in which a button nods to what has arrived.</summary>
    const float NodSeconds = .4f;

    /// <summary>Flights to a button. Until it has nodded to them all buttons stay as they are.</summary>
    int m_landing;

    void CreateColumns()
    {
        m_columns = [.. m_otherColumns.Prepend(m_firstColumn).Select(static column => (column.Object, new LayoutContainerLine(column, LayoutContainerLine.Axis.Vertical, 0, ButtonSpacing, fitterSize: false)))];
        m_entries = new(Features.Entries(Entry.Place.Board), m_columns[^1].Content.Transform, (button, open) => AddClickEvent(button, open));
    }

    /// <summary>The way to a building comes with a sound, and into sight.</summary>
    void TellBuildable()
    {
        if (buildBtnShowed == m_couldBuild)
            return;
        m_couldBuild = !m_couldBuild;
        if (!m_couldBuild)
            return;
        GameAudioManager.PlaySound("sound_buildtip");
        MoveScroll(0);
    }

    void FlyToButton(AgileManager.BaseMode flight, Action onArrive)
    {
        m_landing++;
        flight.OnAllComplete(() =>
        {
            Timer.AddDelayFunc(NodSeconds, () => m_landing--);
            onArrive();
        }).Play();
    }

    void PlaceButtons()
    {
        m_buttons.Clear();
        if (giftBtn.ActiveSelf)
            m_buttons.Add(giftBtn);
        m_entries.AddShown(m_buttons, waiting: true);
        m_entries.AddShown(m_buttons, waiting: false);
        for (int i = 0; i < m_buttons.Count; i++)
        {
            m_buttons[i].Transform.SetParent(m_columns[Math.Min(i / ColumnHeight, m_columns.Length - 1)].Content.Transform, keepWorld: false);
            m_buttons[i].Transform.SetAsLast();
        }
        for (int i = 0; i < m_columns.Length; i++)
        {
            if (i >= ColumnsBefore)
                m_columns[i].Content.Transform.SetAsLast();
            m_columns[i].Line.Refresh(-1);
            m_columns[i].Content.SetActive(i == 0 || m_buttons.Count > i * ColumnHeight);   // rewards fly to the first one before it shows any
        }
    }
}
