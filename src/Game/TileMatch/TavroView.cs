using static Pebblewick.GameUitil;

namespace Pebblewick;

/// <summary>Draws the tiles of the stage. The tray and what was set aside belong to the window around it.</summary>
public sealed partial class TavroView
{
    /// <summary>As long as the window around the tiles takes to go.</summary>
    const float FadeSeconds = .22f;

    readonly TavroLogic m_logic;
    readonly SceneObject m_area;
    readonly Transform m_caps;
    readonly List<Image> m_garden = [];

    /// <summary>The groups of tiles, one for each layer that the stage had so far.</summary>
    readonly List<Transform> m_layerGroups = [];

    readonly Dictionary<TilePosition, TileBlockView> m_blocks = [];
    readonly Dictionary<TilePosition, BlindBlockView> m_blindViews = [];

    public TavroView(TavroLogic logic)
    {
        m_logic = logic;
        Top = Windows.Get<UIGameTop>();
        m_area = Create("TavroArea", GlobalVars.matchRoot!.Transform);
        m_caps = m_area.Find("CapsPool")!.Transform;
        m_area.Find("Garden")!.All(m_garden);
        SetBackground();
        OnChangePart();
        Aside.Show(logic.RunningData);
    }

    public UIGameTop Top { get; }
    public UIGameTop.CollectBoard Tray => Top.collectBoard;
    public UIGameTop.PassBlockBoard Aside => Top.passBlockBoard;

    RunningStage Part => m_logic.RunningData.CurrentData;

    internal static SceneObject Create(string template, Transform parent) =>
        SceneObjectPool.Current.CreateTemplate(template, parent, SceneObjectPool.CacheLevel.NoRelease, logError: true)
            ?? throw new InvalidOperationException($"There is no template \"{template}\".");

    internal static void Return(SceneObject item) => SceneObjectPool.Current.BackToPool(item, SceneObjectPool.BackPoolMode.HideReset);

    /// <summary>Takes a place on the board to the one in the world of the windows that is seen there.</summary>
    internal static Vector3 ToWindow(Vector3 board) => GlobalVars.cameraUI!.ScreenToWorld(GlobalVars.cameraMatch!.WorldToScreen(board));

    void SetBackground()
    {
        string garden = GetGameBackGroundStr(TileMatchManager.Instance!.GetBackground());
        foreach (Image image in m_garden)
            image.SetSprite(image.Object.Name == "Wide" ? garden + "_wide" : garden);
    }

    /// <summary>Goes on to the next garden in the middle of a stage.</summary>
    public void NextBg()
    {
        TileMatchManager.Instance!.NextBackground();
        SetBackground();
    }

    /// <summary>Lays out the part that begins.</summary>
    public void OnChangePart()
    {
        Clear();
        Tray.Refresh();
        foreach (TilePosition place in Part.Places())
            Add(place);
        foreach (BlindBlockGroup group in Part.blindBlockGroups)
            m_blindViews.Add(group.viewPos, new(group, m_caps, LocalPlace(group.viewPos)));
        AgileManager.Mode2("ShowTavroArea", m_caps.Object).Play();
    }

    /// <summary>Whether the garden hides all that lies behind it. Its picture is read when it is first seen.</summary>
    public bool IsWhole => m_garden.TrueForAll(static image => !image.Object.ActiveInHierarchy || image.Sprite?.IsReady != false);

    /// <summary>The tiles go with the window around them. The garden stays.</summary>
    public void FadeTiles() => Tween.Fade(m_caps.Object.Get<CanvasGroup>()!, 0, FadeSeconds).Play();

    /// <summary>Takes all of it away.</summary>
    public void Release()
    {
        Clear();
        if (TavroLogic.Instance == null)   // else the next stage has them
        {
            Tray.Refresh();
            Aside.ReleasePassBlocks();
        }
        SceneObjectPool.Current.FreeToDispose(m_area);
    }

    /// <summary>Where a tile lies, in the world.</summary>
    public Vector3 PlaceOf(TilePosition place) =>
        m_blindViews.TryGetValue(place, out BlindBlockView? stack) ? stack.HeadPlace : m_blocks[place].Transform.Position;

    /// <summary>A tile was taken from the board.</summary>
    public void OnClickBlock(TilePosition place, int color)
    {
        if (m_blocks.Remove(place, out TileBlockView? tile))
        {
            Tray.CreateMovingObject(ToWindow(tile.Transform.Position), color);
            tile.Release();
        }
        RefreshBelow(place);
    }

    /// <summary>A tile was taken from a stack.</summary>
    public void OnClickBlindBlock(TilePosition place, int color)
    {
        BlindBlockView stack = m_blindViews[place];
        Tray.CreateMovingObject(ToWindow(stack.HeadPlace), color);
        stack.Take(Part.GetBlindBlockGroup(place));
    }

    /// <summary>Flies the last tile from the tray to where it was taken.</summary>
    public void FlyBack(TavroLogic.Block tap, Action onComplete) => Tray.UndoMovingObject(tap.Source == TavroLogic.BlockSource.AddStep ? tap.From : ToWindow(tap.From), () =>
    {
        if (TavroLogic.Instance != m_logic)
            return;
        switch (tap.Source)
        {
            case TavroLogic.BlockSource.AddStep:
                Aside.Show(tap.Stack, m_logic.RunningData);
                break;
            case TavroLogic.BlockSource.Blind:
                m_blindViews[tap.Place].PutBack(tap.From, Part.GetBlindBlockGroup(tap.Place));
                break;
            default:
                Add(tap.Place);
                RefreshBelow(tap.Place);
                break;
        }
        onComplete();
    });

    void Add(TilePosition place)
    {
        var tile = new TileBlockView(place, LayerGroup(place.z), LocalPlace(place));
        tile.Show(Part.GetBlockColor(place), Part.IsClickAbleBlock(place));
        m_blocks.Add(place, tile);
    }

    /// <summary>Looks again at the tiles below a place. They may be open now, or covered again.</summary>
    void RefreshBelow(TilePosition place)
    {
        foreach ((TilePosition other, TileBlockView tile) in m_blocks)
        {
            if (other.z < place.z && Math.Abs(other.x - place.x) < 2 && Math.Abs(other.y - place.y) < 2)
                tile.SetOpen(Part.IsClickAbleBlock(other));
        }
    }

    /// <summary>Where a tile lies on the board. The middle of the tiles lies in the middle of the board.</summary>
    Vector3 LocalPlace(TilePosition place) => new(
        (place.x - (Part.BlockXStart + Part.BlockXEnd) / 2f) * BLOCKWIDTHHALF,
        ((Part.BlockYStart + Part.BlockYEnd) / 2f - place.y) * BLOCKHEIGHTHALF, 0);

    Transform LayerGroup(int layer)
    {
        while (m_layerGroups.Count <= layer)
        {
            var group = new SceneObject($"LayerGroup{m_layerGroups.Count}", m_caps) { Layer = m_caps.Object.Layer };
            group.Add<SortingGroup>().Order = m_layerGroups.Count * ZDepthsInterval;
            m_layerGroups.Add(group.Transform);
        }
        return m_layerGroups[layer];
    }

    void Clear()
    {
        foreach (TileBlockView tile in m_blocks.Values)
            tile.Release();
        m_blocks.Clear();
        foreach (BlindBlockView stack in m_blindViews.Values)
            stack.Release();
        m_blindViews.Clear();
    }
}
