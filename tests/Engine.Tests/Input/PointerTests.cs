/*
 * Checks how input becomes pointer events on objects and gestures in Fingers, and in which order
 * the two are told. Build sets up a small interface over some tiles in the world, and its handlers
 * and the gesture callbacks all write into s_told. Play feeds a script of fingers into the game
 * frame by frame and returns what was told as one line. The cases run in a single game, so where
 * the pointer was left by one case decides which enter and exit the next one begins with.
 */
using System.Globalization;
using System.Numerics;
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests.Input;

public class PointerTests
{
    /// <summary>
    /// Names with a dot come from handlers on objects, bare words from Fingers; the order between
    /// the two is part of what is checked.
    /// </summary>
    static readonly List<string> s_told = [];

    /// <summary>
    /// Draws nothing, but gives an interface object a surface that a pointer can meet.
    /// </summary>
    sealed class Plate : Graphic
    {
        protected override void Draw(Painter painter) { }
    }

    sealed class Picture : Drawable
    {
        /// <summary>
        /// As large as the tile's collider, and centred on it like the collider.
        /// </summary>
        public override Rect Bounds => new(-50, -50, 100, 100);
        protected override void Draw(Painter painter) { }
    }

    sealed class Press : Component, IPointerDown, IPointerUp, IPointerClick, IPointerEnter, IPointerExit
    {
        public void PointerDown(PointerEvent e) => Tell("down");
        public void PointerUp(PointerEvent e) => Tell("up");
        public void PointerClick(PointerEvent e) => Tell("click");
        public void PointerEnter(PointerEvent e) => Tell("enter");
        public void PointerExit(PointerEvent e) => Tell("exit");
        void Tell(string what) => s_told.Add($"{Object.Name}.{what}");
    }

    /// <summary>
    /// Takes drags and the wheel but no presses, so a press inside the list must go to the button
    /// while a drag starting on that button goes to the list.
    /// </summary>
    sealed class Pull : Component, IPointerDrag, IPointerWheel
    {
        public void BeginDrag(PointerEvent e) => s_told.Add("List.begin");
        public void Drag(PointerEvent e) => s_told.Add($"List.drag({e.Delta.X},{e.Delta.Y})");
        public void EndDrag(PointerEvent e) => s_told.Add("List.end");
        public void PointerWheel(PointerEvent e) => s_told.Add($"List.wheel({e.Wheel})");
    }

    /// <summary>
    /// In the interface a list of 400 × 400 around 500,1000 with a button of 100 × 100 in its middle; in the world two tiles of
    /// 100 × 100 at 100,100 and, over it, at 150,100, and one behind the list.
    /// </summary>
    static void Build(TestGame game)
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Transform.Position = new(540, 1200, -10);   // so that the world and the screen have the same numbers
        // Back covers x 50 to 150 and Front 100 to 200, so both lie under 125. Hidden lies within
        // the list, which reaches from 300 to 700.
        foreach ((string name, int x, int y) in (ReadOnlySpan<(string, int, int)>)[("Back", 100, 100), ("Front", 150, 100), ("Hidden", 350, 1000)])
        {
            var tile = new SceneObject(name);
            tile.Transform.Position = new(x, y, 0);
            tile.Add<Press>();
            tile.Add<BoxCollider>().Size = new(100);
            new SceneObject("Picture", tile.Transform).Add<Picture>();
        }
        var canvas = new SceneObject("UI", rect: true);
        canvas.Add<Canvas>();
        SceneObject list = Put("List", canvas.Transform, new(500, 1000), 400);
        list.Add<Pull>();
        SceneObject button = Put("Button", list.Transform, default, 100);
        button.Add<Press>();
        // The text lies over the middle of the button and has no handler of its own. A press at
        // 500,1000 therefore has to find its way up to the button, and a drag further up to the
        // list.
        Put("Text", button.Transform, default, 80);

        Fingers fingers = game.Host.Fingers;
        fingers.Down += static finger => s_told.Add("down");
        fingers.Moved += static finger => s_told.Add("moved");
        fingers.Tapped += static finger => s_told.Add("tap");
        fingers.Up += static finger => s_told.Add("up");
        fingers.Pinched += static (factor, about) => s_told.Add($"pinch({factor:0.0#})");
    }

    static SceneObject Put(string name, Transform parent, Vector2 place, float size)
    {
        var item = new SceneObject(name, parent, rect: true);
        item.Rect.SizeDelta = new(size);
        item.Rect.AnchoredPosition = place;
        item.Add<Plate>();
        return item;
    }

    /// <summary>Frames divided by "|", each with what fingers do: d(own), m(ove), u(p) or w(heel), the place, another finger's number.</summary>
    static string Play(TestGame game, string script)
    {
        s_told.Clear();
        // Empty pieces are kept here, so "||" makes a frame without input. That is how a resting
        // finger comes to be told as List.drag(0,0).
        foreach (string frame in script.Split('|'))
        {
            // Empty steps are dropped, so a blank frame adds no input but still reaches the Frame
            // call below.
            foreach (string step in frame.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            {
                string[] parts = step.Split(' ');
                InputKind kind = parts[0] switch { "d" => InputKind.FingerDown, "m" => InputKind.FingerMove, "u" => InputKind.FingerUp, _ => InputKind.Wheel };
                // The fourth part is optional; without it the step belongs to finger 0.
                int finger = parts.Length > 3 ? int.Parse(parts[3], CultureInfo.InvariantCulture) : 0;
                game.Platform.Input.Add(new(kind, finger, new(float.Parse(parts[1]), float.Parse(parts[2])), Amount: 1));
            }
            // Steps of one frame are queued together before it runs, which is how a press and a
            // release can arrive at once.
            game.Frame();
        }
        return string.Join(' ', s_told);
    }

    /// <summary>
    /// A tap and a click are judged apart. A finger that slips 20 pixels and comes back still
    /// clicks, because it is released on the object it pressed, but it has moved and so makes no
    /// tap. Two fingers that go from 100 to 200 pixels apart pinch by 2.0, and one step of the
    /// wheel counts as a pinch of 1.1.
    /// </summary>
    [Fact]
    public void Fingers_reach_the_interface_then_the_gestures() => Fresh.Game(static game =>
    {
        (string What, string Script, string Told)[] cases =
        [
            ("A click comes before the tap, the tap before the release",
                "d 500 1000 | u 500 1000", "Button.enter Button.down down Button.up Button.click tap up"),
            ("The same in one frame",
                "d 500 1000, u 500 1000", "Button.down down Button.up Button.click tap up"),
            ("A drag that the list takes ends the press and makes no click",
                "d 500 1000 | m 500 1020 || u 500 1030",
                "Button.down down Button.up List.begin List.drag(0,20) moved List.drag(0,0) moved List.drag(0,10) List.end moved up"),
            ("Five pixels are no move",
                "m 500 1000 | d 500 1000 | m 505 995 | u 505 995", "Button.down down Button.up Button.click tap up"),
            ("The press also gets a release elsewhere",
                "m 80 100 | d 80 100 | m 300 100 | u 300 100", "Button.exit Back.enter Back.down down Back.exit moved Back.up up"),
            ("Back on its place after a slip it is a click but no tap",
                "d 60 100 | m 80 100 | u 60 100", "Back.enter Back.down down moved Back.up Back.click moved up"),
            ("The front one wins",
                "d 125 100 | u 125 100", "Back.exit Front.enter Front.down down Front.up Front.click tap up"),
            ("The interface covers the world",
                "d 350 1000 | u 350 1000", "Front.exit down tap up"),
            ("The wheel is a pinch, too", "w 500 1000", "List.wheel(1) pinch(1.1)"),
            ("Two fingers pinch, and a resting one of them is no tap",
                "d 900 100 | d 900 200 1 | m 900 300 1 | u 900 100, u 900 300 1", "down down moved pinch(2.0) up up"),
            ("A release without a press is none", "u 500 1000", ""),
        ];
        Build(game);
        // The order of the cases matters: the second has no Button.enter because the first left
        // the pointer on the button, and the fifth begins with Button.exit for the same reason. A
        // case that is added or moved changes what its neighbours are told.
        foreach ((string what, string script, string told) in cases)
            Assert.Equal((what, told), (what, Play(game, script)));
        Assert.Empty(game.ErrorLines);
    });
}
