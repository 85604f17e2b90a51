/*
 * Tests buttons, toggles, sliders and dropdowns by touching them as a player would. Nodes builds
 * the screen and its boxes, the test game taps, presses and drags, and the tests compare events,
 * values and sizes. Coordinates are points on the screen, whose middle is (540, 1200), where boxes
 * lie unless they are moved. Several tests also hold that setting a value through SetOn or
 * SetValue raises no Changed, while a touch does.
 */
using System.Numerics;
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests.UI;

public class ControlTests
{
    /// <summary>
    /// Notes the calls that reach the button, after the base class has handled them. The list is
    /// static, so a test clears it before it looks.
    /// </summary>
    sealed class Reporter : Button
    {
        public static readonly List<string> Calls = [];

        public override void PointerDown(PointerEvent e)
        {
            base.PointerDown(e);
            Calls.Add("down");
        }

        public override void PointerUp(PointerEvent e)
        {
            base.PointerUp(e);
            Calls.Add("up");
        }

        public override void Click()
        {
            base.Click();
            Calls.Add("click");
        }
    }

    [Fact]
    public void A_button_is_clicked_only_while_it_reacts() => Fresh.Game(static game =>
    {
        RectTransform screen = Nodes.Screen();
        RectTransform window = Nodes.Rect(screen, 500, 500);
        var group = window.Object.Add<CanvasGroup>();
        var button = Nodes.Box(window, 100, 100, "Button").Object.Add<Reporter>();
        (string Case, Action Set, bool Clicked)[] cases =
        [
            ("as it is", () => { }, true),
            ("switched off", () => button.Interactable = false, false),
            ("on again", () => button.Interactable = true, true),
            ("locked from above", () => group.Interactable = false, false),
            ("the lock is off", () => group.Enabled = false, true),
            ("without the component", () => button.Enabled = false, false),
        ];
        foreach (var (name, set, clicked) in cases)
        {
            set();
            Reporter.Calls.Clear();
            game.Tap("Button");
            Assert.Equal((name, clicked), (name, Reporter.Calls.Contains("click")));
        }
        button.Enabled = true;
        Reporter.Calls.Clear();
        game.Press(new(540, 1200));
        // Let go 500 units above, the finger is off the button: it still gets its PointerUp, but
        // no click.
        game.Release(new(540, 1700));
        Assert.Equal(["down", "up"], Reporter.Calls);
    });

    [Fact]
    public void A_button_shows_whether_it_is_switched_on() => Fresh.Game(static game =>
    {
        SceneObject face = Nodes.Box(Nodes.Screen(), 100, 100).Object;
        var button = face.Add<Button>();
        (button.On, button.Off) = (Sprite.Named("on"), Sprite.Named("off"));
        button.Interactable = false;
        Assert.Same(button.Off, face.Get<Image>()!.Sprite);

        SceneObject copy = face.Copy();
        Assert.Same(button.Off, copy.Get<Image>()!.Sprite);
        // The copy must change its own image, and it starts switched off like the button it was
        // copied from.
        copy.Get<Button>()!.Interactable = true;
        Assert.Same(button.On, copy.Get<Image>()!.Sprite);
    });

    [Fact]
    public void A_button_gives_way_and_springs_back_without_touching_its_scale() => Fresh.Game(static game =>
    {
        RectTransform button = Nodes.Box(Nodes.Screen(), 200, 100, "Button");
        float scaleInClick = 0;
        button.Object.Add<Button>().Clicked += () => scaleInClick = button.LocalScale.X;
        button.LocalScale = new(1.5f);
        // The button is 200 * 1.5 = 300 wide, so 149 from the middle is just inside its edge.
        Vector2 edge = new(540 + 149, 1200);
        // Measured in the world, where the giving way shows. LocalScale doesn't contain it, as the
        // click below finds 1.5 there.
        float Width() => button.ToWorld(new(100, 0, 0)).X - button.ToWorld(new(-100, 0, 0)).X;

        game.Press(edge);
        game.Seconds(.2f);
        Assert.InRange(Width(), 270, 290);
        game.Release(edge);   // still met there, though it looks smaller now
        Assert.Equal(1.5f, scaleInClick);
        game.Seconds(.5f);
        Assert.Equal(300, Width(), .01f);

        game.Press(edge);
        game.Seconds(.2f);
        button.Object.SetActive(false);
        // Without a frame in between: a button that is switched off while pressed is back at its
        // full size at once.
        Assert.Equal(300, Width(), .01f);
    });

    [Fact]
    public void One_toggle_of_a_group_is_on() => Fresh.Game(static game =>
    {
        RectTransform bar = Nodes.Rect(Nodes.Screen(), 600, 100);
        bar.Object.Add<HorizontalLayout>();
        List<string> changes = [];
        var tabs = new Toggle[3];
        for (int i = 0; i < 3; i++)
        {
            // The handler needs a variable of its own. The loop has a single i, which would be 3
            // by the time a handler runs.
            int number = i;
            RectTransform tab = Nodes.Box(bar, 100, 100, $"Tab{i}");
            tabs[i] = tab.Object.Add<Toggle>();
            // The third toggle has no group, so it can be switched off again by a second tap and
            // leaves the others alone.
            tabs[i].Group = i < 2 ? "tabs" : "";
            tabs[i].Mark = Nodes.Box(tab, 20, 20).Object.Get<Image>();
            tabs[i].Changed += on => changes.Add($"{number} {on}");
        }
        tabs[0].SetOn(true);
        game.Frame();
        Assert.Empty(changes);
        game.Tap("Tab1");
        game.Tap("Tab1");
        game.Tap("Tab2");
        game.Tap("Tab2");
        // The toggle that goes off tells it before the new one comes on. The second tap on Tab1
        // brings nothing, because a group keeps one toggle on.
        Assert.Equal(["0 False", "1 True", "2 True", "2 False"], changes);
        Assert.Equal("Tab1", Assert.Single(tabs, static tab => tab.Mark!.Object.ActiveSelf).Object.Name);
    });

    [Fact]
    public void A_slider_follows_the_finger_and_keeps_to_its_ends() => Fresh.Game(static game =>
    {
        RectTransform bar = Nodes.Box(Nodes.Screen(), 200, 40, "Bar");
        RectTransform fill = Nodes.Rect(bar, 0, 0);
        // With its lower anchor at the bar's corner, the fill can reach from the left end to the
        // value.
        fill.AnchorMin = default;
        var slider = bar.Object.Add<Slider>();
        (slider.Fill, slider.Max) = (fill, 10);
        List<float> changes = [];
        slider.Changed += changes.Add;

        // The bar runs from 440 to 640, so 490 is a quarter of the way: 2.5 of 10, and a fill of
        // 50 units.
        game.Tap(new Vector2(540 - 50, 1200));
        Assert.Equal(2.5f, slider.Value, .001f);
        Assert.Equal(50, fill.Width, .01f);
        game.Drag(new Vector2(540, 1200), new Vector2(900, 1300));
        // The finger ends far beyond the bar, and the value stops at Max.
        Assert.Equal(10, slider.Value);
        int told = changes.Count;
        slider.SetValue(float.NaN);
        Assert.Equal(0, slider.Value);
        slider.Value = 99;
        slider.Value = 10;
        // NaN becomes 0 without an event. Then 99 is held to 10 and told once, and setting 10
        // again changes nothing.
        Assert.Equal(told + 1, changes.Count);

        // A bar that only shows a value doesn't take the touch from the button on which it lies.
        int clicks = 0;
        bar.Parent!.Object.Add<Image>();
        bar.Parent.Object.Add<Button>().Clicked += () => clicks++;
        game.Tap("Bar");
        Assert.Equal(0, clicks);
        // A slider that doesn't react lets the tap through to the button behind it.
        slider.Interactable = false;
        game.Tap("Bar");
        Assert.Equal(1, clicks);
    });

    [Fact]
    public void A_dropdown_lists_its_options_until_one_is_chosen_or_a_finger_goes_elsewhere() => Fresh.Game(static game =>
    {
        RectTransform box = Nodes.Box(Nodes.Screen(), 200, 50, "Box");
        var dropdown = box.Object.Add<Dropdown>();
        dropdown.Label = Nodes.Rect(box, 200, 50).Object.Add<Label>();
        dropdown.List = Nodes.Box(box, 200, 150, "List");
        dropdown.List.AnchoredPosition = new(0, -100);
        dropdown.List.Object.Add<VerticalLayout>().Align = Align.Top;
        dropdown.List.Object.SetActive(false);
        // The row is the pattern for the options: the list is filled from this one up to three, so
        // that List[2] is the third.
        RectTransform row = Nodes.Box(dropdown.List, 200, 50, "Row");
        row.Object.Add<Button>();
        Nodes.Rect(row, 200, 50).Object.Add<Label>();
        List<int> chosen = [];
        dropdown.Changed += chosen.Add;
        dropdown.Options = ["stone", "wood", "gold"];
        dropdown.SetValue(1);
        Assert.Equal("wood", dropdown.Label.Text);

        // The list is 150 high around a point 100 below the box, so it begins 25 below the middle.
        // Rows of 50 then have their middles at 50, 100 and 150 below.
        Vector2 middle = new(540, 1200), third = middle - new Vector2(0, 150);
        game.Tap(middle);
        Assert.Equal("gold", dropdown.List[2].Object.Find<Label>()!.Text);
        game.Tap(third);
        Assert.Equal("gold", dropdown.Label.Text);
        Assert.False(dropdown.List.Object.ActiveSelf);
        game.Tap(middle);
        game.Tap(middle + new Vector2(0, 400));
        Assert.False(dropdown.List.Object.ActiveSelf);
        // Neither SetValue(1) nor the tap elsewhere, which just closes the list, counts as a
        // choice.
        Assert.Equal([2], chosen);
    });
}
