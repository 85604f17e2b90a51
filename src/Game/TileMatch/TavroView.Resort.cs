namespace Pebblewick;

/// <summary>Mixing the colours: each flies to where it lies next.</summary>
partial class TavroView
{
    /// <summary>Over all tiles of the board.</summary>
    const int FlightDepth = 200;

    public void PlayResortEffect(RunningStage before, RunningStage after)
    {
        List<(Vector3 From, Vector3 To, int Color, bool IsOpen)> flights = Pair(before, after);
        foreach ((TilePosition place, TileBlockView tile) in m_blocks)
            tile.Show(after.GetBlockColor(place), after.IsClickAbleBlock(place));
        foreach ((TilePosition place, BlindBlockView stack) in m_blindViews)
            stack.Refresh(after.GetBlindBlockGroup(place));
        if (flights.Count == 0)
            return;
        ShowBoard(false);
        for (int i = 0; i < flights.Count; i++)
            Fly(flights[i], i == 0 ? () => ShowBoard(true) : null);
    }

    /// <summary>Shows or hides all but the hidden tiles of stacks, which stay where they are while the others fly.</summary>
    void ShowBoard(bool on)
    {
        if (!m_caps.Object.Alive())
            return;
        foreach (Transform layer in m_layerGroups)
            layer.Object.SetActive(on);
        foreach (BlindBlockView stack in m_blindViews.Values)
            stack.ShowHead(on);
    }

    /// <summary>For each tile the first place that has its colour now.</summary>
    List<(Vector3, Vector3, int, bool)> Pair(RunningStage before, RunningStage after)
    {
        List<TilePosition> free = [.. Tiles(after)];
        List<(Vector3, Vector3, int, bool)> flights = [];
        foreach (TilePosition from in Tiles(before))
        {
            int color = before.GetBlockColor(from), to = free.FindIndex(place => place != from && after.GetBlockColor(place) == color);
            if (to < 0)
                continue;
            flights.Add((PlaceOf(from), PlaceOf(free[to]), color, after.IsClickAbleBlock(free[to])));
            free.RemoveAt(to);
        }
        return flights;
    }

    /// <summary>The tiles that one sees.</summary>
    static IEnumerable<TilePosition> Tiles(RunningStage part) => part.Places().Concat(part.blindBlockGroups.Select(static group => group.viewPos));

    void Fly((Vector3 From, Vector3 To, int Color, bool IsOpen) flight, Action? onComplete)
    {
        SceneObject item = Create("Block", m_area.Transform);
        var tile = new TileBlockView(item);
        tile.Show(flight.Color, flight.IsOpen);
        tile.SetOrder(FlightDepth);
        AgileManager.Mode2("BlockMix", item).MoveFromTo(flight.From, flight.To).OnAllComplete(() =>
        {
            tile.Release();
            onComplete?.Invoke();
        }).Play();
    }
}
