using System.Numerics;
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests.Text;

public class LabelTests
{
    static Label Make(string text, Font? font = null)
    {
        Label label = new SceneObject("Label", rect: true).Add<Label>();
        label.Font = font ?? Fonts.Load();
        label.Text = text;
        return label;
    }

    [Fact]
    public void Letters_measure_the_same_on_every_machine() => Fresh.Game(static game =>
    {
        Label label = Make("Out of energy");
        Assert.Equal(new Vector2(251.36f, 48), label.Measure(), Near);
        label.Size = 80;
        Assert.Equal(new Vector2(502.72f, 96), label.Measure(), Near);
    });

    [Fact]
    public void Known_tags_are_not_counted_and_all_else_stands_as_typed() => Fresh.Game(static game =>
    {
        Label label = Make("");
        foreach ((string text, int count) in new[]
        {
            ("", 0),
            ("<b>Hi</b> <color=#C633BF>you</color>", 6),
            ("<size=50%>a</size><sprite=gem><color=red>b", 3),
            ("a < b > c", 9),
            ("1<2", 3),
            ("<Pip>", 5),
            ("<color=nosuch>a", 15),
            ("ที่นี่", 2),
            ("Cafe\u0301\nOffice", 11),
        })
        {
            label.Text = text;
            Assert.Equal((text, count), (text, label.CharacterCount));
        }
        label.Tags = false;
        label.Text = "<b>Hi</b>";
        Assert.Equal(9, label.CharacterCount);
    });

    [Fact]
    public void A_damaged_font_file_is_named_and_others_take_its_place() => Fresh.Game(static game =>
    {
        Label whole = Make("Hi"), cut = Make("Hi", Fonts.Load((path, bytes) => path.Contains("baloo2") ? bytes[..(bytes.Length / 2)] : bytes));
        Assert.NotEqual(whole.Measure().X, cut.Measure().X, .1f);
        Assert.True(cut.Measure().X > 20);
        Assert.Contains("resources/fonts/font_normal/baloo2_800extrabold.ttf", Assert.Single(game.ErrorLines));
    });

    [Fact]
    public void A_mistake_in_a_style_is_told_with_its_line()
    {
        byte[] text = "# White\nfill FFFFFF\noutline 0E5750 wide"u8.ToArray();
        var error = Assert.Throws<InvalidDataException>(() => AssetKinds.Read(new("resources", "styles/a.style", text, _ => default)));
        Assert.Equal("resources/styles/a.style(3): \"wide\" is not a number.", error.Message);
    }

    static bool Near(Vector2 a, Vector2 b) => Vector2.Distance(a, b) < .02f;
}
