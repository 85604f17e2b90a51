/*
 * Tests small parts of the interface and the map on objects built by hand: a line layout, the
 * depth of sprites, a cloud's animation, a list that is dragged, and the effect of a decoration.
 * The tests share only Child, which makes the boxes for the layout. Where something is animated, a
 * test stops once during the movement and once after its end, so its seconds depend on the length
 * of the animation.
 */
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;
using static Pebblewick.LayoutContainerLine;

namespace Pebblewick.Tests.UI;

public class WidgetTests
{
    /// <summary>
    /// Both anchors lie at zero, so AnchoredPosition runs from the parent's corner to the middle of
    /// the child, which the expected numbers rely on.
    /// </summary>
    static RectTransform Child(Transform parent, float width, float height = 40)
    {
        RectTransform child = new SceneObject("Child", parent, rect: true).Rect;
        (child.AnchorMin, child.AnchorMax, child.Size) = (default, default, new(width, height));
        return child;
    }

    [Fact]
    public void A_line_places_what_is_there_and_fits_around_it() => Fresh.Game(static game =>
    {
        RectTransform content = new SceneObject("Content", rect: true).Rect;
        content.Size = new(300, 90);
        RectTransform[] children = [Child(content, 100), Child(content, 70), Child(content, 50)];
        children[1].Object.SetActive(false);
        new LayoutContainerLine(content, Axis.Horizontal, padding: 10, spacing: 5, fitterSize: true).Refresh();
        // Spacing stands before each child, the first too: 10 + 5 + 50 is 65, another 50 + 5 + 25
        // is 145, and 25 + 10 more make the width of 180. The hidden child takes no room.
        Assert.Equal((65, 145, new Vector2(180, 90)), (children[0].AnchoredPosition.X, children[2].AnchoredPosition.X, content.Size));

        var column = new LayoutContainerLine(content, Axis.Vertical, 0, 5, fitterSize: false);
        column.Refresh();
        Assert.Equal((new Vector2(0, 25), new Vector2(0, 70), new Vector2(180, 90)), (children[0].AnchoredPosition, children[2].AnchoredPosition, content.Size));
        foreach (RectTransform child in children)
            child.Object.SetActive(false);
        column.Refresh();
        // With no child left to place, the size goes to zero even though fitterSize is false.
        Assert.Equal(default, content.Size);
    });

    [Fact]
    public void What_stays_in_a_line_slides_together() => Fresh.Game(static game =>
    {
        RectTransform content = new SceneObject("Content", rect: true).Rect;
        var line = new LayoutContainerLine(content, Axis.Horizontal, 0, 0, fitterSize: true);
        RectTransform gone = Child(content, 100), stays = Child(content, 100), comes = Child(content, 100);
        line.Refresh();
        gone.Object.SetActive(false);
        // A child at DEFAULT_POSITION is put straight into its place at 150, while the one that
        // stays slides from 150 to 50.
        comes.AnchoredPosition = DEFAULT_POSITION;
        line.Refresh(.2f);
        game.Seconds(.25f);
        line.Refresh(.2f);   // doesn't begin anew
        Assert.Equal((true, 150), (line.IsPlaying, comes.AnchoredPosition.X));
        Assert.InRange(stays.AnchoredPosition.X, 50.1f, 149);
        // The slide takes more than .25 s, so one begun anew by the second Refresh could not be
        // over after this .1 s.
        game.Seconds(.1f);
        Assert.Equal((false, 50), (line.IsPlaying, stays.AnchoredPosition.X));

        // A slide that is no longer wanted doesn't pull it away from its new place.
        gone.Object.SetActive(true);
        line.Refresh(.2f);
        game.Seconds(.1f);
        gone.Object.SetActive(false);
        line.Refresh();
        // Time enough for the dropped slide to end at 150, had it gone on.
        game.Seconds(.4f);
        Assert.Equal(50, stays.AnchoredPosition.X);
    });

    [Fact]
    public void Sprites_of_a_decoration_lie_over_each_other_in_their_order() => Fresh.Game(static game =>
    {
        var tree = new SceneObject("Tree").Add<AutoSortZOrder>();
        tree.Transform.Position = new(0, 0, 3);
        SpriteRenderer[] parts = [.. Enumerable.Range(0, 3).Select(_ => new SceneObject("Part", tree.Transform).Add<SpriteRenderer>())];
        tree.SetOrder(42);
        // Each part lies .01 lower in z than the one before it, and the last still .01 above the
        // tree's own 3.
        Assert.Equal([3.03f, 3.02f, 3.01f], parts.Select(static part => MathF.Round(part.Transform.Position.Z, 4)));
        tree.fixedOrder = true;
        tree.SetOrder(7);
        Assert.Equal((42, 42), (tree.sortingOrder, parts[2].Order));
    });

    [Fact]
    public void A_cloud_drifts_apart() => Fresh.Game(static game =>
    {
        var cloud = new SceneObject("Cloud").Add<CloudAnimController>();
        int gone = 0;
        cloud.Play(() => gone++);
        // Without sprites there is nothing to wait for, so the callback comes from within Play.
        Assert.Equal(1, gone);
        SpriteRenderer[] parts = [.. new[] { -3f, 1, 2 }.Select(x =>
        {
            var part = new SceneObject("Part", cloud.Transform).Add<SpriteRenderer>();
            part.Transform.LocalPosition = new(x, 0, 0);
            return part;
        })];
        cloud.Play(() => gone++);
        game.Seconds(.4f);
        Assert.Equal((1, 1f), (gone, parts[0].Color.A));
        game.Seconds(.7f);
        Assert.Equal(2, gone);
        // Each part has moved 2 further to the side it lay on, -3 to -5 and 1 to 3, while it faded
        // out and grew to 1.2.
        Assert.Equal([(-5f, 0f, 1.2f), (3, 0, 1.2f), (4, 0, 1.2f)], parts.Select(static part => (part.Transform.LocalPosition.X, part.Color.A, part.Transform.LocalScale.X)));
    });

    [Fact]
    public void Only_a_drag_along_a_list_moves_it() => Fresh.Game(static game =>
    {
        new SceneObject("Camera").Add<Camera>();
        var canvas = new SceneObject("Canvas", rect: true);
        canvas.Add<Canvas>();
        canvas.Add<CanvasScaler>();
        var list = new SceneObject("List", canvas.Transform, rect: true);
        list.Rect.Size = new(900, 200);
        var cell = new SceneObject("Cell", list.Transform, rect: true);
        cell.Rect.Size = new(200);
        cell.Add<Image>();
        cell.Add<LoopListDragLocker>();
        LoopList cells = list.Add<LoopList>();
        cells.Horizontal = true;
        cells.Fill(20);
        game.Frame();
        float Left() => cells.Content!.Transform[0].Position.X;
        float atRest = Left();
        Vector2 middle = game.ScreenPoint("List");
        // With 400 along y against 150 along x this counts as a drag across the list, which must
        // not move it at all. The next one, 60 along x against 20 along y, moves it by the full
        // 60.
        game.Drag(middle, middle + new Vector2(-150, 400));
        Assert.Equal(atRest, Left());
        game.Press(middle);
        game.MoveTo(middle - new Vector2(60, 20));
        Assert.Equal(atRest - 60, Left(), 1f);
        game.Release(middle - new Vector2(60, 20));

        game.Seconds(1);
        game.Press(middle);
        game.MoveTo(middle - new Vector2(60, 20));
        List<LoopListDragLocker> lockers = [];
        cells.Object.All(lockers);
        LoopListDragLocker locker = Assert.Single(lockers, static locker => locker.IsDrag);
        Assert.True(locker.Checked);
        // Lock ends the drag while the finger is still down, so the further 140 pixels leave the
        // list where it was.
        locker.Lock();
        float held = Left();
        game.MoveTo(middle - new Vector2(200, 20));
        Assert.Equal((false, held), (locker.IsDrag, Left()));
        game.Release(middle - new Vector2(200, 20));
    });

    [Fact]
    public void The_effect_of_a_decoration_is_made_once_and_goes_with_it() => Fresh.Game(static game =>
    {
        AssetBundle.Open("test", new("test", BundleArchive.Write([("waves.xml", "<Node name=\"Waves\" />"u8.ToArray())])));
        // Made inactive so that the effect is set before the pond is switched on for the first
        // time.
        var pond = new SceneObject("Pond", active: false).Add<MapEffectLoadModule>();
        pond.effect = Engine.Assets.Find<Template>("waves");
        for (int i = 0; i < 2; i++)
        {
            pond.Object.SetActive(true);
            pond.Object.SetActive(false);
        }
        pond.Object.SetActive(true);
        pond.Transform.Position = new(40, 50, 6);
        pond.SetPosition();
        SceneObject waves = SceneObject.FindActive("Waves(Clone)")!;
        // A single child after the pond was switched on three times shows that the clone is kept
        // and not made again. It shares the pond's x and y, but its z is 0 and not the pond's 6.
        Assert.Equal((new Vector3(40, 50, 0), 1), (waves.Transform.Position, pond.Transform.Count));
        pond.Object.Destroy();
        Assert.True(waves.Destroyed);
    });
}
