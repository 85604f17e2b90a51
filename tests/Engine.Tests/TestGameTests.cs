/*
 * Tests the helpers with which other tests touch a game: finding objects by a part of their path,
 * working out their point on the screen, tapping and dragging. One small canvas is built from a
 * template, and a covering image then shows that a tap goes through the same hit test as a finger
 * and can be blocked.
 */
using System.Numerics;
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests;

public class TestGameTests
{
    public sealed class Dragged : Component, IPointerDrag
    {
        public Vector2 Way;

        public void BeginDrag(PointerEvent e) { }
        /// <summary>
        /// The sum of the steps must equal the whole way of the finger.
        /// </summary>
        public void Drag(PointerEvent e) => Way += e.Delta;
        public void EndDrag(PointerEvent e) { }
    }

    [Fact]
    public void Objects_are_touched_through_their_camera_as_a_finger_does() => Fresh.Game(static game =>
    {
        game.Platform.Device.ScreenWidth = 540;
        game.Platform.Device.ScreenHeight = 1200;
        new SceneObject("Camera").Add<Camera>();
        Template.Read(new("ui/test", "canvas.xml", """
            <Node name="UI" rect="center 0 0 100 100">
              <Canvas /><CanvasScaler />
              <Node name="UILogin">
                <Node name="Panel" rect="top 0 -100 600 600">
                  <Node name="ButtonStart" active="false" />
                  <Node name="ButtonStart" rect="bottom-left 20 20 200 100">
                    <Image /><Button /><Node name="Label"><Label text="Start" touchable="false" /></Node>
                  </Node>
                  <Node name="Card" rect="top-right 0 0 100 100"><Image /><Dragged /></Node>
                </Node>
                <Node name="Cover" active="false"><Image /></Node>
              </Node>
            </Node>
            """u8.ToArray(), static _ => default)).Create();
        int clicks = 0;
        // The first ButtonStart in the tree is inactive, so the search has to pass over it.
        game.Find("UILogin/ButtonStart").Get<Button>()!.Clicked += () => clicks++;
        game.Frame();

        // The canvas is 1080 by 2400 units, two to a pixel. The panel's corner is at (240, 1700),
        // so the button's middle is (240 + 20 + 100, 1700 + 20 + 50) = (360, 1770), half of which
        // is expected.
        Assert.Equal(new Vector2(180, 885), game.ScreenPoint("UI/ButtonStart"));
        Assert.Equal("Start", game.TextOf("UILogin/ButtonStart"));
        game.Tap("UILogin/ButtonStart");
        Assert.Equal(1, clicks);
        game.Drag("Card", "ButtonStart");
        Assert.Equal(game.ScreenPoint("ButtonStart") - game.ScreenPoint("Card"), game.Find("Card").Get<Dragged>()!.Way);

        // Cover comes after the panel, lies above it and takes the tap.
        game.Host.Scene.Roots[1].Find("Cover")!.SetActive(true);
        game.Tap("UILogin/ButtonStart");
        Assert.Equal(1, clicks);
        Assert.Contains("UILogin/ButtonStop", Assert.Throws<ArgumentException>(() => game.Tap("UILogin/ButtonStop")).Message);
    });
}
