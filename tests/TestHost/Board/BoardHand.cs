using System.Numerics;
using Pebblewick.Engine;

namespace Pebblewick.TestHost;

/// <summary>A finger on the board of a <see cref="TestBoard"/>, which from then on runs with the frames.</summary>
public sealed class BoardHand
{
    /// <summary>A point of the screen below the board, over a bar.</summary>
    static readonly Vector2 s_bar = new(540, 100);

    readonly TestGame m_game;
    readonly Frames m_frames;

    public BoardHand(TestGame game)
    {
        m_game = game;
        GlobalVars.cameraGame = new SceneObject("MergeCamera").Add<Camera>();
        GlobalVars.cameraGame.Transform.Position = TestBoard.Board.GameAreaOffset;
        m_frames = new SceneObject("Map").Add<Frames>();
        ShowBar();
    }

    /// <summary>Whether anything happens on the board by itself.</summary>
    public bool TimePasses
    {
        set => m_frames.Enabled = value;
    }

    sealed class Frames : Component
    {
        protected override void Update() => MergeLogic.Instance?.Update();
    }

    /// <summary>The point of the screen over a cell, or over what lies some way from its middle.</summary>
    public static Vector2 Over(int x, int y, float right = 0, float up = 0)
    {
        Vector3 point = GlobalVars.cameraGame!.WorldToScreen(TestBoard.Board.GameAreaOffset + BoardGrid.GetPos(new(x, y)) + new Vector3(right, up, 0));
        return new(point.X, point.Y);
    }

    public void Tap(int x, int y) => m_game.Tap(Over(x, y));

    public void Drag(int fromX, int fromY, int toX, int toY) => m_game.Drag(Over(fromX, fromY), Over(toX, toY), steps: 2);

    /// <param name="button">Whether there is the button of the bag, or nothing.</param>
    public void DragToBar(int x, int y, bool button)
    {
        TestBoard.View.OverBag = button;
        m_game.Drag(Over(x, y), s_bar, steps: 2);
        TestBoard.View.OverBag = false;
    }

    public void Hold(int x, int y, float seconds)
    {
        m_game.Press(Over(x, y));
        m_game.Seconds(seconds);
        m_game.Release(Over(x, y));
    }

    static void ShowBar()
    {
        var canvas = new SceneObject("Canvas", rect: true);
        canvas.Add<Canvas>();
        canvas.Add<CanvasScaler>();
        var bar = new SceneObject("Bar", canvas.Transform, rect: true);
        bar.Rect.SizeDelta = new(1080, 200);
        bar.Rect.AnchoredPosition = new(0, -1100);
        bar.Add<Image>();
    }
}
