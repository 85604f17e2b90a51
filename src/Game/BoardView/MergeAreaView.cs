namespace Pebblewick;

/// <summary>
/// A merge board on the screen: its objects here, what happens on it in a file for each concern. It draws from the saved board and keeps no
/// copy. What stands around a board is for those who derive from this.
/// </summary>
public abstract partial class MergeAreaView : MergeView
{
    /// <summary>More than the board has cells, for what flies.</summary>
    const int ReadyBlocks = BoardGrid.BlockCountX * BoardGrid.BlockCountY + 10;

    protected readonly BlockView?[,] m_blocks = new BlockView?[BoardGrid.BlockCountX, BoardGrid.BlockCountY];
    protected readonly GridView?[,] m_grids = new GridView?[BoardGrid.BlockCountX, BoardGrid.BlockCountY];
    readonly Queue<BlockView> m_blockPool = [];
    readonly List<SpriteRenderer> m_seen = [];

    protected Transform m_gameArea = null!, m_blockPanel = null!, m_gridPanel = null!;
    protected SceneObject m_mergeMask = null!;
    Transform m_areaLocator = null!;
    SceneObject m_selectFrame = null!, m_mergeTip = null!;

    /// <summary>What lies in a cell of the saved board. Null in an empty cell and off the board.</summary>
    protected abstract MergeItem? ItemAt(Position cell);

    /// <summary>Makes the board of a template, with what lies on every board.</summary>
    protected void CreateArea(string template)
    {
        SceneObject root = GlobalVars.mergeRoot!;
        m_areaLocator = root.Find("MergeAreaLocator")!.Transform;
        SceneObject area = Take(template, root.Transform);
        m_gameArea = area.Transform;
        m_blockPanel = area.Find("BlockPanel")!.Transform;
        m_gridPanel = area.Find("GridPanel")!.Transform;
        m_mergeMask = area.Find("MergeMask")!;
        m_selectFrame = Take("SelectFrame", m_blockPanel);
        m_mergeTip = Take("Effect_combinepermission", m_blockPanel);
        m_mergeTip.Transform.LocalScale = BoardGrid.BLOCK_SCALE;
        m_selectFrame.SetActive(false);
        m_mergeTip.SetActive(false);
        m_mergeMask.SetActive(false);
        PlaceArea();
        for (int i = 0; i < ReadyBlocks; i++)
            m_blockPool.Enqueue(NewBlock());
    }

    protected override void OnInitGame() => ScreenAdaption.Instance.AddListener(OnScreenChange);

    protected static SceneObject Take(string template, Transform parent) =>
        SceneObjectPool.Current.CreateTemplate(template, parent, SceneObjectPool.CacheLevel.NoRelease, logError: true)
            ?? throw new InvalidOperationException($"There is no template \"{template}\".");

    /// <summary>Puts down the ground of a cell and what lies there.</summary>
    protected GridView CreateCell(Position cell)
    {
        var ground = new GridView(m_gridPanel, BoardGrid.GetPos(cell), BoardGrid.BLOCK_SCALE);
        m_grids[cell.x, cell.y] = ground;
        CreateBlock(cell.x, cell.y);
        return ground;
    }

    protected void ClearCells()
    {
        ScreenAdaption.Instance.RemoveListener(OnScreenChange);
        foreach (Position cell in BoardGrid.Cells)
        {
            MakeBlockFree(cell.x, cell.y);
            m_grids[cell.x, cell.y]?.Destroy();
            m_grids[cell.x, cell.y] = null;
        }
        m_blockPool.Clear();
        EndLandings();
    }

    /// <summary>Places the board anew after a moment, in which its locator takes its new place.</summary>
    void OnScreenChange() => Timer.AddDelayFunc(.01f, PlaceArea);

    protected void PlaceArea()
    {
        if (m_gameArea.Alive())
            m_gameArea.LocalPosition = m_gameArea.Parent!.ToLocal(m_areaLocator.Position);
    }

    BlockView NewBlock()
    {
        var block = new BlockView(m_blockPanel);
        block.Disable();
        return block;
    }

    /// <summary>Shows the item of a cell that has no view yet. It is drawn by whoever asked.</summary>
    protected BlockView? CreateBlock(int x, int y)
    {
        if (ItemAt(new(x, y)) is not { } item)
            return m_blocks[x, y] = null;
        BlockView block = m_blockPool.TryDequeue(out BlockView? free) ? free : NewBlock();
        block.Enable(m_blockPanel);
        block.SetItem(item);
        block.SetPosition(BoardGrid.GetPos(new(x, y)));
        block.isMoving = false;
        return m_blocks[x, y] = block;
    }

    protected void MakeBlockFree(int x, int y)
    {
        if (m_blocks[x, y] is not { } block)
            return;
        m_blocks[x, y] = null;
        block.Disable();
        m_blockPool.Enqueue(block);
    }

    /// <summary>Takes the picture of an item that is gone, and the frame around it.</summary>
    void ClearCell(Position cell)
    {
        MakeBlockFree(cell.x, cell.y);
        if (m_selectFrame.Transform.LocalPosition == BoardGrid.GetPos(cell))
            m_selectFrame.SetActive(false);
    }

    protected BlockView? GetBlock(Position cell) => cell.IsAvailable() ? m_blocks[cell.x, cell.y] : null;

    public override BlockView? GetMergeTransform(Position cell) => GetBlock(cell);
    public override Vector3 GetGridPos(int x, int y) => m_grids[x, y]?.GetPos() ?? default;
    public override Vector3 GetAreaMaskOffset() => m_areaLocator.LocalPosition;
    public override Vector3 GetAreaLocalPosition() => m_gameArea.LocalPosition;

    public override void RefreshSelectFrame(Position cell, bool hideFrame)
    {
        bool isSeen = cell.IsAvailable() && !hideFrame && ItemAt(cell) != null;
        m_selectFrame.SetActive(isSeen);
        if (!isSeen)
            return;
        m_selectFrame.Transform.LocalPosition = BoardGrid.GetPos(cell);
        ClipPlayer clips = m_selectFrame.Get<ClipPlayer>()!;
        clips.Stop();
        clips.Play("Ani_ClickIcon2");
    }

    /// <summary>Lets the whole board come or go.</summary>
    protected void PlayArea(bool on, Action? onComplete)
    {
        PlaceArea();
        AgileManager.Mode2(on ? "MergeArea_Show" : "MergeArea_Hide", m_gameArea.Object).AutoOriginal().OnAllComplete(() => onComplete?.Invoke()).Play();
        PlayPictures(on);
        Windows.Find<UIResPanel>()?.ShowAutoButtons(on && GameApp.DevelopMode);
    }

    /// <summary>Lets each picture come or go by itself.</summary>
    void PlayPictures(bool on)
    {
        m_seen.Clear();
        m_gameArea.Object.All(m_seen, inactive: false);
        m_seen.RemoveAll(static picture => picture.Color.A == 0);
        int left = m_seen.Count;
        if (on && left > 0)
            GameAudioManager.PlaySound("sound_swtichboard");
        foreach (SpriteRenderer picture in m_seen.ToArray())
        {
            AgileManager.Mode2(on ? "MergeArea_Item_Show" : "MergeArea_Item_Hide", picture.Object).EnableRepeat().OnAllComplete(() =>
            {
                picture.SetAlpha(1);
                if (--left > 0)
                    return;
                if (on)
                    RefreshArea();
                else
                    m_gameArea.Object.SetActive(false);
            }).Play();
        }
    }

    public override void FitMergeMask(Rect area)
    {
        m_mergeMask.Get<SpriteRenderer>()!.Size = area.Size / SpriteRenderer.PixelsPerUnit;
        m_mergeMask.Transform.Position = new(area.Center, m_mergeMask.Transform.Position.Z);
    }

    public override void SetMergeMaskActive(bool active)
    {
        if (active == m_mergeMask.ActiveSelf)
            return;
        AgileManager.BaseMode fade = AgileManager.Mode2(active ? "Dialog_MaskShow" : "Dialog_MaskHide", m_mergeMask).AutoOriginal().EnableRepeat();
        if (!active)
            fade.OnAllComplete(() => m_mergeMask.SetActive(false));
        fade.Play();
    }
}
