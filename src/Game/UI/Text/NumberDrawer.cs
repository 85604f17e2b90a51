using System.Globalization;

namespace Pebblewick;

/// <summary>Shows a whole number in sprites, one for each digit, and can roll to another one.</summary>
public sealed class NumberDrawer : Component
{
    public enum NumberAlign { Left, Right, Center }

    /// <summary>The places of the digits, the lowest first.</summary>
    public List<SpriteRenderer> m_numbers = [];

    /// <summary>Shows the number in place of the sprites when there is one.</summary>
    public Label? AttachLabel;

    public bool FilledWithZero;

    /// <summary>What the names of the sprites begin with; the digit ends them.</summary>
    public string SurName = "";

    /// <summary>The way from one digit to the next.</summary>
    public int NumberInterval = 20;

    public NumberAlign Align = NumberAlign.Center;

    [NotCopied] public Action? OnNumberChangeFinished;

    int m_curNumber = -1, m_targetNumber = -1;
    float m_duration;
    double m_lastChangeTime;
    bool m_moves, m_hidden;
    string m_digits = "";

    public int GetNumber() => m_curNumber;

    /// <summary>Rolls to a number, the slower the nearer it comes; without time it stands there at once.</summary>
    public void SetNumber(int number, float duration)
    {
        if (number == m_targetNumber)
            return;
        (m_targetNumber, m_duration, m_moves, m_lastChangeTime) = (number, duration, duration > 0, Time.Real);
        if (!m_moves)
            SetNumberRapid(number);
    }

    public void SetSpaceNumber(int from, int to, float duration)
    {
        SetNumberRapid(from);
        m_targetNumber = from;   // else it would stay there when it has rolled to the same number before
        SetNumber(to, duration);
    }

    public void SetNumberRapid(int number)
    {
        if (number == m_curNumber)
            return;
        m_curNumber = number;
        string digits = number.ToString(CultureInfo.InvariantCulture);
        ShowDigits(FilledWithZero && AttachLabel == null ? digits.PadLeft(m_numbers.Count, '0') : digits);
    }

    /// <summary>The number as a factor: "X5".</summary>
    public void SetNumberX(int number)
    {
        m_curNumber = number;
        ShowDigits("X" + number.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Shows or hides the number, which rolls on.</summary>
    public void SetEnable(bool on)
    {
        m_hidden = !on;
        ShowDigits(m_digits);
    }

    void ShowDigits(string digits)
    {
        m_digits = digits;
        AttachLabel?.Text = m_hidden ? "" : digits;
        int shown = m_hidden || AttachLabel != null ? 0 : Math.Min(digits.Length, m_numbers.Count);
        float right = Align switch
        {
            NumberAlign.Left => NumberInterval * (shown - 1),
            NumberAlign.Right => 0,
            _ => NumberInterval * (shown - 1) / 2f,
        };
        for (int i = 0; i < m_numbers.Count; i++)
        {
            SpriteRenderer digit = m_numbers[i];
            digit.Object.SetActive(i < shown);
            if (i >= shown)
                continue;
            digit.SetSprite(SurName + digits[^(i + 1)]);
            digit.Transform.LocalPosition = digit.Transform.LocalPosition with { X = right - NumberInterval * i };
        }
    }

    public void SetAlpha(float alpha)
    {
        foreach (SpriteRenderer digit in m_numbers)
            digit.SetAlpha(alpha);
    }

    protected override void Update()
    {
        if (!m_moves)
            return;
        int next = m_curNumber + (int)((Time.Real - m_lastChangeTime) * (m_targetNumber - m_curNumber) / m_duration);
        if (next != m_curNumber)
        {
            m_lastChangeTime = Time.Real;
            SetNumberRapid(Math.Abs(next - m_curNumber) > Math.Abs(m_targetNumber - m_curNumber) ? m_targetNumber : next);
        }
        if (m_curNumber != m_targetNumber)
            return;
        m_moves = false;
        Action? told = OnNumberChangeFinished;
        OnNumberChangeFinished = null;
        told?.Invoke();
    }
}
