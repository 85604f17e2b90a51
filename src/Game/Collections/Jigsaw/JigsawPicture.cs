using static Pebblewick.JigsawPiece;
using static Pebblewick.JigsawPuzzleArchive;
using static Pebblewick.JigsawPuzzleManager;
using static Pebblewick.JigsawPuzzleSettingData;

namespace Pebblewick;

/// <summary>A jigsaw on the table or in the album: the painting, the wood with the places of its pieces, and the pieces that were laid.</summary>
public sealed class JigsawPicture : UIPart<UIJigsawPuzzle>
{
    /// <summary>For pieces that move by themselves.</summary>
    const float MoveSeconds = .3f;

    const float EffectScale = 70;

    public const string LandPreset = "UI_PuzzleBlockMoveEnd";

    [Child("m_imageSource")] readonly Image m_imageSource = null!;
    [Child("m_imageArea")] readonly RectTransform m_imageArea = null!;
    [Child("Hollow")] readonly Image m_hollow = null!;
    [Child("PlacedShadow")] readonly Image m_shadow = null!;
    [Child("Placed")] readonly Image m_placed = null!;
    [Child("m_imageGridTip")] readonly Image m_imageGridTip = null!;
    [Child("m_gridView")] readonly SceneObject m_gridView = null!;

    /// <summary>For each place its hollow in the wood, and the piece that belongs there with its shadow.</summary>
    readonly List<(Image Hollow, Image Shadow, Image Placed)> m_grids = [];

    /// <summary>Pieces by their places: those that lie there by mistake, and those on the last way to their own.</summary>
    readonly Dictionary<int, JigsawPiece> m_wrong = [], m_landing = [];

    readonly Stack<JigsawPiece> m_spare = [];
    PuzzleConfig? m_config;

    /// <summary>Whether pieces can be taken from it.</summary>
    public bool IsTable { get; set; }

    /// <summary>Whether some pieces are still on their way.</summary>
    public bool IsMoving => m_landing.Count > 0;

    public Vector2 Cell => new(m_imageArea.Width / m_config!.col, m_imageArea.Height / m_config.row);

    protected override void OnCreate() => m_grids.Add((m_hollow, m_shadow, m_placed));

    /// <summary>Where a place of the picture is, from the middle of the pieces.</summary>
    Vector2 PlaceOf(int grid) => new Vector2(grid / m_config!.row + .5f, grid % m_config.row + .5f) * Cell - m_imageArea.Size / 2;

    /// <summary>-1 beside the pieces.</summary>
    public int GridAt(Vector3 world)
    {
        Vector3 place = m_imageArea.ToLocal(world);
        Vector2 cell = (new Vector2(place.X, place.Y) + m_imageArea.Size / 2) / Cell;
        return cell.X >= 0 && cell.Y >= 0 && cell.X < m_config!.col && cell.Y < m_config.row ? (int)cell.X * m_config.row + (int)cell.Y : -1;
    }

    /// <summary>Lays it as it is now. Pieces on their way go on.</summary>
    /// <param name="painting">The sprite of the whole.</param>
    public void Refresh(PuzzleConfig config, string painting)
    {
        if (m_config != config)
            Clear();
        m_config = config;
        m_imageSource.SetSprite(painting);
        PuzzleArchive? puzzle = Instance!.GetPuzzle(config.id);
        m_imageArea.SetActive(puzzle != null || IsMoving);
        if (!m_imageArea.Object.ActiveSelf)
            return;
        while (m_grids.Count < config.Count)
            m_grids.Add((Copy(m_hollow), Copy(m_shadow), Copy(m_placed)));
        for (int grid = 0; grid < m_grids.Count; grid++)
        {
            bool isPlaced = grid < config.Count && !m_landing.ContainsKey(grid) && puzzle?.finishedGrids.Contains(grid) != false;
            Show(m_grids[grid].Hollow, grid, grid < config.Count && !isPlaced);
            Show(m_grids[grid].Shadow, grid, isPlaced);
            Show(m_grids[grid].Placed, grid, isPlaced);
        }
        foreach ((int grid, JigsawPiece piece) in m_wrong.ToArray())
        {
            if (puzzle?.GetWrongGrid(grid)?.blockId != piece.Block)
                Remove(m_wrong, grid);
        }
        foreach (GridInfo wrong in puzzle?.wrongGrids ?? [])
        {
            if (!m_wrong.ContainsKey(wrong.id))
                m_wrong.Add(wrong.id, Put(wrong.blockId, wrong.id));
        }
    }

    static Image Copy(Image pattern) => pattern.Object.Copy().Get<Image>()!;

    void Show(Image image, int grid, bool isShown)
    {
        image.SetActive(isShown);
        if (!isShown)
            return;
        (image.Rect.SizeDelta, image.Rect.AnchoredPosition) = (Cell * 2, PlaceOf(grid));
        image.SetSprite(SpriteOf(m_config!, grid));
    }

    JigsawPiece Put(int block, int grid)
    {
        if (!m_spare.TryPop(out JigsawPiece? piece))
            piece = Window.MakePart<JigsawPiece>(m_gridView.Copy());
        piece.Show(m_config!, block, Cell, IsTable && block != grid ? new(-1, grid) : null, PlaceOf(grid));
        piece.Object.Transform.SetAsLast();
        return piece;
    }

    void Remove(Dictionary<int, JigsawPiece> pieces, int grid)
    {
        if (!pieces.Remove(grid, out JigsawPiece? piece))
            return;
        piece.Stop();
        piece.SetActive(false);
        m_spare.Push(piece);
    }

    /// <summary>Takes all pieces away, so that another jigsaw can be laid, or this one when it is shown again.</summary>
    public void Clear()
    {
        foreach (Dictionary<int, JigsawPiece> pieces in new[] { m_wrong, m_landing })
        {
            foreach (int grid in pieces.Keys.ToArray())
                Remove(pieces, grid);
        }
        ShowTip(-1);
        m_config = null;
    }

    /// <summary>How the piece that lies on a place by mistake is seen; null for none.</summary>
    public Pose? PoseOf(int grid) => m_wrong.GetValueOrDefault(grid)?.Seen;

    /// <summary>While a piece is in the hand, its place looks empty.</summary>
    public void Hide(int grid, bool isHidden) => m_wrong.GetValueOrDefault(grid)?.SetActive(!isHidden);

    /// <summary>A piece comes to its place. To be called after the rules know it, and before the next refresh.</summary>
    /// <param name="from">From where it moves; null for one that the player lays there himself.</param>
    public void Come(int block, int grid, Pose? from, Action onLand)
    {
        Remove(m_wrong, grid);
        Dictionary<int, JigsawPiece> pieces = block == grid ? m_landing : m_wrong;
        JigsawPiece piece = pieces[grid] = Put(block, grid);
        if (from is { } seen)
            piece.ComeFrom(seen, MoveSeconds, Land);
        else
            Land();

        void Land()
        {
            SceneObject landed = piece.Object;
            if (block == grid)
            {
                Remove(m_landing, grid);
                landed = m_grids[grid].Placed.Object;
                landed.Transform.SetAsLast();
                EffectManager.Instance!.CreateEffect<ParticleEffect>("Effect_PuzzleBlock_Show").SetTarget(m_imageArea, asChild: true)
                    .SetLocalPosition(new(PlaceOf(grid), 0)).SetScale(new(EffectScale, EffectScale, 1)).Play();
            }
            onLand();
            if (landed.ActiveInHierarchy)
                AgileManager.Mode2(LandPreset, landed).Play();
        }
    }

    /// <summary>Lights up the place under the piece in the hand if it is free; -1 for none.</summary>
    public void ShowTip(int grid) => Show(m_imageGridTip, grid,
        grid >= 0 && Instance!.GetPuzzle(m_config!.id)?.finishedGrids.Contains(grid) == false && m_wrong.GetValueOrDefault(grid) is not { Object.ActiveSelf: true });
}
