/*
 * Checks what the camera shows of the village, in windows of several shapes. The first test drags,
 * zooms and pinches, and after each movement compares the corners of the screen, in world
 * coordinates, with the land's edge. The second moves the camera over a grid of places and checks
 * that building tips lie within the width of the screen and that their middles are off the HUD's
 * buttons.
 */
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Map;

/// <summary>The way over the land by fingers and wheel, in windows from the shape of a phone to a square and beyond.</summary>
public class MapSightTests
{
    static GameMapView View => GameMapLogic.Instance!.mapView;

    [Theory]
    [InlineData(1080, 2400)]
    [InlineData(360, 640)]
    [InlineData(1000, 1000)]
    [InlineData(2000, 1100)]
    public void Fingers_and_wheel_never_show_the_end_of_the_land(int width, int height) => Fresh.Game((width, height), static (game, size) =>
    {
        game.Resize(size.width, size.height);
        game.Login();
        game.EnterVillage();
        Vector2 screen = new(size.width, size.height), middle = screen / 2;
        // Parts of the screen, not points: a drag runs from the middle minus this to the middle
        // plus this, so it crosses .8 of the width and .6 of the height, once along either
        // diagonal in both directions.
        Vector2[] ways = [new(.4f, .3f), new(-.4f, .3f), new(-.4f, -.3f), new(.4f, -.3f)];
        foreach (int turns in new[] { 0, -20, 20 })
        {
            game.Platform.Input.Add(new(InputKind.Wheel, 0, middle, turns));
            game.Frame();
            foreach (Vector2 way in ways)
            {
                for (int i = 0; i < 6; i++)
                {
                    game.Drag(middle - way * screen, middle + way * screen, 4);
                    AssertInside();
                }
                // After the finger is lifted the camera may still move by itself. It has 120
                // frames to come to rest, must stay inside in all of them, and one frame later
                // must stand exactly where it was.
                for (int i = 0; i < 120; i++)
                {
                    game.Frame();
                    AssertInside();
                }
                Vector3 atRest = View.GameCamera.Transform.Position;
                game.Frame();
                Assert.Equal(atRest, View.GameCamera.Transform.Position);
            }
        }

        // Two fingers, at the border
        game.Press(new(screen.X * .3f, screen.Y * .5f), 0);
        // The fingers begin .1 of the width apart and spread to .5. The way back starts at .42 and
        // ends at .02, nearly closed, while the first finger keeps its place.
        game.Press(new(screen.X * .4f, screen.Y * .5f), 1);
        for (int i = 1; i <= 8; i++)
        {
            game.MoveTo(new(screen.X * (.4f + i * .05f), screen.Y * .5f), 1);
            AssertInside();
        }
        for (int i = 8; i >= 0; i--)
        {
            game.MoveTo(new(screen.X * (.32f + i * .05f), screen.Y * .5f), 1);
            AssertInside();
        }

        void AssertInside()
        {
            // The edge's rectangle is relative to its anchor, so the anchored position is added to
            // both corners. Half a unit is allowed for rounding.
            RectTransform edge = SceneObject.FindActive("Edge")!.Rect;
            (Vector2 Min, Vector2 Max) land = (edge.Rect.Min + edge.AnchoredPosition, edge.Rect.Max + edge.AnchoredPosition);
            Vector3 low = View.GameCamera.ScreenToWorld(default), high = View.GameCamera.ScreenToWorld(new(size.width, size.height, 0));
            Assert.True(low.X >= land.Min.X - .5f && low.Y >= land.Min.Y - .5f && high.X <= land.Max.X + .5f && high.Y <= land.Max.Y + .5f, $"It sees from {low} to {high}, the land reaches from {land.Min} to {land.Max}.");
        }
    });

    [Theory]
    [InlineData(1080, 2400)]
    [InlineData(1000, 1000)]
    public void Tips_are_seen_whole_and_beside_the_buttons(int width, int height) => Fresh.Game((width, height), static (game, size) =>
    {
        game.Resize(size.width, size.height);
        game.Login();
        game.EnterVillage();
        List<Button> buttons = [];
        SceneObject.FindActive("UIHud(Clone)")!.All(buttons, inactive: false);
        Assert.NotEmpty(buttons);
        int seen = 0;
        for (int step = 0; step < 30; step++)
        {
            // Whole-number division makes a grid of five columns and six rows, 300 apart: step 7
            // gives x = 2 * 300 - 600 = 0 and y = 1 * 300 - 900 = -600.
            View.MoveCamera(new(step % 5 * 300 - 600, step / 5 * 300 - 900), 0, null);
            game.Seconds(.5f);
            foreach (MapItem_Building building in View.GetBuildingItems())
            {
                if (Aim.At($"MapUI_BuildingTip_{building.GetId()}/m_buttonUpgrade") is not [var tip, ..])
                    continue;
                seen++;
                Vector2 middle = Aim.PointOf(tip);
                // Tips belong to the map and buttons to the interface, each with a camera of its
                // own. They meet in screen points, which Place turns into the button's local
                // coordinates.
                Assert.DoesNotContain(buttons, button => button.Object.Rect.Rect.Contains(Place(button.Transform, middle)));
                Rect body = tip.Rect.Rect;
                float left = tip.Transform.ToWorld(new(body.Min, 0)).X, right = tip.Transform.ToWorld(new(body.Max, 0)).X;
                Assert.InRange(left, View.GameCamera.ScreenToWorld(default).X, right);
                Assert.InRange(right, left, View.GameCamera.ScreenToWorld(new(size.width, 0, 0)).X);
            }
        }
        // Tips that are out of reach are skipped above, so without this count the test would also
        // pass if none had been looked at.
        Assert.True(seen > 30);

        static Vector2 Place(Transform button, Vector2 screen)
        {
            Vector3 place = button.ToLocal(GlobalVars.cameraUI!.ScreenToWorld(new(screen, 0)));
            return new(place.X, place.Y);
        }
    });
}
