using static Pebblewick.JigsawPuzzleArchive;
using static Pebblewick.JigsawPuzzleManager;
using static Pebblewick.JigsawPuzzleSettingData;

namespace Pebblewick;

/// <summary>The picture with its pieces, and the one in the player's hand.</summary>
partial class UIJigsawPuzzle
{
    const float MoveSeconds = .3f, HandScale = 1.2f, HandAngle = -7;

    /// <summary>How strongly pieces that are still missing show on the wood, in turn.</summary>
    const float GroundDark = .2f, GroundLight = .07f;

    [Child("m_imageSource")] Image m_imageSource = null!;
    [Child("m_imageArea")] RectTransform m_imageArea = null!;
    [Child("Ground")] SceneObject m_ground = null!;
    [Child("Hollow")] Image m_hollow = null!;
    [Child("m_imageGridTip")] Image m_imageGridTip = null!;
    [Child("m_gridView")] JigsawPiece m_gridView = null!;
    [Child("BlockGrid_{0..13}")] UIBlockGrid[] m_slots = null!;
    [Child("Hand")] RectTransform m_hand = null!;

    /// <summary>Pieces that lie on the picture, by their places, and others to be used again.</summary>
    readonly Dictionary<int, JigsawPiece> m_pieces = [];
    readonly List<Image> m_hollows = [];
    readonly Stack<JigsawPiece> m_spare = [];

    /// <summary>The piece in the hand. It stays where it was until it is laid, so that nothing is lost when the game ends meanwhile.</summary>
    (Origin From, int Block, JigsawPiece View)? m_lifted;

    static string BundleOf(PuzzleConfig config) => $"jigsaw/{config.source}";

    static string SpriteOf(PuzzleConfig config, int block) => $"{config.source}_{block}";

    Vector2 Cell => new(m_imageArea.Width / m_config!.col, m_imageArea.Height / m_config.row);

    /// <summary>From the middle of the picture.</summary>
    Vector2 PlaceOf(int grid) => new Vector2(grid / m_config!.row + .5f, grid % m_config.row + .5f) * Cell - m_imageArea.Size / 2;

    Vector2 PlaceOf(Origin origin) => origin.Grid >= 0 ? PlaceOf(origin.Grid) : ToArea(m_slots[origin.Slot].Object.Transform.Position);

    Vector2 ToArea(Vector3 world)
    {
        Vector3 place = m_imageArea.InverseTransformPoint(world);
        return new(place.X, place.Y);
    }

    /// <summary>-1 beside the picture.</summary>
    int GridAt(Vector2 place)
    {
        Vector2 cell = (place + m_imageArea.Size / 2) / Cell;
        return cell.X >= 0 && cell.Y >= 0 && cell.X < m_config!.col && cell.Y < m_config.row ? (int)cell.X * m_config.row + (int)cell.Y : -1;
    }

    void LayPicture()
    {
        foreach (JigsawPiece piece in m_pieces.Values)
            Spare(piece);
        m_pieces.Clear();
        m_imageSource.SetActive(m_config != null);
        if (m_config is not { } config)
            return;
        string bundle = BundleOf(config);
        if (!GameBundleManager.HasLoaded(bundle) && !GameBundleManager.IsLoading(bundle))
            GameBundleManager.LoadBundle(bundle, autoLoadAtlas: true).Start();
        m_imageSource.SetSprite(config.source);
        m_imageGridTip.SetActive(false);
        PuzzleArchive? puzzle = Manager.GetPuzzle(config.id);
        m_ground.SetActive(puzzle != null);
        ShowHollows(config, puzzle);
        foreach (int grid in puzzle?.finishedGrids ?? [])
            Put(grid, grid);
        foreach (GridInfo wrong in puzzle?.wrongGrids ?? [])
            Put(wrong.blockId, wrong.id);
        foreach (UIBlockGrid slot in m_slots)
            slot.Refresh(config, puzzle);
    }

    /// <summary>The shapes of all pieces on the wood.</summary>
    void ShowHollows(PuzzleConfig config, PuzzleArchive? puzzle)
    {
        int count = puzzle == null ? 0 : config.row * config.col;
        while (m_hollows.Count < count)
            m_hollows.Add(m_hollow.Object.Copy(m_hollow.Object.Transform.Parent!).Get<Image>()!);
        for (int grid = 0; grid < m_hollows.Count; grid++)
        {
            m_hollows[grid].SetActive(grid < count);
            if (grid >= count)
                continue;
            (m_hollows[grid].Object.Rect.SizeDelta, m_hollows[grid].Object.Rect.AnchoredPosition) = (Cell * 2, PlaceOf(grid));
            m_hollows[grid].SetSprite(SpriteOf(config, grid));
            m_hollows[grid].SetAlpha((grid / config.row + grid % config.row) % 2 == 0 ? GroundDark : GroundLight);
        }
    }

    JigsawPiece Put(int block, int grid)
    {
        JigsawPiece piece = NewPiece();
        piece.Refresh(SpriteOf(m_config!, block), Cell, isWrong: block != grid);
        piece.Object.Rect.AnchoredPosition = PlaceOf(grid);
        piece.Origin = block == grid ? null : new(-1, grid);
        if (block == grid)
            piece.Object.Transform.SetAsFirst();
        m_pieces[grid] = piece;
        return piece;
    }

    JigsawPiece NewPiece()
    {
        if (!m_spare.TryPop(out JigsawPiece? piece))
            piece = MakePart<JigsawPiece>(m_gridView.Object.Copy(m_gridView.Object.Transform.Parent!));
        piece.Object.SetActive(true);
        piece.Object.Transform.SetAsLast();
        return piece;
    }

    void Spare(JigsawPiece piece)
    {
        piece.Stop();
        piece.Object.SetActive(false);
        m_spare.Push(piece);
    }

    void RemovePiece(int grid)
    {
        if (m_pieces.Remove(grid, out JigsawPiece? piece))
            Spare(piece);
    }

    // The piece in the hand

    internal void Lift(Origin from, Vector2 screen)
    {
        if (m_lifted != null || IsPraising || m_config is not { } config || Manager.GetPuzzle(config.id) is not { } puzzle || BlockAt(puzzle, from) is not (>= 0 and var block))
            return;
        JigsawPiece view = NewPiece();
        view.Refresh(SpriteOf(config, block), Cell, isWrong: false);
        view.Object.Transform.SetParent(m_hand, keepWorld: false);
        view.Lift(HandScale, HandAngle);
        m_lifted = (from, block, view);
        Hide(from, true);
        Vibration.Play(Haptic.Selection);
        GameAudioManager.PlaySound("sound_tapitem");
        MoveTo(screen);
    }

    /// <summary>Its old place looks empty meanwhile.</summary>
    void Hide(Origin from, bool isHidden)
    {
        if (from.Slot >= 0)
            m_slots[from.Slot].SetLifted(isHidden);
        else if (m_pieces.TryGetValue(from.Grid, out JigsawPiece? piece))
            piece.Object.SetActive(!isHidden);
    }

    internal void MoveTo(Vector2 screen)
    {
        if (m_lifted is not { } lifted)
            return;
        Vector3 world = GlobalVars.cameraUI!.ScreenToWorld(new(screen, 0));
        lifted.View.Object.Transform.Position = world with { Z = m_hand.Position.Z };
        int grid = GridAt(ToArea(world));
        bool isFree = grid >= 0 && Manager.GetPuzzle(m_config!.id)?.IsFinished(grid) == false;
        m_imageGridTip.SetActive(isFree);
        if (!isFree)
            return;
        (m_imageGridTip.Object.Rect.SizeDelta, m_imageGridTip.Object.Rect.AnchoredPosition) = (Cell * 2, PlaceOf(grid));
        m_imageGridTip.SetSprite(SpriteOf(m_config!, grid));
    }

    internal void Drop(Vector2 screen)
    {
        if (m_lifted is not { } lifted)
            return;
        Vector3 world = GlobalVars.cameraUI!.ScreenToWorld(new(screen, 0));
        Vector2 place = ToArea(world);
        int grid = GridAt(place), slot = Array.FindIndex(m_slots, one => one.Contains(world));
        LetGo();
        if (grid >= 0 && Manager.GetPuzzle(m_config!.id)?.IsFinished(grid) == false)
            Lay(lifted.From, lifted.Block, place, grid);
        else if (grid < 0 && (slot >= 0 || lifted.From.Grid >= 0) && Manager.MoveToSlot(lifted.From, slot) is >= 0 and var free)
        {
            RemovePiece(lifted.From.Grid);
            RefreshSlots();
            m_slots[free].Land();
        }
        else if (lifted.From.Slot >= 0)
            m_slots[lifted.From.Slot].Land();
        Vibration.Play(Haptic.Selection);
    }

    /// <summary>The piece in the hand goes back to where it came from.</summary>
    void LetGo()
    {
        if (m_lifted is not { } lifted)
            return;
        m_lifted = null;
        m_imageGridTip.SetActive(false);
        lifted.View.Object.Transform.SetParent(m_gridView.Object.Transform.Parent, keepWorld: false);
        Spare(lifted.View);
        Hide(lifted.From, false);
    }

    /// <summary>Lays a piece, from a point of the picture on which it can be seen.</summary>
    /// <param name="grid">-1 takes its own place.</param>
    void Lay(Origin from, int block, Vector2 start, int grid = -1)
    {
        PuzzleConfig config = m_config!;
        grid = grid < 0 ? block : grid;
        if (!Manager.MoveToGrid(from, grid, out Displaced? displaced))
            return;
        RemovePiece(from.Grid);
        RemovePiece(grid);
        if (displaced is { To.Grid: >= 0 } other)
            Put(other.Block, other.To.Grid).MoveFrom(PlaceOf(grid), MoveSeconds);
        Put(block, grid).MoveFrom(start, MoveSeconds * Math.Min(1, Vector2.Distance(start, PlaceOf(grid)) / Cell.X));
        GameAudioManager.PlaySound(block == grid ? "sound_clicktile" : "sound_itemmove");
        RefreshSlots();
        if (Manager.GetPuzzleState(config.id) == PuzzleState.Finished)
            Praise(config);
        else
            Refresh();
    }

    void RefreshSlots()
    {
        foreach (UIBlockGrid slot in m_slots)
            slot.Refresh(m_config!, Manager.GetPuzzle(m_config!.id));
    }

    void DropPictures()
    {
        if (m_config != null && GameBundleManager.HasLoaded(BundleOf(m_config)))
            GameBundleManager.UnLoad(BundleOf(m_config));
    }

    /// <summary>A slot of the tray with the piece in it.</summary>
    sealed class UIBlockGrid : UIPart<UIJigsawPuzzle>
    {
        [Child("BlockCell")] readonly JigsawPiece m_piece = null!;
        int m_index;

        protected override void OnCreate() => m_index = Object.Transform.Index;

        public void Refresh(PuzzleConfig config, PuzzleArchive? puzzle)
        {
            int block = puzzle?.blockIds.ElementAtOrDefault(m_index) ?? -1;
            m_piece.Object.SetActive(block >= 0);
            m_piece.Origin = new(m_index, -1);
            if (block >= 0)
                m_piece.Refresh(SpriteOf(config, block), Object.Rect.Size * .86f, isWrong: false);
        }

        /// <summary>A piece that was just drawn.</summary>
        public void Come(PuzzleConfig config, float delay)
        {
            Refresh(config, Manager.GetPuzzle(config.id));
            AgileManager.Mode2("ExchangePuzzle", m_piece.Object).Delay(delay).Sound("sound_card_fly").Play();
        }

        public void Land() => AgileManager.Mode2("PuzzleBlock_Land", m_piece.Object).Play();

        public void SetLifted(bool isLifted) => m_piece.Object.SetActive(!isLifted);

        public bool Contains(Vector3 world)
        {
            Vector3 place = Object.Rect.InverseTransformPoint(world);
            return Object.Rect.Rect.Contains(new(place.X, place.Y));
        }
    }
}
