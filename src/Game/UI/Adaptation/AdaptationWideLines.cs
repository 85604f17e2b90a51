namespace Pebblewick;

/// <summary>Gives a list more entries side by side, or more room between them, where the screen is wide.</summary>
public sealed class AdaptationWideLines : AdaptationBase
{
    public int lines;

    /// <summary>Between them; 0 keeps its own.</summary>
    public float spacing;

    (int Lines, float Spacing) m_own;

    LoopList List => Object.Get<LoopList>()!;

    protected override void DoAwake() => m_own = (List.Lines, List.Spacing);

    protected override void WhenScreenChange()
    {
        LoopList list = List;
        (int, float) now = !Screen.IsWide ? m_own : (lines, spacing > 0 ? spacing : m_own.Spacing);
        if ((list.Lines, list.Spacing) == now)
            return;
        (list.Lines, list.Spacing) = now;
        if (list.Count > 0)
            list.Fill(list.Count, list.First);
    }
}
