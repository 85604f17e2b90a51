/*
 * Checks which colliders are found at a point of the screen, and in what order. The first test
 * lays tiles over each other and expects the drawing order, front first, with whatever the camera
 * does not show left out. The second asks about points of the world, turned into screen points by
 * the camera, to check boxes and polygons under rotation, scale and offset.
 */
using System.Numerics;
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests.Input;

public class ColliderTests
{
    static SceneObject Tile(string name, int order, int layer = Layers.Map)
    {
        var tile = new SceneObject(name) { Layer = layer };
        tile.Add<BoxCollider>().Size = new(100);
        var picture = new SceneObject("Picture", tile.Transform).Add<SpriteRenderer>();
        (picture.Sprite, picture.Order) = (Sprite.Of(new() { Width = 100, Height = 100, Pixels = new byte[40000] }), order);
        picture.Transform.LocalScale = new(100);
        return tile;
    }

    [Fact]
    public void All_at_a_point_are_found_as_they_are_drawn() => Fresh.Game(static game =>
    {
        Camera camera = new SceneObject("Camera").Add<Camera>();
        camera.Mask = Layers.Mask(Layers.Map);
        camera.Transform.Position = new(1000, 0, 0);
        // The tiles are made in another order than they are drawn, so the order of creation can't
        // pass for the right answer.
        Tile("Middle", 2);
        Tile("Front", 3);
        Tile("Back", 1);
        Tile("Hidden", 9).SetActive(false);
        Tile("Unseen", 9, Layers.Game);
        Tile("Elsewhere", 9).Transform.Position = new(200, 0, 0);
        var bare = new SceneObject("Bare") { Layer = Layers.Map };
        bare.Add<BoxCollider>().Size = new(1000);

        List<Collider> found = [];
        // The middle of the screen, 540,1200, shows the camera's place at x 1000. A point 1000
        // pixels further left therefore means 0,0 in the world, where the tiles lie.
        Vector2 screen = new(540 - 1000, 1200);
        Colliders.All(screen, found);
        // Hidden is inactive and Unseen is on a layer outside the mask. Bare has no picture to be
        // ordered by and comes last.
        Assert.Equal(["Front", "Middle", "Back", "Bare"], found.Select(static collider => collider.Object.Name));
        Assert.Same(found[0], Colliders.First(screen));
        Assert.Equal("Elsewhere", Colliders.First(screen + new Vector2(200, 0))!.Object.Name);
        Assert.Null(Colliders.First(screen + new Vector2(5000, 0)));
    });

    [Fact]
    public void Shapes_turn_and_grow_with_their_object() => Fresh.Game(static game =>
    {
        Camera camera = new SceneObject("Camera").Add<Camera>();
        Collider? At(float x, float y)
        {
            Vector3 screen = camera.WorldToScreen(new(x, y, 0));
            return Colliders.First(new(screen.X, screen.Y));
        }

        var item = new SceneObject("Item");
        item.Transform.LocalPosition = new(50, 0, 3);
        item.Transform.LocalScale = new(100, 100, 1);
        item.Transform.LocalAngles = new(0, 0, 90);
        // Along its own x the box reaches from -1 to 3. Scaled by 100 and turned by 90 degrees
        // that becomes y -100 to 300 in the world, while its height of 1 becomes x 0 to 100.
        var box = item.Add<BoxCollider>();
        (box.Size, box.Offset) = (new(4, 1), new(1, 0));
        var shape = new SceneObject("Shape").Add<PolygonCollider>();
        shape.Points = [new(0, 0), new(10, 0), new(10, 10), new(5, 2), new(0, 10)];   // an M
        shape.Offset = new(1000, 0);
        (float X, float Y, bool Met)[] cases =
        [
            (50, 299, true), (50, -99, true), (50, 301, false), (99, 100, true), (101, 100, false),
            (1001, 5, true), (1009, 5, true), (1005, 5, false), (1005, 1, true), (1011, 1, false),
        ];
        // The notch of the M comes down to 2 at x 1005, so height 5 is outside there and height 1
        // inside.
        foreach ((float x, float y, bool met) in cases)
            Assert.Equal((x, y, met), (x, y, At(x, y) != null));
        // With a scale of zero the box has no area left, so not even its own position meets it.
        item.Transform.LocalScale = default;
        Assert.Null(At(50, 0));
    });
}
