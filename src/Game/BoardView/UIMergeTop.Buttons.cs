namespace Pebblewick;

/// <summary>The buttons around the orders: the reward box and the ways into features, in columns of two.</summary>
partial class UIMergeTop
{
    const int ColumnHeight = 2;

    /// <summary>Where the upper and the lower button of a column begin, above its end.</summary>
    static readonly float[] s_rows = [226, 45];

    [Child("ButtonContent")] RectTransform m_firstColumn = null!;
    [Child("ButtonContent{1..6}")] RectTransform[] m_otherColumns = null!;
    [Child("Foot")] Transform m_foot = null!;
    RectTransform[] m_columns = null!;

    /// <summary>What stands on each <see cref="Entry.Seat"/>, and behind the orders.</summary>
    SceneObject?[] m_seats = null!;

    readonly Dictionary<SceneObject, UIEntryCard> m_cards = [];
    EntryBar m_entries = null!, m_footEntries = null!;

    /// <summary>Whether the way to a building is there that the player can pay.</summary>
    public bool buildBtnShowed => m_entries.Shows("BuildItem");

    /// <summary>Where it is in the world of the windows; the origin while it isn't there.</summary>
    public Vector3 GetBuildBtnPos() => m_entries.Find("BuildItem")?.Transform.Position ?? default;

    /// <summary>The suggestion that the player has seen.</summary>
    BoardHint m_hint;

    /// <summary>Seconds in which a button nods to what has arrived.</summary>
    const float NodSeconds = .4f;

    /// <summary>Flights to a button. Until it has nodded to them all buttons stay as they are.</summary>
    int m_landing;

    void CreateColumns()
    {
        m_columns = [m_firstColumn, .. m_otherColumns];
        m_seats = new SceneObject?[m_columns.Length * ColumnHeight];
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

    /// <summary>
    /// Tells where the board leads the player now: that button comes into sight, and a building with a sound. A pet just speaks where it sits.
    /// </summary>
    void TellHint()
    {
        BoardHint hint = BoardHints.Current;
        if (hint == m_hint)
            return;
        m_hint = hint;
        if (hint == BoardHint.Building)
            GameAudioManager.PlaySound("sound_buildtip");
        if (hint is BoardHint.Building or BoardHint.Jigsaw or BoardHint.LittleGame)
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

    /// <summary>Puts each button in its place. One whose neighbour is away keeps its row. Only a column in which nobody stands makes room.</summary>
    void PlaceButtons()
    {
        Array.Clear(m_seats);
        if (giftBtn.ActiveSelf)
            m_seats[(int)Entry.Seat.RewardBox] = giftBtn;
        foreach ((Entry.Seat seat, SceneObject button) in m_entries.Shown)
        {
            int place = m_seats[(int)seat] == null ? (int)seat : Array.IndexOf(m_seats, null, (int)Entry.Seat.Behind);
            m_seats[place < 0 ? m_seats.Length - 1 : place] = button;
        }
        for (int i = 0; i < m_columns.Length; i++)
        {
            bool isTaken = false;
            for (int row = 0; row < ColumnHeight; row++)
            {
                if (m_seats[i * ColumnHeight + row] is not { } button)
                    continue;
                button.Transform.SetParent(m_columns[i], keepWorld: false);
                button.Rect.AnchoredPosition = new(0, s_rows[row] + button.Rect.Height / 2);
                isTaken = true;
            }
            if (i >= (int)Entry.Seat.Behind / ColumnHeight)
                m_columns[i].SetAsLast();
            if (isTaken && !m_columns[i].Object.ActiveSelf)
                m_columns[i].Object.Rect.AnchoredPosition = LayoutContainerLine.DEFAULT_POSITION;   // it would slide over the orders, and take their taps
            m_columns[i].Object.SetActive(isTaken);
        }
    }
}
