using System.Globalization;
using System.Text;

namespace Pebblewick;

/// <summary>
/// Writes the text of the label beside it letter by letter. Marks such as those of a colour are no letters, and one that is open is
/// closed at every step. It knows pairs of them, but no pair inside another.
/// </summary>
public sealed class LumameshWriterEffect : Component
{
    /// <summary>Seconds between two letters.</summary>
    public float charsPerSecond = .2f;

    /// <summary>Seconds more before the first step.</summary>
    public float delay;

    /// <summary>Told once, at the end of a text.</summary>
    [NotCopied] public Action? onFinished;

    /// <summary>The letters, each with the mark that opens or closes before it.</summary>
    readonly List<string> m_words = [];
    readonly Dictionary<int, string> m_opening = [], m_closing = [];

    string m_fullText = "";
    float m_timer;
    int m_currentPos;

    [NotCopied] public bool isActive { get; private set; }

    Label Text => Object.Get<Label>() ?? throw new InvalidOperationException($"\"{Object.Name}\" has no label to write on.");

    /// <summary>Writes what the label says. A text that is being written is whole first.</summary>
    public void StartEffect()
    {
        if (isActive)
            Finish();
        m_fullText = Text.Text;
        Split(m_fullText);
        (isActive, m_timer, m_currentPos) = (true, 0, 0);
        Text.Text = "";
    }

    void Split(string text)
    {
        Forget();
        bool closes = false;
        for (int i = 0, length; i < text.Length; i += length)
        {
            if (text[i] != '<')
            {
                length = StringInfo.GetNextTextElementLength(text, i);
                m_words.Add(text.Substring(i, length));
                continue;
            }
            int end = text.IndexOf('>', i);
            length = (end < 0 ? text.Length : end + 1) - i;
            if (!closes)
                m_opening[m_words.Count] = text.Substring(i, length);
            else if (!m_opening.Remove(m_words.Count))   // else there is nothing between the two
                m_closing[m_words.Count] = text.Substring(i, length);
            closes = !closes;
        }
    }

    void Forget()
    {
        m_words.Clear();
        m_opening.Clear();
        m_closing.Clear();
    }

    /// <summary>Shows the whole text.</summary>
    public void Finish()
    {
        if (!isActive)
            return;
        isActive = false;
        Text.Text = m_fullText;
        Action? told = onFinished;
        onFinished = null;
        told?.Invoke();
    }

    /// <summary>Stops, with an empty label.</summary>
    public void Reset()
    {
        isActive = false;
        Forget();
        Text.Text = "";
    }

    /// <summary>Waits as long as the label is not fully there.</summary>
    protected override void Update()
    {
        if (!isActive || Text.Color.A != 1)
            return;
        m_timer += Time.Delta;
        if (m_timer - delay < charsPerSecond)
            return;
        m_timer = delay;
        m_currentPos++;
        if (m_currentPos >= m_words.Count - 1)
            Finish();
        else
            Text.Text = Written(m_currentPos);
    }

    /// <summary>The text up to a letter.</summary>
    string Written(int last)
    {
        var text = new StringBuilder();
        int closing = -1;
        for (int i = 0; i <= last; i++)
        {
            if (i == closing)
                text.Append(m_closing[i]);
            if (m_opening.TryGetValue(i, out string? mark))
            {
                text.Append(mark);
                closing = m_closing.Keys.Where(at => at > i).DefaultIfEmpty(-1).Min();
            }
            text.Append(m_words[i]);
        }
        return closing > last ? text.Append(m_closing[closing]).ToString() : text.ToString();
    }
}
