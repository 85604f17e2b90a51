namespace Pebblewick.Engine;

/// <summary>A list of equal pages that always comes to rest with one of them in the middle.</summary>
public sealed class Pager : LoopList
{
    const float SecondsToTurn = .3f, Flick = 500;

    public Pager() => Horizontal = true;

    /// <summary>The entry in the middle, or the one that is on its way there; -1 without entries.</summary>
    public int Selected { get; private set; } = -1;

    [NotCopied] public Action<int>? SelectedChanged;

    /// <summary>Tells a cell where it stands whenever it moves: .5 in the middle, 0 in the place of the page before, 1 in that of the next.</summary>
    [NotCopied] public Action<SceneObject, float>? Placed;

    public override int First => Math.Max(0, Selected);

    private protected override float Edge => (View - Pattern!.Size[Axis]) / 2;

    protected internal override void OnEnable()
    {
        base.OnEnable();
        if (Selected >= 0 && Math.Abs(At - Selected) > .01f)
            Fill(Count, Selected);   // it was switched off on its way
    }

    public override void Fill(int count, int first = 0)
    {
        base.Fill(count, first);
        Select(Count == 0 ? -1 : Math.Clamp(first, 0, Count - 1));
    }

    /// <summary>Turns to an entry, at once or over some seconds. Nothing happens when there is no such entry.</summary>
    public override void ScrollTo(int index, float seconds = 0)
    {
        if (index < 0 || index >= Count)
            return;
        base.ScrollTo(index, seconds);
        Select(index);
    }

    public override void EndDrag(PointerEvent e)
    {
        bool mine = Dragged;
        float speed = Horizontal ? SpeedOn(0) : -SpeedOn(1);
        base.EndDrag(e);
        if (!mine || Count == 0 || !ActiveAndEnabled)
            return;
        float page = Math.Abs(speed) < Flick ? MathF.Round(At) : speed < 0 ? MathF.Ceiling(At) : MathF.Floor(At);
        ScrollTo((int)Math.Clamp(page, 0, Count - 1), SecondsToTurn);
    }

    public override void PointerWheel(PointerEvent e) => ScrollTo(Selected - Math.Sign(e.Wheel), SecondsToTurn);

    void Select(int index)
    {
        if (Selected == index)
            return;
        Selected = index;
        SelectedChanged?.Invoke(index);
    }

    private protected override void Place()
    {
        base.Place();
        for (int i = 0; i < Content!.Count; i++)
            Placed?.Invoke(Content[i].Object, .5f + (base.First + i - At) / 2);
    }
}
