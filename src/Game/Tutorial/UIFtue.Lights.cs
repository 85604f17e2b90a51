namespace Pebblewick;

/// <summary>What lies above the darkness.</summary>
partial class UIFtue
{
    const string Bag = "m_buttonBag";
    const int LiftedCanvas = 1001;
    const float LayoutDelay = .2f;

    [Child("LightPanel")] readonly Transform m_lightPanel = null!;

    /// <summary>Items of the board by their places and by their numbers, with the orders that they had.</summary>
    readonly Dictionary<BlockView, int> gameHighLightItems = [], gameHighLightIDItems = [];

    readonly List<Transform> uiHighLightItems = [];

    /// <summary>What shall lie above the darkness does. While the screen changes it is in its place.</summary>
    bool m_areUIItemsLifted;

    readonly Dictionary<Canvas, int> uiCanvasChange = [];

    /// <summary>Layouts that would close the gaps which the lifted things leave.</summary>
    readonly HashSet<LayoutGroup> m_stoppedLayouts = [];

    /// <param name="resetOther">Also lets down what was lifted in other ways.</param>
    public void RefreshHighLightGameItems(List<Position> posList, bool resetOther)
    {
        PutBack(gameHighLightItems);
        if (resetOther)
        {
            ResetUIItems();
            PutBack(gameHighLightIDItems);
        }
        foreach (Position cell in posList)
        {
            if (MergeLogic.Instance?.GetMergeBlockView(cell) is { } view)
                Lift(view, gameHighLightItems);
            else if (gameHighLightItems.Count == 0)
                LogError($"Can't find Item on pos: {cell}");
        }
    }

    public void RefreshHighLightGameItems(List<int> idList, bool resetOther)
    {
        PutBack(gameHighLightIDItems);
        if (resetOther)
        {
            PutBack(gameHighLightItems);
            ResetUIItems();
        }
        foreach (BlockView view in MergeLogic.Instance?.GetMergeBlockView(idList) ?? [])
            Lift(view, gameHighLightIDItems);
    }

    static void Lift(BlockView view, Dictionary<BlockView, int> lifted)
    {
        if (!lifted.TryAdd(view, view.GetSortingOrder()))
            return;
        view.SetSortingOrder(BlockView.BlockOrder.FTUE);
        view.SetEffectOrder(BlockView.BlockOrder.FTUE);
    }

    static void PutBack(Dictionary<BlockView, int> lifted)
    {
        foreach ((BlockView view, int order) in lifted)
        {
            if (view.transform.Destroyed)
                continue;   // it went with its map
            view.SetSortingOrder((BlockView.BlockOrder)order, endFtue: true);
            view.SetEffectOrder((BlockView.BlockOrder)order, endFtue: true);
        }
        lifted.Clear();
    }

    public void RefreshHighLightUIItem(List<string> pathList, bool resetOther)
    {
        ResetUIItems();
        if (resetOther)
        {
            PutBack(gameHighLightItems);
            PutBack(gameHighLightIDItems);
        }
        foreach (string path in pathList)
        {
            if (SceneObject.FindActive(path) is { } item)
                uiHighLightItems.Add(item.Transform);
            else
                LogError($"Can't find UI Item Path: {path}");
        }
        LiftUIItems();
    }

    /// <summary>What a path names; of several that share it, the one that is lifted.</summary>
    public SceneObject? Find(string path)
    {
        foreach (Transform item in uiHighLightItems)
        {
            if (!item.Alive())
                continue;
            if (path == item.Object.Name)
                return item.Object;
            if (path.StartsWith(item.Object.Name + "/", StringComparison.Ordinal) && item.Object.At(path[(item.Object.Name.Length + 1)..]) is { ActiveInHierarchy: true } part)
                return part;
        }
        return SceneObject.FindActive(path);
    }

    void LiftUIItems()
    {
        m_areUIItemsLifted = true;
        foreach (Transform item in uiHighLightItems)
        {
            if (!item.Alive() || item.Parent == m_lightPanel)
                continue;
            if (item.Parent?.Object.Get<LayoutGroup>() is { Enabled: true } layout)
            {
                layout.Enabled = false;
                m_stoppedLayouts.Add(layout);
            }
            List<Canvas> canvases = [];
            item.Object.All(canvases, inactive: false);
            foreach (Canvas canvas in canvases)
            {
                if (uiCanvasChange.TryAdd(canvas, canvas.Order))
                    canvas.Order = LiftedCanvas;
            }
            item.SetMemoryParent(m_lightPanel);
        }
    }

    /// <summary>Lifts things of the interface once more. A bar that places its buttons anew takes them back.</summary>
    void KeepUIItemsLifted()
    {
        if (!m_needsFit && uiHighLightItems.Count > 0)
            LiftUIItems();
    }

    void ResetUIItems()
    {
        PutBackUIItems();
        uiHighLightItems.Clear();
    }

    void PutBackUIItems()
    {
        if (!m_areUIItemsLifted)
            return;
        m_areUIItemsLifted = false;
        foreach (Transform item in uiHighLightItems)
        {
            // After a change of the screen they may be back already.
            if (!item.Alive() || item.Parent != m_lightPanel)
                continue;
            item.Object.Get<UIAgileObject>()?.Stop();   // it would give it the size of up here later
            item.ResetMemoryParent();
        }
        foreach ((Canvas canvas, int order) in uiCanvasChange)
            canvas.Order = order;
        uiCanvasChange.Clear();
        foreach (LayoutGroup layout in m_stoppedLayouts)
        {
            if (!layout.Alive())
                continue;
            layout.Enabled = true;
            Timer.AddDelayFunc(LayoutDelay, () =>
            {
                if (layout.Alive())
                    layout.Transform.ForceRebuildLayout();
            });
        }
        m_stoppedLayouts.Clear();
    }

    /// <summary>Shows how an item gets into the bag.</summary>
    /// <returns>Where it lies; no cell when there is none.</returns>
    public Position RefreshHighLightBagFtueObject()
    {
        RefreshAreaMask();
        RefreshHighLightUIItem([Bag], resetOther: false);
        Position cell = MergeLogic.Instance!.GetAvalibleBlockPos();
        if (!cell.IsAvailable())
            return cell;
        RefreshHighLightGameItems([cell], resetOther: false);
        PlayDragFinger(() => ScreenOf(cell), static () => SceneObject.FindActive(Bag) is { } bag ? Aim.PointOf(bag) : null);
        return cell;
    }
}
