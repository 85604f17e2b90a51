namespace Pebblewick;

/// <summary>Mixing the colours: each flies to where it lies next.</summary>
partial class TavroView
{
    /// <summary>The depth of what flies to the first tile of a stack. Those below it lie deeper.</summary>
    const int StackDepth = 200;

    /// <summary>A tile of the board.</summary>
    /// <param name="Index">In its stack; 0 for the first, and for all that lie in none.</param>
    readonly record struct Tile(TilePosition Place, int Index, int Color);

    public void PlayResortEffect(RunningStage before, RunningStage after)
    {
        List<(Tile From, Tile To)> flights = Pair(before, after);
        foreach ((TilePosition place, TileBlockView tile) in m_blocks)
            tile.Show(after.GetBlockColor(place), after.IsClickAbleBlock(place));
        foreach ((TilePosition place, BlindBlockView stack) in m_blindViews)
            stack.Refresh(after.GetBlindBlockGroup(place));
        if (flights.Count == 0)
            return;
        ShowBoard(false);
        for (int i = 0; i < flights.Count; i++)
            Fly(flights[i].From, flights[i].To, after, i == 0 ? () => ShowBoard(true) : null);
    }

    void ShowBoard(bool on)
    {
        if (!m_caps.Object.Alive())
            return;
        foreach (Transform layer in m_layerGroups)
            layer.Object.SetActive(on);
        foreach (BlindBlockView stack in m_blindViews.Values)
            stack.SetActive(on);
    }

    /// <summary>For each tile the first other place that has its colour now. A stack is one place.</summary>
    static List<(Tile From, Tile To)> Pair(RunningStage before, RunningStage after)
    {
        List<Tile> free = [.. Tiles(after)];
        List<(Tile, Tile)> flights = [];
        foreach (Tile from in Tiles(before))
        {
            int to = free.FindIndex(tile => tile.Place != from.Place && tile.Color == from.Color);
            if (to < 0)
                continue;
            flights.Add((from, free[to]));
            free.RemoveAt(to);
        }
        return flights;
    }

    static IEnumerable<Tile> Tiles(RunningStage part) =>
    [
        .. part.Places().Select(place => new Tile(place, 0, part.GetBlockColor(place))),
        .. part.blindBlockGroups.SelectMany(static stack => stack.blocks.Select((color, i) => new Tile(stack.viewPos, i, color))),
    ];

    void Fly(Tile from, Tile to, RunningStage after, Action? onComplete)
    {
        SceneObject item = Create("Block", m_area.Transform);
        var tile = new TileBlockView(item);
        tile.Show(to.Color, to.Index == 0 && after.IsClickAbleBlock(to.Place));
        tile.SetOrder(m_blindViews.ContainsKey(to.Place) ? StackDepth - to.Index * GameUitil.ZDepthsInterval : to.Place.z * GameUitil.ZDepthsInterval);
        AgileManager.Mode2("BlockMix", item).MoveFromTo(PlaceOf(from), PlaceOf(to)).OnAllComplete(() =>
        {
            tile.Release();
            onComplete?.Invoke();
        }).Play();
    }

    Vector3 PlaceOf(Tile tile) => m_blindViews.TryGetValue(tile.Place, out BlindBlockView? stack) ? stack.PlaceOf(tile.Index) : PlaceOf(tile.Place);
}
