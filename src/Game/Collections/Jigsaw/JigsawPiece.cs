using static Pebblewick.JigsawPuzzleManager;
using static Pebblewick.JigsawPuzzleSettingData;

namespace Pebblewick;

/// <summary>A loose piece of a jigsaw, with its shadow and a line around it. As long as it has an origin, it can be taken into the hand.</summary>
public sealed class JigsawPiece : UIPart<UIJigsawPuzzle>
{
    /// <summary>The colour of the line: white, or red on a wrong place.</summary>
    const string Line = "piece-line", WrongLine = "piece-wrong";

    const float LyingHeight = 6;

    [Child("m_imageIcon")] readonly Image m_imageIcon = null!;
    [Child("Shadow")] readonly Image m_shadow = null!;
    [Child("Edge{1..4}")] readonly Image[] m_edges = null!;
    Vector2 m_rest;
    Origin? m_origin;
    Tween? m_move;

    /// <summary>How a piece is seen: its middle in the world, the width of its cell there, its turn, and how high it is above its shadow.</summary>
    public readonly record struct Pose(Vector3 Position, float Width, float Angle, float Height)
    {
        public static Pose Lerp(Pose from, Pose to, float part) => new(Vector3.Lerp(from.Position, to.Position, part), float.Lerp(from.Width, to.Width, part),
            from.Angle + MathF.IEEERemainder(to.Angle - from.Angle, 360) * part, float.Lerp(from.Height, to.Height, part));
    }

    public int Block { get; private set; } = -1;

    public Pose Seen
    {
        get => new(Place.Position, Place.Width / 2 * Place.Scale.X, Place.Angle, -m_shadow.Rect.AnchoredPosition.Y);
        set
        {
            float scale = value.Width / (Place.Width / 2 * Place.Parent!.Scale.X);
            (Place.LocalScale, Place.Angle, Place.Position) = (new(scale, scale, 1), value.Angle, value.Position);
            m_shadow.Rect.AnchoredPosition = new(0, -value.Height);
        }
    }

    RectTransform Place => Object.Rect;

    protected override void OnCreate()
    {
        DragTrigger drag = m_imageIcon.Object.GetOrAdd<DragTrigger>();
        drag.Began = e =>
        {
            if (m_origin is { } origin)
                Window.Lift(this, origin, e.Finger);
        };
        drag.Ended = e => Window.Drop(e.Finger);
    }

    /// <param name="cell">Its size without the tabs.</param>
    /// <param name="origin">From where it can be taken; null for one that stays.</param>
    /// <param name="rest">Where it lies, from the middle of its parent.</param>
    public void Show(PuzzleConfig config, int block, Vector2 cell, Origin? origin, Vector2 rest = default)
    {
        (Block, m_origin, m_rest) = (block, origin, rest);
        Object.SetActive(true);
        Place.SizeDelta = cell * 2;
        Stop();
        m_imageIcon.Touchable = origin != null;
        m_imageIcon.TouchInset = new(cell.X / 2, cell.Y / 2, cell.X / 2, cell.Y / 2);   // tabs lie on the neighbours
        string sprite = SpriteOf(config, block);
        m_imageIcon.SetSprite(sprite);
        m_shadow.SetSprite(sprite);
        var line = GameBundleManager.GetAsset<Material>(origin is { Grid: >= 0 } ? WrongLine : Line);
        foreach (Image edge in m_edges)
        {
            edge.SetSprite(sprite);
            edge.Material = line;
        }
    }

    /// <summary>Slides to where it lies.</summary>
    /// <param name="from">How it is seen at first.</param>
    /// <param name="onArrive">Not told when it is stopped on its way.</param>
    public void ComeFrom(Pose from, float seconds, Action? onArrive = null)
    {
        Stop();
        Pose rest = Seen;
        Seen = from;
        m_move = Tween.To(Place, static _ => 0, (_, part) => Seen = Pose.Lerp(from, rest, part), 1, seconds).OnComplete(() =>
        {
            Stop();   // the window may have changed its size meanwhile
            onArrive?.Invoke();
        }).Play();
    }

    /// <summary>Puts it where it lies, at once.</summary>
    public void Stop()
    {
        m_move?.Kill();
        (Place.AnchoredPosition, Place.LocalScale, Place.LocalAngles) = (m_rest, Vector3.One, default);
        m_shadow.Rect.AnchoredPosition = new(0, -LyingHeight);
    }
}
