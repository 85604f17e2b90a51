using System.Globalization;

namespace Pebblewick;

/// <summary>Rolls the whole number that a label shows to another one.</summary>
public static class NumberEffect
{
    const double Near = .01;

    sealed class NumberItem
    {
        public required Label text;
        public double oldValue, targetValue, currentValue;
        public float duration, t;
        public Action? onComplete;
    }

    static readonly Dictionary<Label, NumberItem> s_showing = [];
    static readonly Queue<NumberItem> s_finished = [];

    /// <summary>
    /// Starts from what the label shows. A label has one roll-up: the completion of an earlier one is never called, and neither is
    /// that of a number which is there at once because it got no time.
    /// </summary>
    public static void DONumber(this Label label, double target, float duration, Action? onComplete = null)
    {
        if (duration <= 0)
        {
            FinishItem(label);
            label.Text = target.ToString(CultureInfo.InvariantCulture);
            return;
        }
        _ = double.TryParse(label.Text, CultureInfo.InvariantCulture, out double shown);
        s_showing[label] = new() { text = label, oldValue = shown, currentValue = shown, targetValue = target, duration = duration, onComplete = onComplete };
    }

    /// <summary>Ends the roll-up of a label where it is, without a word.</summary>
    public static void FinishItem(Label label) => s_showing.Remove(label);

    /// <summary>For every frame. The completion runs one frame after the label first showed its number.</summary>
    public static void OnUpdate()
    {
        foreach (NumberItem item in s_showing.Values)
        {
            if (item.text.Destroyed || Math.Abs(item.currentValue - item.targetValue) <= Near)
            {
                s_finished.Enqueue(item);
                continue;
            }
            item.t += Time.Delta;
            item.currentValue = double.Lerp(item.oldValue, item.targetValue, Math.Clamp(item.t / item.duration, 0, 1));
            Show(item.text, item.currentValue);
        }
        while (s_finished.TryDequeue(out NumberItem? item))
        {
            if (s_showing.GetValueOrDefault(item.text) != item)   // a completion before this one has set another number
                continue;
            s_showing.Remove(item.text);
            Show(item.text, item.targetValue);
            item.onComplete?.Invoke();
        }
    }

    static void Show(Label label, double number) => label.Text = ((long)number).ToString(CultureInfo.InvariantCulture);
}
