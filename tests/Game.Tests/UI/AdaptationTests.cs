/*
 * Checks how cameras, windows, backgrounds and scenery adapt to the shape of the screen. Each test
 * builds a small scene or opens the window scene, goes through several screen sizes with the
 * Resize at the end, and compares sizes or scales with fixed numbers. Resize has to come before
 * each check, since it also runs the frames in which the components adapt.
 */
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;
using Pebblewick.Tests.UI;

namespace Pebblewick.Tests;

public class AdaptationTests
{
    /// <summary>
    /// The canvas is twice as high as the UI camera's size and follows the shape of the screen in
    /// its width. The size is 1200 unless the canvas would get narrower than 1080: 600 x 1600 needs
    /// 540 * 1600 / 600 = 1440. The near camera fits the same rule with 1080 and a width of 1040:
    /// 520 * 1600 / 720 = 1155.56.
    /// </summary>
    [Fact]
    public void Cameras_and_canvas_show_the_whole_design_on_any_screen() => Fresh.Game(static game =>
    {
        WindowScene.Open();
        Camera near = new SceneObject("MergeCamera").Add<Camera>();
        near.Object.Add<AdaptationGameCamera>();
        (int Width, int Height, float Size, float Near, Vector2 Canvas)[] cases =
        [
            (1080, 1920, 1200, 1080, new(1350, 2400)),
            (720, 1600, 1200, 1155.5555f, new(1080, 2400)),
            (600, 1600, 1440, 1386.6666f, new(1080, 2880)),
            (1600, 900, 1200, 1080, new(4266.6665f, 2400)),
        ];
        foreach ((int width, int height, float size, float nearSize, Vector2 canvas) in cases)
        {
            Resize(game, width, height);
            Camera camera = game.Find("UICamera").Get<Camera>()!;
            Assert.Equal((size, nearSize, canvas), (camera.OrthographicSize, near.OrthographicSize, game.Find("UI").Rect.Size));
        }
    });

    /// <summary>
    /// The window is opened once and stays open through all the shapes, so it has to adapt while it
    /// is shown.
    /// </summary>
    [Fact]
    public void Everything_on_a_window_stays_in_reach_when_the_screen_changes() => Fresh.Game(static game =>
    {
        UIWindowManager manager = WindowScene.Start(game);
        manager.Get<UIMessageBox>().SetTips("Hello").SetLeftButton(null).SetRightButton(null).SetCloseButton(true).ShowMessage();
        game.Seconds(1);
        foreach ((int width, int height) in new[] { (1080, 2400), (300, 900), (1000, 1000), (2000, 700) })
        {
            Resize(game, width, height);
            Rect screen = new(0, 0, width, height);
            foreach (string name in new[] { "ButtonClose", "ButtonLeft", "ButtonRight", "TextTitle" })
            {
                RectTransform rect = game.Find("UIMessageBox/" + name).Rect;
                // Two opposite corners are enough, as an upright rectangle lies between them.
                Assert.All(new[] { rect.Rect.Min, rect.Rect.Max }, corner =>
                {
                    Vector3 point = manager.GetDefaultRenderCamera().WorldToScreen(rect.ToWorld(new(corner, 0)));
                    Assert.True(screen.Contains(new(point.X, point.Y)), $"{name} at {point} on {width} x {height}");
                });
            }
        }
    });

    /// <summary>
    /// The expected scales fit width / height / .45, held between 1 and 1.4. 600 x 1200 gives .5 /
    /// .45 = 1.1111, 400 x 1200 would give .74 and stays at 1, and 1920 x 1080 would give 3.95 and
    /// stops at 1.4.
    /// </summary>
    [Fact]
    public void A_small_window_is_larger_on_a_wide_screen_and_a_high_one_keeps_its_size() => Fresh.Game(static game =>
    {
        UIWindowManager manager = WindowScene.Start(game);
        WindowScene.OpenBundles(game);
        Resize(game, 600, 1000);
        manager.Pop(manager.Get<UIShop>());
        game.Seconds(1);
        // By that rule 600 x 1000 would enlarge a small window to 1.33, but the shop is a high
        // one.
        Assert.Equal(1, ScaleOf("UIShop/Stall"));
        manager.Pop(manager.Get<UINoStar>());
        game.Seconds(1);
        foreach ((int width, int height, float scale) in new[] { (1920, 1080, 1.4f), (540, 1200, 1), (400, 1200, 1), (600, 1200, 1.1111f), (2000, 700, 1.4f) })
        {
            Resize(game, width, height);
            Assert.Equal(scale, ScaleOf("UINoStar/Panel"), .001f);
            // The width times the scale is that of the canvas, so this part spans the screen
            // however much the window grows.
            Assert.Equal(game.Find("UI").Rect.Size.X, game.Find("UINoStar/UnderBtn").Rect.Width * ScaleOf("UINoStar/UnderBtn"), .1f);
        }

        // The length of one unit in the world, relative to that of the canvas, whose own scale
        // changes with the screen.
        float ScaleOf(string name) => (game.Find(name).Transform.ToWorld(Vector3.UnitX) - game.Find(name).Transform.Position).Length() / (game.Find("UI").Transform.ToWorld(Vector3.UnitX) - game.Find("UI").Transform.Position).Length();
    });

    /// <summary>
    /// The picture is 1000 x 1000, so the longer side of the canvas decides. 800 x 2400 makes a
    /// canvas of 1080 x 3240 and needs 3.24, and 4800 x 2400 needs 4.8. The sprite lies outside the
    /// canvas and needs a hundred times as much.
    /// </summary>
    [Fact]
    public void Backgrounds_cover_the_screen_and_a_cutout_stays_free() => Fresh.Game(static game =>
    {
        WindowScene.Open();
        SceneObject ui = game.Find("UI");
        Sprite picture = Sprite.Of(new Texture { Name = "sea", Width = 1000, Height = 1000, Pixels = new byte[4000000] });
        SceneObject image = new("Image", ui.Transform, rect: true), sprite = new("Sprite"), free = new("Free", ui.Transform, rect: true), wide = new("Wide", ui.Transform);
        image.Add<Image>().Sprite = picture;
        image.Add<AdaptationFillImage>();
        sprite.Add<SpriteRenderer>().Sprite = picture;
        sprite.Add<AdaptationSpriteBG>();
        free.Add<AdaptationFringe>().offset = 30;
        wide.Transform.LocalScale = new(2);
        wide.Add<AdaptationScale>().maxAspect = .5f;
        game.Platform.Device.Cutout = 90;
        foreach ((int width, int height, float cover) in new[] { (1200, 2400, 2.4f), (800, 2400, 3.24f), (4800, 2400, 4.8f) })
        {
            Resize(game, width, height);
            Assert.Equal((cover, cover * 100), (image.Transform.LocalScale.X, sprite.Transform.LocalScale.X));
        }
        // These belong to the last size, 4800 x 2400. The cutout less the offset is 90 - 30 = 60,
        // and 60 / 2400 = .025 is missing at the top. The shape 2 is 4 times the limit of .5,
        // which turns the scale of 2 into 8.
        Assert.Equal((.975f, 8f), (free.Rect.AnchorMax.Y, wide.Transform.LocalScale.X));
    });

    [Fact]
    public void Land_stays_until_that_for_the_new_shape_of_the_window_is_read() => Fresh.Game(static game =>
    {
        WindowScene.Open();
        Resize(game, 1080, 2400);
        SceneObject land = new("Land", game.Find("UI").Transform, rect: true), narrow = new("Narrow", land.Transform), wide = new("Wide", land.Transform, rect: true);
        Image late = wide.Add<Image>();
        late.Sprite = Sprite.Named("land-on-its-way");
        // The land is off while its fields are filled, so the component is first active with both
        // set.
        land.SetActive(false);
        AdaptationWideLand lands = land.Add<AdaptationWideLand>();
        (lands.wide, lands.narrow) = (wide, [narrow]);
        land.SetActive(true);
        Assert.Equal((true, false), (narrow.ActiveSelf, wide.ActiveSelf));
        Resize(game, 1600, 900);
        // The wide picture isn't there yet, so the narrow land stays on behind it instead of
        // leaving a hole.
        Assert.Equal((true, true), (narrow.ActiveSelf, wide.ActiveSelf));
        late.Sprite = Sprite.Of(Texture.White);
        game.Frame();
        Assert.Equal((false, true), (narrow.ActiveSelf, wide.ActiveSelf));
    });

    /// <summary>
    /// Sets the size before the event that announces it, then runs two frames so that the
    /// components can follow.
    /// </summary>
    static void Resize(TestGame game, int width, int height)
    {
        (game.Platform.Device.ScreenWidth, game.Platform.Device.ScreenHeight) = (width, height);
        game.Platform.Input.Add(new(InputKind.Resize));
        game.Frame(2);
    }
}
