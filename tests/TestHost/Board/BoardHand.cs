using System.Numerics;
using Pebblewick.Engine;

namespace Pebblewick.TestHost;

/// <summary>A finger on the board of a <see cref="TestBoard"/>, which from then on runs with the frames.</summary>
public sealed class BoardHand
{
    /// <summary>A point of the screen beside the board.</summary>
    public static readonly Vector2 Beside = new(540, 100);

    readonly TestGame m_game;

    public BoardHand(TestGame game)
    {
        m_game = game;
        GlobalVars.cameraGame = new SceneObject("MergeCamera").Add<Camera>();
        GlobalVars.cameraGame.Transform.Position = TestBoard.Board.GameAreaOffset;
        new SceneObject("Map").Add<Frames>();
        TestBoard.Board.InitGame();
        TestBoard.View.Calls.Clear();
    }

    sealed class Frames : Component
    {
        protected override void Update() => MergeLogic.Instance?.Update();
    }

    /// <summary>The point of the screen over a cell, or over what lies some way from its middle.</summary>
    public static Vector2 Over(int x, int y, float right = 0, float up = 0)
    {
        Vector3 point = GlobalVars.cameraGame!.WorldToScreen(TestBoard.Board.GameAreaOffset + MergeLogic.GetPos(new(x, y)) + new Vector3(right, up, 0));
        return new(point.X, point.Y);
    }

    public void Tap(int x, int y) => m_game.Tap(Over(x, y));

    public void Drag(int fromX, int fromY, int toX, int toY) => m_game.Drag(Over(fromX, fromY), Over(toX, toY), steps: 2);

    /// <summary>To the button of the bag, or to any other one.</summary>
    public void DragToBag(int x, int y, bool misses = false)
    {
        TestBoard.View.OverBag = !misses;
        m_game.Drag(Over(x, y), Beside, steps: 2);
        TestBoard.View.OverBag = false;
    }

    public void Hold(int x, int y, float seconds)
    {
        m_game.Press(Over(x, y));
        m_game.Seconds(seconds);
        m_game.Release(Over(x, y));
    }
}
