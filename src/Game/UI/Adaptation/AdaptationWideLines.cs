namespace Pebblewick;

/// <summary>Gives a list more entries side by side where the screen is wide.</summary>
public sealed class AdaptationWideLines : AdaptationBase
{
    public int lines;

    int m_own;

    LoopList List => Object.Get<LoopList>()!;

    protected override void DoAwake() => m_own = List.Lines;

    protected override void WhenScreenChange()
    {
        LoopList list = List;
        int now = Screen.IsWide ? lines : m_own;
        if (list.Lines == now)
            return;
        list.Lines = now;
        if (list.Count > 0)
            list.Fill(list.Count);
    }
}
