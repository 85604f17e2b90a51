/*
 * Drives ScrollView with simulated fingers, wheel turns and frames. The View helper builds a view
 * of fixed size around a content of the wanted size. The tests then read back Position, where y is
 * 1 at the top and 0 at the bottom, or the place of the content in units through Nodes.Places.
 * Gliding and springing back take time, so frames or seconds must pass before a resting place is
 * compared.
 */
using System.Numerics;
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests.UI;

public class ScrollTests
{
    static readonly Vector2 s_middle = new(540, 1200);

    /// <summary>A view of 400 × 600 in the middle of the screen.</summary>
    static ScrollView View(Transform parent, float width, float height)
    {
        // An axis scrolls only when the content is larger than the view on it, so a content of
        // exactly 400 leaves Horizontal off.
        var view = Nodes.Box(parent, 400, 600, "View").Object.Add<ScrollView>();
        (view.Horizontal, view.Vertical) = (width > 400, height > 600);
        view.Content = Nodes.Rect(view.Transform, width, height, "Content");
        return view;
    }

    /// <summary>
    /// The travel is content minus view: 1000×1600 leaves 600 across and 1000 down. Position (.5,
    /// .25) therefore puts the left edge at -.5 × 600 = -300 and the top at -(1 - .25) × 1000 =
    /// -750. Values beyond the ends are clamped, an axis without travel reads 0, and NaN leaves y
    /// at 1.
    /// </summary>
    [Fact]
    public void Positions_run_from_the_bottom_left_to_the_top_right() => Fresh.Game(static game =>
    {
        (Vector2 Size, Vector2 Set, Vector2 Get, string Place)[] cases =
        [
            (new(1000, 1600), new(0, 1), new(0, 1), "0 0 1000×1600"),
            (new(1000, 1600), new(1, 0), new(1, 0), "-600 -1000 1000×1600"),
            (new(1000, 1600), new(.5f, .25f), new(.5f, .25f), "-300 -750 1000×1600"),
            (new(1000, 1600), new(-3, 7), new(0, 1), "0 0 1000×1600"),
            (new(400, 1600), new(1, .5f), new(0, .5f), "0 -500 400×1600"),
            (new(400, 1600), new(0, float.NaN), new(0, 1), "0 0 400×1600"),
            (new(400, 601), new(0, 0), new(0, 0), "0 -1 400×601"),
        ];
        foreach (var (size, set, get, place) in cases)
        {
            ScrollView view = View(Nodes.Rect(null, 0, 0), size.X, size.Y);
            view.Position = set;
            // Size and set value stand on both sides so that a failure shows which case it was.
            Assert.Equal((size, set, get), (size, set, view.Position));
            Assert.Equal(place, view.Object.Rect.Places());
        }
    });

    [Fact]
    public void A_drag_takes_the_content_along_and_a_flick_lets_it_glide_on() => Fresh.Game(static game =>
    {
        ScrollView view = View(Nodes.Screen(), 400, 5000);
        game.Frame();
        // Units scrolled from the top: 5000 of content less 600 of view leaves 4400 of travel.
        float Gone() => (1 - view.Position.Y) * 4400;

        game.Press(s_middle);
        game.MoveTo(s_middle + new Vector2(0, 100));
        game.MoveTo(s_middle + new Vector2(0, 200));
        Assert.Equal(200, Gone(), 12f);   // less the little way that makes a drag
        // Holding still for 30 frames lets the speed of the finger die away, so that this release
        // starts no glide.
        game.Frame(30);
        game.Release(s_middle + new Vector2(0, 200));
        game.Frame(5);
        Assert.Equal(200, Gone(), 15f);   // the finger had come to rest

        game.Drag(s_middle, s_middle + new Vector2(0, 300), steps: 5);
        float released = Gone();
        game.Seconds(3);
        float rest = Gone();
        Assert.InRange(rest - released, 200, 3000);
        game.Frame();
        // Exact equality holds only if the glide has really ended and isn't just creeping on.
        Assert.Equal(rest, Gone());

        game.Drag(s_middle, s_middle + new Vector2(0, 100), steps: 2);
        view.Stop();
        float stopped = Gone();
        game.Frame(5);
        Assert.Equal(stopped, Gone());
    });

    [Fact]
    public void Ends_are_soft() => Fresh.Game(static game =>
    {
        ScrollView view = View(Nodes.Screen(), 400, 2000);
        game.Frame();
        game.Press(s_middle);
        for (int i = 1; i <= 20; i++)
            game.MoveTo(s_middle - new Vector2(0, i * 20));
        // 300 is half the height of the view, so this is the gap that opened above the content.
        float beyond = 300 - view.Content!.LocalPosition.Y;
        // The finger went 20 × 20 = 400 down, but past its end the content follows only part of
        // the way.
        Assert.InRange(beyond, 50, 240);
        game.Release(s_middle - new Vector2(0, 400));
        game.Seconds(1);
        Assert.Equal("0 0 400×2000", view.Object.Rect.Places());

        // The content gets shorter while it shows its end: it doesn't swing but stands.
        view.Position = default;
        // 700 - 600 leaves a travel of 100, so the end now lies at -100, and it must be reached
        // within a single frame.
        view.Content.Height = 700;
        game.Frame();
        Assert.Equal("0 -100 400×700", view.Object.Rect.Places());
    });

    [Fact]
    public void A_view_in_a_view_takes_only_drags_along_its_own_axis() => Fresh.Game(static game =>
    {
        ScrollView outer = View(Nodes.Screen(), 1000, 600);
        ScrollView inner = View(outer.Content!, 400, 2000);
        // Holds the inner view at the left edge of the wide content, so that it lies under the
        // finger while the outer view is at x = 0.
        inner.Object.Rect.AnchorMin = inner.Object.Rect.AnchorMax = inner.Object.Rect.Pivot = new(0, .5f);

        game.Drag(s_middle, s_middle + new Vector2(20, 300));
        Assert.Equal(0, outer.Position.X);
        // The inner travel is 1400, so .85 asks for at least 210 of the 300 units dragged.
        Assert.InRange(inner.Position.Y, 0, .85f);
        // The glide must be over, or the y compared below would change by itself.
        game.Seconds(3);
        float before = inner.Position.Y;
        game.Drag(s_middle, s_middle + new Vector2(-150, 20));
        Assert.InRange(outer.Position.X, .2f, 1);
        Assert.Equal(before, inner.Position.Y);

        // The inner view goes while it hands on a drag: the outer one doesn't wait for its end.
        game.Press(s_middle);
        game.MoveTo(s_middle - new Vector2(100, 0));
        inner.Object.Destroy();
        outer.Position = default;
        game.MoveTo(s_middle - new Vector2(200, 0));
        Assert.Equal(0, outer.Position.X);
    });

    [Fact]
    public void The_wheel_moves_a_view_within_its_ends() => Fresh.Game(static game =>
    {
        ScrollView view = View(Nodes.Screen(), 400, 1600);
        game.Frame();
        game.Platform.Input.Add(new(InputKind.Wheel, Position: s_middle, Amount: -1));
        game.Seconds(1);
        // One notch moves 240 units of the 1000 there are, and 1 - .24 = .76. Three notches back
        // would overshoot, so the view stops at exactly 1.
        Assert.Equal(.76f, view.Position.Y, .01f);
        game.Platform.Input.Add(new(InputKind.Wheel, Position: s_middle, Amount: 3));
        game.Seconds(1);
        Assert.Equal(1, view.Position.Y);
    });
}
