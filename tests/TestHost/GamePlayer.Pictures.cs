using Pebblewick.Engine;

namespace Pebblewick.TestHost;

/// <summary>Whether what is seen has kept up with the game.</summary>
partial class GamePlayer
{
    void ExpectPicture()
    {
        foreach (Position cell in BoardGrid.Cells)
        {
            BlockView? view = Board!.GetMergeBlockView(cell);
            if (view?.mergeItem != Board.GetMergeItem(cell) || view != null && (view.isMoving || view.GetPosition() != BoardGrid.GetPos(cell)))
                Fail($"{cell} holds {Board.GetMergeItem(cell)} and shows {view?.mergeItem} at {view?.GetPosition()}");
            if (view != null)
                ExpectSame($"{cell} with {view.mergeItem}", view.transform.Object, () => view.Refresh());
        }
        foreach (UIMergeTop.UITaskItem card in UIMergeTop.Current?.taskItems ?? [])
            ExpectSame($"order {card.taskItem.id}", card.transform.Object, card.RefreshView);
        if (UIMergeBottom.Current is { } bar && Board!.GetMergeItem(Board.SelectPos) != null)
            ExpectSame($"the bar for {Board.SelectPos}", bar.transform.Object, () => bar.SetSelectPos(Board.SelectPos, hideFrame: false));
    }

    /// <summary>Nothing changes when it is drawn anew.</summary>
    void ExpectSame(string what, SceneObject shown, Action draw)
    {
        List<string> before = [], after = [];
        Describe(shown, "", before);
        draw();
        Describe(shown, "", after);
        string[] old = [.. before.Except(after)], missing = [.. after.Except(before)];
        if (old.Length + missing.Length > 0)
            Fail($"{what} still shows [{string.Join(", ", old)}] and not yet [{string.Join(", ", missing)}]");
    }

    /// <summary>
    /// A line for all that is seen, but for effects, the time of a gift, which is written once a second, and the mark of the need that the player
    /// asks about, which isn't drawn with its order.
    /// </summary>
    static void Describe(SceneObject part, string path, List<string> to)
    {
        if (!part.ActiveSelf || part.Name is "SelectFrame" or "G-VFX" or "m_textTime")
            return;
        to.Add($"{path} {part.Get<SpriteRenderer>()?.Sprite?.Name}{part.Get<Image>()?.Sprite?.Name} {part.Get<Label>()?.Text}");
        for (int i = 0; i < part.Transform.Count; i++)
            Describe(part.Transform[i].Object, $"{path}/{part.Transform[i].Object.Name}", to);
    }
}
