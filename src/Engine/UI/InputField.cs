/*
 * Takes typed text into a string and shows it through a label, with a caret or a mark over the
 * whole text. One static reference names the field that gets the keys, so at most one types at a
 * time. Begin and End come in pairs: they hook and unhook the touch listener, switch text entry on
 * and off, and save and restore the place of the label. While typing, Update hands each event to
 * Insert or Press; edits meet in Replace, which stores the text, moves the caret, redraws and then
 * tells the listeners.
 */
using System.Globalization;

namespace Pebblewick.Engine;

/// <summary>One line of typed text. A touch begins the typing; Enter, or a touch elsewhere, ends it.</summary>
public sealed class InputField : Control, IPointerClick
{
    const float CaretWidth = 4, BlinkSeconds = .5f;

    static InputField? s_typing;

    string m_text = "";
    /// <summary>
    /// An index into m_text in chars, from 0 to its length. Next and Last step over whole text
    /// elements, so that it doesn't stop inside one.
    /// </summary>
    int m_caret;
    bool m_allSelected;
    Shade? m_mark;
    /// <summary>
    /// When the mark was last shown, from which the blinking counts, and the X of the label from
    /// before the typing.
    /// </summary>
    float m_markedAt, m_labelPlace;

    /// <summary>Shows the text in one line from the left, without tags.</summary>
    public Label? Label;

    /// <summary>The label whose object is shown while there is no text.</summary>
    public Label? Placeholder;

    /// <summary>For passwords: dots stand for the letters, and they can't be copied.</summary>
    public bool Secret;

    /// <summary>The longest text in characters; 0 for any.</summary>
    public int Limit;

    public string Text
    {
        get => m_text;
        set
        {
            if (value == m_text)
                return;
            // The new text is stored and shown before the listeners run, so they find the field up
            // to date.
            SetText(value);
            Changed?.Invoke(m_text);
        }
    }

    [NotCopied] public Action<string>? Changed;

    /// <summary>Enter, or a touch elsewhere.</summary>
    [NotCopied] public Action<string>? Ended;

    /// <summary>Whether the keys go to this field now.</summary>
    public bool Typing => s_typing == this;

    /// <summary>Sets the text without telling any listeners.</summary>
    public void SetText(string text)
    {
        m_text = text;
        m_caret = text.Length;
        m_allSelected = false;
        Show();
    }

    /// <summary>Begins the typing as a touch does.</summary>
    public void Begin()
    {
        if (Typing || !Reacts)
            return;
        // The other field must end while s_typing still names it, as End does nothing otherwise.
        // It also switches text entry off, so this has to come before switching it on below.
        s_typing?.End();
        s_typing = this;
        m_caret = m_text.Length;
        // Must be read before Show, which may shift the label.
        m_labelPlace = Label?.Rect.AnchoredPosition.X ?? 0;
        Host.Current.Fingers.Down += EndOutside;
        Host.Current.Platform.Input.TextEntry(true);
        Show();
    }

    /// <summary>Ends the typing as Enter does.</summary>
    public void End()
    {
        if (!Typing)
            return;
        // Cleared first, so that Show below hides the mark and a listener of Ended that calls End
        // again returns at once.
        s_typing = null;
        m_allSelected = false;
        Host.Current.Fingers.Down -= EndOutside;
        Host.Current.Platform.Input.TextEntry(false);
        if (Label.Alive())
            Label.Rect.AnchoredPosition = Label.Rect.AnchoredPosition with { X = m_labelPlace };
        Show();
        Ended?.Invoke(m_text);
    }

    void EndOutside(Finger finger)
    {
        if (!Object.Rect.Rect.Contains(Object.Rect.FromScreen(finger.ScreenPosition)))
            End();
    }

    void IPointerClick.PointerClick(PointerEvent e)
    {
        Begin();
        // Begin does nothing on a field that doesn't react, and then no caret may be placed.
        if (!Typing || !Label.Alive())
            return;
        MoveTo(Nearest(Label.Rect.FromScreen(e.Finger.ScreenPosition).X));
    }

    protected internal override void Awake() => Object.GetOrAdd<RectMask>();

    protected internal override void OnEnable() => Show();
    protected internal override void OnDisable() => End();

    protected internal override void Update()
    {
        if (!Typing)
            return;
        IReadOnlyList<InputEvent> typed = Keys.Typed;
        // Typing is asked again for each event, since Enter or a listener can end it midway; the
        // events after that are dropped.
        for (int i = 0; i < typed.Count && Typing; i++)
        {
            if (typed[i].Kind == InputKind.Text)
                Insert(typed[i].Text ?? "");
            else
                Press(typed[i]);
        }
        // Shown for the first half second of each second. Each Show starts the count anew, so the
        // caret is visible right after a key.
        if (m_mark.Alive())
            m_mark.Enabled = m_allSelected || (Time.Now - m_markedAt) % (2 * BlinkSeconds) < BlinkSeconds;
    }

    void Press(InputEvent key)
    {
        switch (key.Key)
        {
            case Key.Left: MoveTo(m_allSelected ? 0 : Last(m_caret)); break;
            case Key.Right: MoveTo(m_allSelected ? m_text.Length : Next(m_caret)); break;
            case Key.Home: MoveTo(0); break;
            case Key.End: MoveTo(m_text.Length); break;
            case Key.Backspace: Remove(Last(m_caret), m_caret); break;
            case Key.Delete: Remove(m_caret, Next(m_caret)); break;
            case Key.Paste: Insert(key.Text ?? ""); break;
            case Key.Copy when !Secret: Host.Current.Platform.CopyText(m_text); break;
            case Key.SelectAll:
                m_allSelected = m_text.Length > 0;
                Show();
                break;
            case Key.Enter: End(); break;
        }
    }

    void MoveTo(int caret)
    {
        m_caret = caret;
        m_allSelected = false;
        Show();
    }

    void Remove(int from, int to)
    {
        // With all selected, either delete key takes the whole text, whatever range was asked for.
        if (m_allSelected)
            (from, to) = (0, m_text.Length);
        Replace(from, to, "");
    }

    void Insert(string text)
    {
        int from = m_allSelected ? 0 : m_caret, to = m_allSelected ? m_text.Length : m_caret;
        // What is replaced makes room again: with a limit of 10 and 8 chars in the text, 2 more
        // fit at the caret, but 10 when all is selected.
        int room = Limit > 0 ? Limit - m_text.Length + (to - from) : int.MaxValue;
        int length = 0;
        while (length < text.Length)
        {
            int next = length + StringInfo.GetNextTextElementLength(text, length);
            // Cuts the text before the first control character, such as a line break, or before an
            // element that would only fit in part.
            if (next > room || char.IsControl(text[length]))
                break;
            length = next;
        }
        Replace(from, to, text[..length]);
    }

    void Replace(int from, int to, string text)
    {
        // Nothing changes, as with Backspace at the start, so the listeners stay quiet.
        if (from == to && text.Length == 0)
            return;
        m_text = string.Concat(m_text.AsSpan(0, from), text, m_text.AsSpan(to));
        MoveTo(from + text.Length);
        Changed?.Invoke(m_text);
    }

    int Next(int at) => at < m_text.Length ? at + StringInfo.GetNextTextElementLength(m_text, at) : at;

    /// <summary>
    /// Elements are measured forwards only, so this walks from the start. With one char and then an
    /// element of two, a caret at 3 passes 0 and 1 and gives 1; at 0 it stays 0.
    /// </summary>
    int Last(int at)
    {
        int last = 0;
        for (int next = 0; next < at; next = Next(next))
            last = next;
        return last;
    }

    /// <summary>The caret that stands nearest to a place in the label.</summary>
    int Nearest(float x)
    {
        int nearest = 0;
        for (int caret = 0; caret < m_text.Length;)
        {
            caret = Next(caret);
            if (Math.Abs(PlaceOf(caret).X - x) < Math.Abs(PlaceOf(nearest).X - x))
                nearest = caret;
        }
        return nearest;
    }

    /// <summary>
    /// The label is asked by text elements, not chars, so the index is counted over first.
    /// </summary>
    Rect PlaceOf(int caret)
    {
        int characters = 0;
        for (int at = 0; at < caret; at = Next(at))
            characters++;
        return Label!.Caret(characters);
    }

    void Show()
    {
        if (Placeholder.Alive())
            Placeholder.Object.SetActive(m_text.Length == 0);
        if (!Label.Alive())
            return;
        (Label.Text, Label.Tags, Label.Wrap, Label.Align) = (Secret ? new string('•', m_text.Length) : m_text, false, false, Align.Left);
        if (Typing)
            ShowMark();
        else
            m_mark?.Object.SetActive(false);
    }

    void ShowMark()
    {
        m_markedAt = Time.Now;
        m_mark ??= NewMark();
        m_mark.Object.SetActive(true);
        m_mark.Color = Label!.Color.WithAlpha(m_allSelected ? .3f : 1);
        Rect caret = PlaceOf(m_caret), bounds = Label.Bounds;
        Rect mark = caret with { Width = CaretWidth };
        if (m_allSelected)
        {
            Rect start = PlaceOf(0), end = PlaceOf(m_text.Length);
            mark = caret with { X = Math.Min(start.X, end.X), Width = Math.Abs(end.X - start.X) };
        }
        m_mark.Rect.SizeDelta = mark.Size;
        // Measured from the lower left corner of the label, where NewMark puts the anchors and the
        // pivot.
        m_mark.Rect.AnchoredPosition = mark.Min - bounds.Min;
        // A text that is too long moves to the left, so that its caret stays in view.
        float over = Math.Max(0, caret.X + CaretWidth - bounds.Right);
        // Counted from the saved place, so shifts don't add up: a caret at 230 with the right edge
        // at 200 gives 230 + 4 - 200 = 34 to the left, and 0 once it fits again.
        Label.Rect.AnchoredPosition = Label.Rect.AnchoredPosition with { X = m_labelPlace - over };
    }

    Shade NewMark()
    {
        var mark = new SceneObject("Mark", Label!.Transform, rect: true).Add<Shade>();
        mark.Rect.AnchorMin = mark.Rect.AnchorMax = mark.Rect.Pivot = default;
        mark.Touchable = false;
        return mark;
    }
}
