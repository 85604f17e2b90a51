/*
 * Puts small display widgets through their paces: films of numbered sprites, numbers drawn with
 * digit sprites, split bars, red-dot counts, rules that hide objects, and a clip played along a
 * curve of speed. Fresh.Game hands each test a game; the test builds its scene objects by hand,
 * moves the clock with game.Frame or game.Seconds and compares names, positions or counts. The
 * bodies are static lambdas, so a theory passes its row in as a tuple, read as "it". Children are
 * created under fixed names such as "SliderAlpha" or "Split" before the bar that works with them
 * is set.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.UI;

public class PictureWidgetTests
{
    [Fact]
    public void Pictures_follow_each_other_and_stop_or_go_round() => Fresh.Game(static game =>
    {
        Image image = new SceneObject("Film", rect: true).Add<Image>();
        var film = image.Object.Add<FramedImage>();
        film.Init("p", 4, .25f, loop: false);
        List<string> seen = [];
        film.Play(() => seen.Add("end"));
        // The loop has frames to spare for four pictures of .25 s, so it also covers the time
        // after the end.
        for (int i = 0; i < 100; i++)
        {
            // A name is noted at first sight and nothing is noted after "end". The list therefore
            // gives the order of the pictures, and a film that began again would not add to it.
            if (!seen.Contains(image.Sprite!.Name) && !seen.Contains("end"))
                seen.Add(image.Sprite.Name);
            game.Frame();
        }
        Assert.Equal(["p1", "p2", "p3", "p4", "end"], seen);

        SpriteRenderer sprite = new SceneObject("Flag").Add<SpriteRenderer>();
        var flag = sprite.Object.Add<FramedSprite>();
        (flag.prefix, flag.frameCount, flag.frameRate, flag.randFrameStart) = ("p", 4, 8, 2);
        game.Frame();
        flag.ResetToBeginningPos();
        seen.Clear();
        // At 8 pictures a second, .125 s moves on by one. The first sample is p4, so the reset
        // began at p3, which fits a start of 2 counted from zero; after p4 it goes round to p1.
        for (int i = 0; i < 4; i++)
        {
            game.Seconds(.125f);
            seen.Add(sprite.Sprite!.Name);
        }
        Assert.Equal(["p4", "p1", "p2", "p3"], seen);
    });

    /// <summary>Where the digits stand, the lowest first.</summary>
    [Theory]
    [InlineData(7, "Center", "p7 0")]
    [InlineData(42, "Center", "p2 10, p4 -10")]
    [InlineData(123, "Center", "p3 20, p2 0, p1 -20")]
    [InlineData(42, "Left", "p2 20, p4 0")]
    [InlineData(42, "Right", "p2 0, p4 -20")]
    [InlineData(-5, "Right", "p5 0, pX -20")]   // asked for as a factor
    public void A_number_is_made_of_sprites(int number, string align, string shown) => Fresh.Game((number, align, shown), static (game, it) =>
    {
        NumberDrawer drawer = Drawer(Enum.Parse<NumberDrawer.NumberAlign>(it.align));
        // A negative row chooses SetNumberX and is passed on as a positive number: -5 shows p5 at
        // 0 and the pX sprite in the next place, at -20.
        if (it.number < 0)
            drawer.SetNumberX(-it.number);
        else
            drawer.SetNumber(it.number, 0);
        // Digits lie 20 apart and the lowest is furthest right. For 42, Center gives 10 and -10,
        // Left puts the highest digit at 0 and Right the lowest. Unused digits are switched off,
        // so the filter drops them.
        Assert.Equal(it.shown, string.Join(", ", drawer.m_numbers.Where(static digit => digit.Object.ActiveSelf).Select(static digit => $"{digit.Sprite!.Name} {digit.Transform.LocalPosition.X}")));
    });

    /// <summary>
    /// Builds a drawer whose sprites carry the prefix "p". The three renderers go into m_numbers
    /// lowest digit first, which is the order the expected texts are written in.
    /// </summary>
    static NumberDrawer Drawer(NumberDrawer.NumberAlign align)
    {
        var drawer = new SceneObject("Number").Add<NumberDrawer>();
        (drawer.SurName, drawer.Align) = ("p", align);
        for (int i = 0; i < 3; i++)
            drawer.m_numbers.Add(new SceneObject("Digit", drawer.Transform).Add<SpriteRenderer>());
        return drawer;
    }

    [Fact]
    public void A_number_of_sprites_rolls_to_its_target() => Fresh.Game(static game =>
    {
        NumberDrawer drawer = Drawer(NumberDrawer.NumberAlign.Center);
        int told = 0;
        drawer.OnNumberChangeFinished = () => told++;
        drawer.SetSpaceNumber(100, 90, .5f);
        game.Seconds(.2f);
        // After .2 s the number is between both ends, which shows that it rolls and does not jump.
        Assert.InRange(drawer.GetNumber(), 91, 99);
        game.Seconds(3);
        Assert.Equal((90, 1), (drawer.GetNumber(), told));

        drawer.SetSpaceNumber(100, 90, .5f);
        // The start value can be read straight after the call, before a frame has run.
        Assert.Equal(100, drawer.GetNumber());
        game.Seconds(3);
        Assert.Equal(90, drawer.GetNumber());

        // A hidden one rolls on unseen.
        drawer.SetEnable(false);
        drawer.SetNumber(42, .1f);
        game.Seconds(1);
        Assert.DoesNotContain(drawer.m_numbers, static digit => digit.Object.ActiveSelf);
        // Showing the drawer again brings up the number reached while it was hidden, so 42 appears
        // as p2 and p4 without another SetNumber.
        drawer.SetEnable(true);
        Assert.Equal(["p2", "p4"], drawer.m_numbers.Where(static digit => digit.Object.ActiveSelf).Select(static digit => digit.Sprite!.Name));

        drawer.AttachLabel = new SceneObject("Text", rect: true).Add<Label>();
        // With a label attached the number goes into its text and the digit sprites are switched
        // off. That is why 1234 can be shown, although there are three renderers.
        drawer.SetNumber(1234, 0);
        Assert.Equal("1234", drawer.AttachLabel.Text);
        Assert.DoesNotContain(drawer.m_numbers, static digit => digit.Object.ActiveSelf);
        drawer.SetEnable(false);
        Assert.Equal("", drawer.AttachLabel.Text);
    });

    /// <summary>The pulsing bar, the steady one, and the markers.</summary>
    [Theory]
    [InlineData(5, 2, .4f, .2f, 2)]
    [InlineData(5, 0, 1, 0, 0)]
    [InlineData(1, 1, 0, 1, 0)]
    [InlineData(5, 5, 1, .8f, 5)]
    public void A_bar_shows_its_steps(int total, int current, float pulsing, float steady, int markers) => Fresh.Game((total, current, pulsing, steady, markers), static (game, it) =>
    {
        var bar = new SceneObject("Bar", rect: true);
        Image[] images = [.. new[] { "SliderAlpha", "SliderNormal" }.Select(name => new SceneObject(name, bar.Transform, rect: true).Add<Image>())];
        var layout = new SceneObject("Layout", bar.Transform, rect: true);
        layout.Add<HorizontalLayout>().Spacing = 10;
        layout.Rect.Size = new(300, 20);
        // The "Split" child is the pattern for the markers, which are then found under "Layout".
        _ = new SceneObject("Split", bar.Transform, rect: true);
        var slider = bar.Add<SplitSlider>();
        // A first call with other numbers leaves seven steps behind. The second must clear away or
        // reuse them, or the count of active markers below would be too high.
        slider.SetSlider(7, 6);
        slider.SetSlider(it.total, it.current);
        layout.Rect.Size = new(540, 20);
        // The layout has grown from 300 to 540 since the markers were set, and the refresh fits
        // them to it: five steps with four gaps of 10 leave (540 - 40) / 5 = 100 for each.
        slider.RefreshSlider();
        // The pulsing bar reaches the current step and the steady one stops a step before: 2 of 5
        // gives .4 and .2. Two rows differ: 0 of 5 fills the pulsing bar, and 1 of 1 fills the
        // steady bar and empties the pulsing one.
        Assert.Equal((it.pulsing, it.steady), (images[0].FillAmount, images[1].FillAmount));
        Transform[] shown = [.. Enumerable.Range(0, layout.Transform.Count).Select(i => layout.Transform[i]).Where(static split => split.Object.ActiveSelf)];
        Assert.Equal(it.markers, shown.Length);
        Assert.All(shown, static split => Assert.Equal(100, split.Object.Rect.Width));
        game.Seconds(.5f);
        Assert.Equal(.5f, images[0].Color.A, .05f);
    });

    [Fact]
    public void A_bar_of_sprites_grows_from_its_left_end() => Fresh.Game(static game =>
    {
        var bar = new SceneObject("Bar");
        SpriteRenderer[] sprites = [.. new[] { "SliderAlpha", "SliderNormal" }.Select(name => new SceneObject(name, bar.Transform).Add<SpriteRenderer>())];
        foreach (SpriteRenderer sprite in sprites)
            sprite.Size = new(10, 1);
        SceneObject layout = new("Layout", bar.Transform);
        _ = new SceneObject("Split", bar.Transform);
        bar.Add<SplitSliderSpriteRender>().SetSlider(5, 3);
        // Bars 10 wide are cut to 3/5 and 2/5, so 6 and 4. Each moves left by half of what it
        // lost, to -2 and -3, which keeps both left ends at -5.
        Assert.Equal([(6f, -2f), (4, -3)], sprites.Select(static sprite => (sprite.Size.X, sprite.Transform.LocalPosition.X)));
        // A step is 10 / 5 = 2 wide, and the three markers stand at the ends of the first three
        // steps.
        Assert.Equal([2f, 4, 6], Enumerable.Range(0, 3).Select(i => layout.Transform[i].LocalPosition.X));
    });

    [Fact]
    public void Numbers_of_a_fixed_tree_are_summed_up() => Fresh.Game(static game =>
    {
        var dots = new RedDotSystem("New", "New.Box", "New.Box.Big", "New.Box.Small", "New.Role");
        List<int> told = [];
        dots.SetRedPointNodeCallBack("New.Box", box => told.Add(box.pointNum));
        dots.SetInvoke("New.Box.Big", 0);
        dots.SetInvoke("New.Box.Big", 1);
        dots.SetInvoke("New.Box.Small", 2);
        dots.SetInvoke("New.Box.Small", 2);
        dots.SetInvoke("New.Role", 5);
        dots.RemoveRedPointFromTree("New.Box.Small");
        // The box tells the sum of its leaves: 0, then 1, then 1 + 2 = 3, and 1 again once Small
        // is removed. Setting Small to 2 a second time changes nothing and is not told, and
        // New.Role lies outside the box.
        Assert.Equal([0, 1, 3, 1], told);
        Assert.Empty(game.ErrorLines);
        dots.SetInvoke("New.Box", 7);
        dots.SetInvoke("Old.Box", 7);
        dots.SetInvoke("New.Bag", 7);
        dots.RemoveRedPointFromTree("New");
        // Four calls are refused with an error line each: setting a node that has children, a path
        // under an unknown root, an unknown leaf, and removing the root. None of them reaches the
        // callback.
        Assert.Equal(4, game.ErrorLines.Count);
        Assert.Equal(4, told.Count);
    });

    [Fact]
    public void New_items_are_counted_by_their_kind() => Fresh.Game(static game =>
    {
        var dots = new GameRedDotSystem();
        _ = new GameRedDotSystem();
        // The first system made stays the instance; a second one does not take its place.
        Assert.Same(dots, GameRedDotSystem.Instance);
        int all = 0;
        dots.newItemRedDot.SetRedPointNodeCallBack("NewItem", root => all = root.pointNum);
        foreach (string kind in (string[])["Role", "Generator", "Normal", "Obstacle", "Box", "Collection"])
            dots.newItemRedDot.SetInvoke($"NewItem.{kind}", 2);
        // Six kinds with 2 each make 12 at the root, and no error line means that the tree knows
        // every one of these kinds.
        Assert.Equal((12, 0), (all, game.ErrorLines.Count));
    });

    [Fact]
    public void Objects_can_hide_together_or_in_place_of_each_other() => Fresh.Game(static game =>
    {
        // Smoke starts inactive so that its conditions are already set when it is first switched
        // on.
        SceneObject smoke = new("Smoke", active: false), day = new("Day"), night = new("Night");
        smoke.Add<AutoHideObject>().HideConditions = [AutoHideManager.Condition.PopWindow];
        smoke.SetActive(true);
        AutoHideManager.BeginCondition(AutoHideManager.Condition.PopWindow);
        Assert.False(smoke.ActiveSelf);
        AutoHideManager.EndCondition(AutoHideManager.Condition.PopWindow);
        Assert.True(smoke.ActiveSelf);

        var sky = new SceneObject("Sky").Add<MutualExclusionObject>();
        (sky.ObjectVariable, sky.ObjectDependentVariable) = (day, night);
        // The exclusion is applied as frames go by, so a frame must pass after each change before
        // night is looked at. The hide conditions above act within the call.
        game.Frame();
        Assert.False(night.ActiveSelf);
        day.SetActive(false);
        game.Frame();
        Assert.True(night.ActiveSelf);
    });

    [Fact]
    public void A_clip_follows_a_curve_of_speed() => Fresh.Game(static game =>
    {
        AssetBundle.Open("test", new("test", BundleArchive.Write([("roll.clip", ". x 0 0; 60 60 linear"u8.ToArray())])));
        var wheel = new SceneObject("Wheel").Add<ClipPlayer>();
        var speed = wheel.Object.Add<AnimationSpeed>();   // from 0 to 1 in a line, so half as far
        bool over = false;
        Assert.Equal(.5f, speed.curve.Area, .001f);
        speed.SetDurationByArea(1, .5f).OnAllComplete(() => over = true).Play("roll");
        game.Seconds(.5f);
        // The speed grows evenly from 0 to 1, so the way after t seconds is t * t / 2. After .5 s
        // that is .125 of 60, or 7.5, where a steady full speed would give 30.
        Assert.Equal(7.5f, wheel.Transform.LocalPosition.X, 1f);
        game.Seconds(.6f);
        Assert.True(over);
    });
}
