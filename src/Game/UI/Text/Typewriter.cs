/*
 * Shows a label's text over time with a routine that either raises the visible count step by step
 * or fades letters in through their alphas. OutputText ends a text that is still running, sets the
 * label and starts the routine, which then advances by Time.Delta. Finishing, a new text and
 * disabling all pass through End, which stops the routine and hands the final state to the
 * callback. Routine and callback belong to one text and are cleared there.
 */
using System.Collections;

namespace Pebblewick;

/// <summary>Reveals the text of the label beside it, letter by letter.</summary>
public sealed class Typewriter : Component
{
    Routine? m_outputRoutine;
    Action<TypewriterState>? m_outputEndCallback;

    [NotCopied] public TypewriterState State { get; private set; }

    /// <summary>Characters that a step adds.</summary>
    public int OutputCount { get; set => Set(ref field, value); } = 1;

    /// <summary>Steps a second.</summary>
    public int OutputSpeed { get; set => Set(ref field, value); } = 20;

    /// <summary>How many characters fade in at the same time; 0: each is there at once.</summary>
    public int FadeRange { get; set => Set(ref field, value); } = 10;

    /// <summary>
    /// A speed of zero or less counts as one step a second, which also keeps the division valid.
    /// </summary>
    float StepSeconds => 1f / Math.Max(1, OutputSpeed);

    /// <summary>Sets a speed. Another one in the middle of a text shows all of it.</summary>
    void Set(ref int field, int value)
    {
        // Assigning the value it already has completes a running text too.
        field = value;
        CompleteOutput();
    }

    /// <summary>Reveals what the label says.</summary>
    public void OutputText(Action<TypewriterState>? callback = null) => OutputText(Object.Get<Label>()?.Text ?? "", callback);

    /// <param name="callback">Told once how it ended.</param>
    public void OutputText(string text, Action<TypewriterState>? callback = null)
    {
        if (State == TypewriterState.Outputting)
            End(TypewriterState.Interrupted);
        Label? label = Object.Get<Label>();
        if (label != null)
            label.Text = text;
        m_outputEndCallback = callback;
        // No routine starts here: the callback hears Completed before this call returns.
        if (label == null || !ActiveAndEnabled)
        {
            CompleteOutput(label);
            return;
        }
        State = TypewriterState.Outputting;
        Routine routine = StartRoutine(FadeRange > 0 ? Fade(label) : Type(label));
        // A routine that is already done has been through End, so its handle is not kept.
        if (!routine.Done)
            m_outputRoutine = routine;
    }

    /// <summary>Shows all that is left.</summary>
    public void CompleteOutput()
    {
        if (State == TypewriterState.Outputting)
            CompleteOutput(Object.Get<Label>());
    }

    void CompleteOutput(Label? label)
    {
        // Undoes both ways of hiding, the alphas of Fade and the count of Type, whichever ran.
        label?.ResetAlphas();
        label?.VisibleCount = int.MaxValue;
        End(TypewriterState.Completed);
    }

    protected override void OnDisable()
    {
        if (State == TypewriterState.Outputting)
            End(TypewriterState.Interrupted);
    }

    IEnumerator Type(Label label)
    {
        // The first letter shows without waiting, and a text of one letter or none skips the loop.
        label.VisibleCount = 1;
        for (float time = 0; label.VisibleCount < label.CharacterCount;)
        {
            time += Time.Delta;
            if (time >= StepSeconds)
                (time, label.VisibleCount) = (0, Math.Min(label.VisibleCount + OutputCount, label.CharacterCount));
            yield return null;
        }
        CompleteOutput(label);
    }

    IEnumerator Fade(Label label)
    {
        label.VisibleCount = int.MaxValue;
        int last = label.CharacterCount - 1;
        for (int i = 0; i <= last; i++)
            label.SetAlpha(i, 0);
        float time = 0;
        for (int head = 0, faint = 0; faint <= last;)
        {
            time += Time.Delta;
            for (int i = faint; i <= head; i++)
            {
                // With a FadeRange of 10, a fresh step with head at 10 gives letter 0 an alpha of
                // 1 and letter 5 one of .5. Alpha falls as i grows, so the full letters are a run
                // from the start and faint can skip them.
                float alpha = Math.Min(1, (time / StepSeconds + head - i) / FadeRange);
                label.SetAlpha(i, alpha);
                if (alpha == 1)
                    faint = i + 1;
            }
            if (faint > last)
                break;
            // Once head is at the last letter, time is no longer set back, so the remaining alphas
            // go on rising to 1.
            if (time >= StepSeconds && head < last)
                (time, head) = (0, Math.Min(head + OutputCount, last));
            yield return null;
        }
        CompleteOutput(label);
    }

    void End(TypewriterState state)
    {
        State = state;
        if (m_outputRoutine != null)
            StopRoutine(m_outputRoutine);
        // Cleared before the call, so that a callback which starts another text does not lose that
        // text's routine and callback.
        m_outputRoutine = null;
        (Action<TypewriterState>? callback, m_outputEndCallback) = (m_outputEndCallback, null);
        try
        {
            callback?.Invoke(state);
        }
        catch (Exception error)
        {
            GameDebug.LogError(nameof(Typewriter), "打字机回调执行异常: " + error.Message);
        }
    }
}
