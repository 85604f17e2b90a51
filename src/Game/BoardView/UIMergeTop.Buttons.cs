namespace Pebblewick;

/// <summary>The buttons before the orders: the reward box and the ways into features, in columns of two, and then the pet.</summary>
partial class UIMergeTop
{
    const int ColumnHeight = 2;

    /// <summary>Where the upper and the lower button of a column begin, above its end.</summary>
    static readonly float[] s_rows = [226, 45];

    /// <summary>How small the columns may become before one can't read them any more.</summary>
    const float SmallestColumn = .7f;

    /// <summary>After these the board may lead the player elsewhere. Energy is none of them: the orders would slide away while he taps.</summary>
    static readonly string[] s_hintNews = [MessageName.ON_STAR_ADD, MessageName.ON_STAR_USE, MessageName.ON_MATERIAL_CHANGE, MessageName.ON_PUZZLE_BLOCK_CHANGE];

    [Child("ButtonContent")] RectTransform m_firstColumn = null!;

    /// <summary>The last one is that of the pet.</summary>
    [Child("ButtonContent{1..6}")] RectTransform[] m_otherColumns = null!;

    [Child("Foot")] Transform m_foot = null!;
    RectTransform[] m_columns = null!;
    Vector2 m_columnSize;

    /// <summary>The buttons that are there, in their order.</summary>
    readonly List<(Entry.Seat Seat, SceneObject Object)> m_buttons = [];

    readonly Dictionary<SceneObject, UIEntryCard> m_cards = [];
    EntryBar m_entries = null!, m_footEntries = null!;

    /// <summary>Whether the way to a building is there that the player can pay.</summary>
    public bool buildBtnShowed => m_entries.Shows("BuildItem");

    /// <summary>Where it is in the world of the windows; the origin while it isn't there.</summary>
    public Vector3 GetBuildBtnPos() => m_entries.Find("BuildItem")?.Transform.Position ?? default;

    /// <summary>The suggestion that stands here.</summary>
    public BoardHint Hint { get; private set; }

    /// <summary>Something has happened that may bring another suggestion.</summary>
    bool m_hasHintNews;

    /// <summary>Seconds in which a button nods to what has arrived.</summary>
    const float NodSeconds = .4f;

    /// <summary>Flights to a button. Until it has nodded to them all buttons stay as they are.</summary>
    int m_landing;

    void CreateColumns()
    {
        m_columns = [m_firstColumn, .. m_otherColumns];
        m_columnSize = m_firstColumn.Size;
        m_entries = new(Features.Entries(Entry.Place.Board), m_columns[^1], Listen);
        m_footEntries = new(Features.Entries(Entry.Place.BoardFoot), m_foot, Listen);

        void Listen(Button button, Action open) => AddClickEvent(button, open);
    }

    /// <summary>Lets a card show what its feature is like now.</summary>
    public void Draw<T>(SceneObject button) where T : UIEntryCard, new()
    {
        if (!m_cards.TryGetValue(button, out UIEntryCard? card))
            m_cards.Add(button, card = MakePart<T>(button));
        card.Refresh();
    }

    /// <summary>The card of an <see cref="Entry.Name"/>; null while it isn't shown.</summary>
    T? FindCard<T>(string entry) where T : UIEntryCard => m_entries.Find(entry) is { } button ? m_cards.GetValueOrDefault(button) as T : null;

    static void PlayEffect(string effect, Transform place) =>
        EffectManager.Instance!.CreateEffect<ParticleEffect>(effect).SetTarget(place, asChild: true).SetLocalPosition(default).SetScale(BoardGrid.BLOCK_SCALE).Play();

    /// <summary>Looks anew at what there is to show, and brings a suggestion into sight.</summary>
    void RefreshActiveButtons()
    {
        m_hasHintNews = true;
        m_entries.Refresh();
    }

    /// <summary>Lets the pet's button show at once what its windows have changed.</summary>
    public void RefreshPet() => m_entries.Refresh();

    void UpdateButtons()
    {
        if (m_hasHintNews)
            RefreshHint();
        if (m_entries.Update())
            TrySortItem();
    }

    /// <summary>
    /// Shows the button to which the board leads the player now, and tells a building with a sound when it is new. A pet just speaks where it sits.
    /// </summary>
    void RefreshHint()
    {
        (BoardHint before, Hint, m_hasHintNews) = (Hint, BoardHints.Current, false);
        if (Hint == BoardHint.Building && before != BoardHint.Building)
            GameAudioManager.PlaySound("sound_buildtip");
        if (Hint is BoardHint.Building or BoardHint.Jigsaw or BoardHint.LittleGame)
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

    /// <summary>Fills one column after another, without holes. The pet has one of its own, since it looks over its card.</summary>
    void PlaceButtons()
    {
        m_buttons.Clear();
        m_buttons.AddRange(m_entries.Shown);
        if (giftBtn.ActiveSelf)
            m_buttons.Add((Entry.Seat.RewardBox, giftBtn));
        int place = 0;
        Span<bool> isTaken = stackalloc bool[m_columns.Length];
        foreach ((Entry.Seat seat, SceneObject button) in m_buttons.OrderBy(static button => button.Seat))
        {
            bool isPet = seat == Entry.Seat.Pet;
            int column = isPet ? m_columns.Length - 1 : Math.Min(place / ColumnHeight, m_columns.Length - 2);
            int row = isPet ? ColumnHeight - 1 : place++ % ColumnHeight;
            button.Transform.SetParent(m_columns[column], keepWorld: false);
            button.Rect.AnchoredPosition = new(0, s_rows[row] + button.Rect.Height / 2);
            isTaken[column] = true;
        }
        for (int i = 0; i < m_columns.Length; i++)
        {
            if (isTaken[i] && !m_columns[i].Object.ActiveSelf)
                m_columns[i].Object.Rect.AnchoredPosition = LayoutContainerLine.DEFAULT_POSITION;   // it would slide over the orders, and take their taps
            m_columns[i].Object.SetActive(isTaken[i]);
        }
        FitColumns();
    }

    /// <summary>Makes the columns smaller where the first order would be cut off by the edge.</summary>
    void FitColumns()
    {
        float room = m_scroll.Object.Rect.Width - itemPadding * 2, columns = 0;
        for (int i = 0; i < content.Count; i++)
        {
            SceneObject child = content[i].Object;
            if (!child.ActiveSelf)
                continue;
            bool isColumn = m_columns.Contains(child.Rect);
            room -= itemSpacing + (isColumn ? 0 : child.Rect.Width);
            columns += isColumn ? m_columnSize.X : 0;
            if (taskItems.Count > 0 && taskItems[0].transform == child.Rect)
                break;
        }
        float size = Math.Clamp(room / Math.Max(1, columns), SmallestColumn, 1), foot = s_rows[^1];
        foreach (RectTransform column in m_columns)
        {
            column.LocalScale = new(size, size, 1);
            column.Size = new(m_columnSize.X * size, (m_columnSize.Y - 2 * foot * (1 - size)) / size);   // the lower button stays on its line
        }
    }
}
