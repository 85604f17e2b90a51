/*
 * Checks which things lie above which by asking the renderer for what is under the middle of the
 * screen. The helpers build sprites, images, canvases and sorting roots around that point, and
 * AtMiddle joins the names found there from bottom to top. A single string thus shows the whole
 * order. The last test leaves out what can't be seen or touched.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests.Drawing;

public class DrawOrderTests
{
    /// <summary>Covers the middle of the screen and tells its name by its place in the texture.</summary>
    static SceneObject Sprite(string name, Transform? parent = null, int order = 0, float z = 0)
    {
        var sprite = new SceneObject(name, parent).Add<SpriteRenderer>();
        (sprite.Sprite, sprite.Order) = (Engine.Sprite.Of(Texture.White), order);
        sprite.Transform.LocalScale = new(1000, 1000, 1);
        sprite.Transform.LocalPosition = new(0, 0, z);
        return sprite.Object;
    }

    static SceneObject Image(string name, Transform parent)
    {
        var image = new SceneObject(name, parent, rect: true).Add<Image>();
        image.Sprite = Engine.Sprite.Of(Texture.White);
        return image.Object;
    }

    static SceneObject Canvas(string name, Transform? parent = null, int order = 0, bool ownOrder = false)
    {
        var canvas = new SceneObject(name, parent, rect: true).Add<Canvas>();
        (canvas.Order, canvas.OwnOrder) = (order, ownOrder);
        return canvas.Object;
    }

    /// <summary>
    /// Makes an object with a T on it, lets set adjust the component, and returns the transform so
    /// that children can be put below it.
    /// </summary>
    static Transform Under<T>(string name, Action<T> set, Transform? parent = null) where T : Component, new()
    {
        var item = new SceneObject(name, parent);
        set(item.Add<T>());
        return item.Transform;
    }

    /// <summary>From the lowest to the topmost.</summary>
    static string AtMiddle()
    {
        List<Drawable> found = [];
        Host.Current.Renderer.Under(new(540, 1200), found);
        // The renderer gives the topmost first.
        found.Reverse();
        return string.Join(' ', found.Select(drawable => drawable.Object.Name));
    }

    [Fact]
    public void Sorting_order_then_layer_root_then_depth_then_tree() => Fresh.Game(static game =>
    {
        new SceneObject("Camera").Add<Camera>();
        Sprite("first");
        Sprite("second");
        Sprite("near", z: -1);
        Sprite("far", z: 1);
        Sprite("raised", order: 1, z: 5);
        Transform upper = Under<LayerRoot>("Upper", static root => root.Level = 2), lower = Under<LayerRoot>("Lower", static root => root.Level = 1);
        Sprite("upper", upper, z: 9);
        Sprite("lower", lower, z: -9);
        Image("canvas", Canvas("Canvas", order: 1).Transform);
        Sprite("lowered", order: -1);
        // Order comes first: -1 is lowest, and the two with 1 are on top. Among those with 0,
        // sprites without a root lie below Lower with level 1 and Upper with level 2, even though
        // z would say the opposite for these two. Without a root the greater z is farther back,
        // and first and second, equal in depth, follow the tree.
        Assert.Equal("lowered far first second near lower upper raised canvas", AtMiddle());
    });

    [Fact]
    public void Groups_stay_together_and_canvases_keep_the_order_of_the_tree() => Fresh.Game(static game =>
    {
        new SceneObject("Camera").Add<Camera>();
        // The 5 counts for the group as a whole. The 100 and 0 of its sprites only sort them among
        // themselves, so "between" with 50 lies above both.
        Transform group = Under<SortingGroup>("Group", static group => group.Order = 5);
        Sprite("top of group", group, order: 100);
        Sprite("bottom of group", group);
        Sprite("between", order: 50);

        Transform canvas = Canvas("Canvas", order: 6).Transform;
        Image("a", canvas);
        // Below a canvas the sprite's own order and z don't count: it stays between its neighbours
        // in the tree.
        Sprite("b", canvas, order: -9, z: 9);
        // An own order of 60 takes this canvas out of its parent's place and above "between" with
        // 50.
        Image("lifted", Canvas("Lifted", canvas, order: 60, ownOrder: true).Transform);
        // An own order equal to the parent's 6 leaves it where the tree has it, after b and before
        // c.
        Image("same", Canvas("Same", canvas, order: 6, ownOrder: true).Transform);
        // With 4 the group sinks below the one with 5, although it stands in a canvas with 6.
        Sprite("effect", Under<SortingGroup>("Behind", static group => group.Order = 4, canvas));
        Image("c", canvas);
        Assert.Equal("effect bottom of group top of group a b same c between lifted", AtMiddle());
    });

    [Fact]
    public void Fingers_meet_what_is_seen_there() => Fresh.Game(static game =>
    {
        // Two cameras with separate masks: the one with the lower depth draws first, so the map
        // stays below the canvas in spite of its order of 99.
        var back = new SceneObject("Back camera").Add<Camera>();
        (back.Mask, back.Depth) = (Layers.Mask(Layers.Map), -1);
        new SceneObject("Camera").Add<Camera>().Mask = Layers.Mask(Layers.Default);
        Sprite("map", order: 99).Layer = Layers.Map;
        // Neither camera's mask has this layer.
        Sprite("hidden").Layer = Layers.Game;
        Transform canvas = Canvas("Canvas").Transform;
        Image("seen", canvas);
        Image("untouchable", canvas).Get<Image>()!.Touchable = false;
        var group = new SceneObject("Group", canvas, rect: true);
        // Set on the group, this holds for the image below it as well.
        group.Add<CanvasGroup>().BlocksFingers = false;
        Image("not blocking", group.Transform);
        var mask = new SceneObject("Mask", canvas, rect: true);
        mask.Add<RectMask>();
        // The image is 300 wide and covers the middle either way. At 60 the mask begins to the
        // right of the middle and cuts the image off there; at 40 it reaches across.
        mask.Rect.AnchoredPosition = new(60, 0);
        Image("cut off", mask.Transform).Rect.SizeDelta = new(300);
        Assert.Equal("map seen", AtMiddle());

        mask.Rect.AnchoredPosition = new(40, 0);
        game.Frame();
        Assert.Equal("map seen cut off", AtMiddle());
        // Takes effect at once, without a frame in between.
        canvas.Object.SetActive(false);
        Assert.Equal("map", AtMiddle());
    });
}
