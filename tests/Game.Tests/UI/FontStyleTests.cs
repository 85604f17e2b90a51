/*
 * Checks two components that change a label: FontStyleMono takes size, colour and letters from a
 * shared table by style name, and FontCurve bends letters around a ring. The table has to be set
 * as the instance before an object with a style becomes active. The bend is tested by calling the
 * label's Bend on hand-made corners, which it changes in place.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.UI;

public class FontStyleTests
{
    [Fact]
    public void A_font_style_gives_a_label_its_look_and_the_size_down_to_which_it_shrinks() => Fresh.Game(static game =>
    {
        // The first "Body" wins, so 40 and not 90 is expected. "Fixed" has equal sizes and cannot
        // shrink, which leaves Fit false.
        var table = new FontStyleConfig
        {
            fontStyleList =
            [
                new() { name = "Body", color = Color.Black, fontMaterial = "text_ink", fontSize = 40, fontSizeMin = 30 },
                new() { name = "Body", fontSize = 90 },
                new() { name = "Fixed", fontSize = 40, fontSizeMin = 40 },
            ],
        };
        table.SetInstance(table);
        (string Style, float Size, bool Fit, Color Color, string? Letters)[] cases =
            [("Body", 40, true, Color.Black, "text_ink"), ("Fixed", 40, false, Color.White, null), ("Lost", 12, false, Color.White, null)];
        foreach (var expected in cases)
        {
            // Inactive at first, so that the style name is set before the component wakes.
            var item = new SceneObject("Text", rect: true, active: false);
            Label label = item.Add<Label>();
            label.Size = 12;
            item.Add<FontStyleMono>().fontStyleName = expected.Style;
            item.SetActive(true);
            Assert.Equal(expected, (expected.Style, label.Size, label.Fit, label.Color, label.Style?.Name));
        }
    });

    [Fact]
    public void Letters_on_a_ring_turn_with_their_distance_from_its_top() => Fresh.Game(static game =>
    {
        var item = new SceneObject("Arc", rect: true);
        Label label = item.Add<Label>();
        item.Add<FontCurve>().radius = 100;
        game.Frame();
        // A quarter of the ring, about 157 long, turns a corner by 90 degrees: x = 100 sin 90 =
        // 100 and y = 100 cos 90 - 100 = -100.
        float quarter = 100 * MathF.PI / 2;
        CharacterPlace[] places = [new() { BottomLeft = new(-quarter, 0), TopLeft = new(0, 10), TopRight = new(0, -10), BottomRight = new(quarter, 0) }];
        label.Bend!(places);
        Assert.Equal((-100, -100), (Math.Round(places[0].BottomLeft.X, 3), Math.Round(places[0].BottomLeft.Y, 3)));
        Assert.Equal((0, 10), (Math.Round(places[0].TopLeft.X, 3), Math.Round(places[0].TopLeft.Y, 3)));
        Assert.Equal((100, -100), (Math.Round(places[0].BottomRight.X, 3), Math.Round(places[0].BottomRight.Y, 3)));
    });
}
