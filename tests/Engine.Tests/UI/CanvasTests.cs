/*
 * Checks that a canvas with a scaler covers exactly what its camera sees, for several screens. One
 * camera, canvas and scaler serve all cases and are changed from one to the next, so a size left
 * over from the case before would show.
 */
using System.Numerics;
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests.UI;

public class CanvasTests
{
    [Fact]
    public void A_canvas_fills_what_its_camera_sees() => Fresh.Game(static game =>
    {
        // The camera keeps the height of the design on wide screens and its width on narrow ones, and so does the canvas.
        (int Width, int Height, float Match, float CameraSize, Vector2 Size)[] cases =
        [
            (1080, 2400, 1, 1200, new(1080, 2400)),
            (1080, 1920, 1, 1200, new(1350, 2400)),
            (720, 1600, 1, 1200, new(1080, 2400)),
            (1080, 2700, 0, 1350, new(1080, 2700)),
            (540, 1200, 0, 600, new(1080, 2400)),
        ];
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Transform.Position = new(5000, 70, -10);
        var canvas = new SceneObject("UI", rect: true);
        canvas.Add<Canvas>();
        var scaler = canvas.Add<CanvasScaler>();
        foreach (var (width, height, match, cameraSize, size) in cases)
        {
            (game.Platform.Device.ScreenWidth, game.Platform.Device.ScreenHeight) = (width, height);
            camera.OrthographicSize = cameraSize;
            scaler.Match = match;
            // The size must be right at once, even before a frame has run.
            Assert.Equal(size, Round(canvas.Rect.Size));
            game.Frame();
            Assert.Equal(size, Round(canvas.Rect.Size));
            Assert.Equal(new Vector3(5000, 70, 0), canvas.Transform.Position);
            // The canvas's upper edge in the world lies half the camera's view above its centre at
            // 70.
            Vector3 top = canvas.Transform.ToWorld(new(0, size.Y / 2, 0));
            Assert.Equal(70 + cameraSize, top.Y, .01f);
        }
    });

    static Vector2 Round(Vector2 size) => new(MathF.Round(size.X), MathF.Round(size.Y));
}
