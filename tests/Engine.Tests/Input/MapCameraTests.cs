/*
 * Checks the camera of a map, which is dragged, zoomed and kept inside an edge by three components
 * on one object. Build puts them together, and the tests feed in fingers, wheel and calls from
 * code, let time pass and read the camera's position and OrthographicSize. The screen is 1080 ×
 * 2400 and the size starts at 1200, half its height, so pixels and world units agree until
 * something zooms. The expected limits follow from that: half the view, 540 to the side, has to
 * fit between the camera and the edge.
 */
using System.Numerics;
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests.Input;

public class MapCameraTests
{
    /// <summary>A world unit is a screen pixel. The edge is 4000 × 6000 around the middle of the world.</summary>
    static Camera Build()
    {
        var edge = new SceneObject("Edge", rect: true).Rect;
        edge.SizeDelta = new(4000, 6000);
        var camera = new SceneObject("MapCamera").Add<Camera>();
        camera.Object.Add<DragCamera>();
        camera.Object.Add<ZoomCamera>();
        camera.Object.Add<CameraEdge>().Edge = edge;
        return camera;
    }

    [Fact]
    public void The_world_follows_the_finger_and_glides_on() => Fresh.Game(static game =>
    {
        Camera camera = Build();
        Transform at = camera.Transform;
        var drag = camera.Object.Get<DragCamera>()!;
        game.Press(new(500, 500));
        game.MoveTo(new(503, 500));
        Assert.Equal(0, at.Position.X);   // a finger that only trembles
        game.MoveTo(new(603, 550));
        // The way counts from 503,500, the last place before the drag began, so the three pixels
        // of trembling are not made up for. The camera goes against the finger, which keeps the
        // world under it.
        Assert.Equal(new(-100, -50, 0), at.Position);
        // The pause is what takes the speed out of the drag; without it the release would start a
        // glide.
        game.Seconds(.3f);
        game.Release(new(603, 550));
        game.Seconds(1);
        Assert.Equal(new(-100, -50, 0), at.Position);   // it rested before it left

        game.Drag(new Vector2(800, 500), new Vector2(600, 500));
        float atRelease = at.Position.X;
        game.Seconds(2);
        // The finger was still moving when it left, so at least 50 more must follow after the
        // release.
        Assert.InRange(at.Position.X, atRelease + 50, 800);
        float atRest = at.Position.X;
        game.Seconds(1);
        Assert.Equal(atRest, at.Position.X, .1f);
    });

    [Fact]
    public void It_stays_inside_the_edge() => Fresh.Game(static game =>
    {
        Camera camera = Build();
        Transform at = camera.Transform;
        game.Drag(new Vector2(100, 500), new Vector2(1000, 500));
        game.Drag(new Vector2(100, 500), new Vector2(1000, 500));
        game.Drag(new Vector2(100, 500), new Vector2(1000, 500));
        // Three drags ask for 2700 to the left, but the camera stops where its left border, 540
        // from its middle, meets the edge at -2000.
        Assert.Equal(-2000 + 540, at.Position.X);
        // A negative Damping turns the glide off, so the next drag moves the camera by exactly its
        // 100 pixels.
        camera.Object.Get<DragCamera>()!.Damping = -1;
        game.Drag(new Vector2(500, 500), new Vector2(400, 500));
        Assert.Equal(-2000 + 640, at.Position.X, .1f);   // nothing of the way beyond the edge was left to go back first
        // At this size the view is 4500 wide and 10000 high, more than the edge in both
        // directions. No place would keep it inside, so the camera goes to the middle.
        camera.OrthographicSize = camera.Object.Get<ZoomCamera>()!.Target = 5000;
        camera.Object.Get<ZoomCamera>()!.Clamp = false;
        game.Frame();
        Assert.Equal((0, 0), (at.Position.X, at.Position.Y));
    });

    /// <summary>As when it is minimised, on some systems.</summary>
    [Fact]
    public void It_stays_as_it_is_while_the_window_has_no_size() => Fresh.Game(static game =>
    {
        Camera camera = Build();
        game.Drag(new Vector2(500, 500), new Vector2(400, 500));
        // The glide has to be over first, or its own movement would look like a change made by the
        // resizing.
        game.Seconds(2);
        (Vector3, float) before = (camera.Transform.Position, camera.OrthographicSize);
        // With no width and no height there is no aspect ratio to work with. The comparison comes
        // after the real size is back, so it would show anything that had stuck.
        game.Resize(0, 0);
        game.Resize(1080, 2400);
        Assert.Equal(before, (camera.Transform.Position, camera.OrthographicSize));
    });

    [Fact]
    public void It_moves_to_a_point() => Fresh.Game(static game =>
    {
        Camera camera = Build();
        var drag = camera.Object.Get<DragCamera>()!;
        List<string> told = [];
        // Without a time the camera is there, and the callback has run, before MoveTo returns.
        drag.MoveTo(new(300, 0, 0), done: () => told.Add("jump"));
        Assert.Equal((300, 1), (camera.Transform.Position.X, told.Count));
        drag.MoveTo(new(-300, 0, 0), .5f, () => told.Add("first"));
        game.Seconds(.25f);
        // The drag falls into the timed move and must not steer it: following the finger would
        // take the camera another 400 to the left, past the range checked below.
        game.Drag(new Vector2(500, 500), new Vector2(900, 900), 4);
        float onTheWay = camera.Transform.Position.X;
        Assert.InRange(onTheWay, -299, 0);
        // This replaces a move that is still under way. The callback of the first one is told all
        // the same, and before that of the second.
        drag.MoveTo(new(onTheWay, 1200, 0), 1, () => told.Add("second"));
        // A timed move changes nothing until time passes, so the position is still the old one
        // although Moving is already true.
        Assert.Equal((onTheWay, true), (camera.Transform.Position.X, drag.Moving));
        game.Seconds(1.1f);
        Assert.Equal((onTheWay, 1200, false), (camera.Transform.Position.X, camera.Transform.Position.Y, drag.Moving));
        Assert.Equal(["jump", "first", "second"], told);
    });

    [Fact]
    public void It_zooms_in_a_given_time() => Fresh.Game(static game =>
    {
        Camera camera = Build();
        var zoom = camera.Object.Get<ZoomCamera>()!;
        List<string> told = [];
        zoom.ZoomTo(1000, done: () => told.Add("at once"));
        Assert.Equal((1000, 1), (camera.OrthographicSize, told.Count));
        // 100 is below the smallest size, so the zoom ends at 600, as Target shows afterwards.
        zoom.ZoomTo(100, .4f, () => told.Add("near"));
        game.Seconds(.2f);
        // The wheel is ignored during a timed zoom; otherwise three steps outwards would have made
        // the size larger than 600.
        game.Platform.Input.Add(new(InputKind.Wheel, 0, new(800, 1500), -3));
        game.Seconds(.3f);
        Assert.Equal((600, 600, 2), (camera.OrthographicSize, zoom.Target, told.Count));

        // Who closes a panel before the camera has reached it sees everything again.
        zoom.ZoomTo(2000, .4f, () => told.Add("far"));
        game.Seconds(.2f);
        // Setting Target ends the timed zoom and runs its callback at once, before another frame,
        // and the size then makes its way to 700.
        zoom.Target = 700;
        Assert.Equal(["at once", "near", "far"], told);
        game.Seconds(2);
        Assert.Equal(700, camera.OrthographicSize);
    });

    [Fact]
    public void It_zooms_by_fingers_wheel_and_code() => Fresh.Game(static game =>
    {
        Camera camera = Build();
        var zoom = camera.Object.Get<ZoomCamera>()!;
        Vector3 under = camera.ScreenToWorld(new(800, 1500, 0));
        game.Platform.Input.Add(new(InputKind.Wheel, 0, new(800, 1500), 3));
        game.Seconds(2);
        // Each step of the wheel divides the size by 1.1, so three steps lead from 1200 to about
        // 901.6.
        Assert.Equal(1200 / MathF.Pow(1.1f, 3), camera.OrthographicSize, .1f);
        // The point of the world under the pointer stays where it is, so the camera has to move
        // while it zooms.
        Assert.Equal(0, Vector3.Distance(under, camera.ScreenToWorld(new(800, 1500, 0))), .1f);

        game.Press(new(500, 1000), 0);
        game.Press(new(500, 1400), 1);
        game.MoveTo(new(500, 1100), 1);
        game.Seconds(2);
        Assert.Equal((2400, 2400), (zoom.Target, MathF.Round(camera.OrthographicSize)));   // four times as far, but for the limit

        int reached = 0;
        zoom.Reached = () => reached++;
        zoom.Target = 100;
        game.Frame();
        // The limit of 600 has replaced the 100 after one frame, but Reached waits until the size
        // itself has arrived.
        Assert.Equal((600, 0), (zoom.Target, reached));
        game.Seconds(2);
        Assert.Equal((600, 1), (camera.OrthographicSize, reached));
        (zoom.Damping, zoom.Target, zoom.Reached) = (-1, 900, () => reached++);
        // With a negative Damping one frame is enough to reach the target, and Reached is called
        // for it again.
        game.Frame();
        Assert.Equal((900, 2), (camera.OrthographicSize, reached));
    });
}
