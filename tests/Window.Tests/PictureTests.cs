/*
 * Draws small scenes in the shared test window and compares the pixels read back with expected
 * colours. TestWindow.Run gives each test an empty scene and a camera on white, with the world's
 * origin in the middle of the window and one unit to a pixel. A test builds its scene with Square,
 * which paints a texture from Plain, then lets look.Run draw it, and only then reads look.Pixels.
 * The At methods turn a place in those bytes into hex digits.
 */
using Pebblewick.Engine;
using Pebblewick.Engine.Desktop;

namespace Pebblewick.Window.Tests;

public class PictureTests
{
    static Texture Plain(string color, int side = 4)
    {
        uint packed = Color.Parse(color).Packed;
        byte[] pixels = new byte[side * side * 4];
        // Four bytes make a pixel, so each step writes one whole packed colour.
        for (int i = 0; i < pixels.Length; i += 4)
            BitConverter.TryWriteBytes(pixels.AsSpan(i), packed);
        return new() { Name = color, Width = side, Height = side, Pixels = pixels };
    }

    /// <summary>A square of 40 units in the world.</summary>
    static SpriteRenderer Square(string color, float x, float y, Transform? parent = null)
    {
        var sprite = new SceneObject(color, parent).Add<SpriteRenderer>();
        sprite.Sprite = Sprite.Of(Plain(color));
        // Four pixels at a scale of 1000 come to 40 units, so a scale of 100 shows one pixel per
        // unit. The tests derive their sizes from this.
        sprite.Transform.LocalScale = new(1000);
        sprite.Transform.LocalPosition = new(x, y, 0);
        return sprite;
    }

    /// <summary>
    /// Gives red, green and blue as six hex digits and leaves alpha out. Row 0 is the top of the
    /// picture.
    /// </summary>
    static string At(byte[] pixels, int width, int x, int y)
    {
        int i = (y * width + x) * 4;
        return Convert.ToHexString(pixels, i, 3);
    }

    /// <summary>The colour at a point of the world, in steps of 1/15 so that drivers may round as they like.</summary>
    static string At(Snapshot look, byte[] pixels, float x, float y)
    {
        IDevice device = look.Host.Platform.Device;
        // World y points up and rows count down, hence the minus.
        string color = At(pixels, device.ScreenWidth, (int)(device.ScreenWidth / 2f + x), (int)(device.ScreenHeight / 2f - y));
        // Rounds each channel to the nearest multiple of 17: 145 to 161 all give 9, and 255 gives
        // F.
        return string.Concat(Enumerable.Range(0, 3).Select(i => ((Convert.ToInt32(color.Substring(i * 2, 2), 16) + 8) / 17).ToString("X")));
    }

    /// <summary>
    /// All the squares in the table are green on white. Half transparent has an alpha of 99, which
    /// is 0.6, so 0.4 of the white stays in red and blue: 102, or 6, hence 6F6. The tint puts 0.6
    /// of blue over 0.4 of green, hence 069. With GreyByAlpha the alpha chooses between grey at 00
    /// and full colour at FF and does not make the square transparent.
    /// </summary>
    [WindowFact]
    public void Colours_reach_the_screen_as_their_material_says() => TestWindow.Run(look =>
    {
        (string Case, Material? Material, string Color, string Is)[] cases =
        [
            ("solid", null, "FFFFFF", "0F0"),
            ("half transparent", null, "FFFFFF99", "6F6"),
            ("darkened", null, "888888", "080"),
            ("grey", new() { Kind = MaterialKind.Grey }, "FFFFFF", "999"),
            ("grey by alpha", new() { Kind = MaterialKind.GreyByAlpha }, "FFFFFF00", "999"),
            ("coloured by alpha", new() { Kind = MaterialKind.GreyByAlpha }, "FFFFFFFF", "0F0"),
            ("shadow", new() { Kind = MaterialKind.Shadow, Color = Color.Parse("0000FF99") }, "FFFFFF", "66F"),
            ("tint", new() { Kind = MaterialKind.Tint, Color = Color.Parse("0000FF99") }, "FFFFFF", "069"),
            ("tint over half", new() { Kind = MaterialKind.Tint, Color = Color.Parse("0000FF") }, "FFFFFF99", "66F"),
        ];
        for (int i = 0; i < cases.Length; i++)
        {
            // Squares 40 high at steps of 50 don't touch, and the nine of them reach from 240 down
            // to -160.
            SpriteRenderer square = Square("00FF00", 0, 240 - i * 50);
            (square.Material, square.Color) = (cases[i].Material, Color.Parse(cases[i].Color));
        }
        // The additive square needs a dark ground, since white can't get any brighter. 004400 plus
        // 880000 is 884400, which At gives as 840.
        Square("004400", 80, 0).Transform.LocalScale = new(2000);
        Square("880000", 80, 0).Material = new() { Kind = MaterialKind.Additive };
        look.Run(.01f);
        byte[] pixels = look.Pixels();
        for (int i = 0; i < cases.Length; i++)
            Assert.Equal((cases[i].Case, cases[i].Is), (cases[i].Case, At(look, pixels, 0, 240 - i * 50)));
        Assert.Equal("840", At(look, pixels, 80, 0));
    });

    [WindowFact]
    public void Masks_cut_off_what_lies_outside() => TestWindow.Run(look =>
    {
        // A window of 100 × 100 that is turned by 45 degrees, and in it an upright square that it cuts to a rhombus.
        var mask = new SceneObject("Mask", rect: true);
        mask.Rect.SizeDelta = new(100);
        // The turned window reaches about 70.7 along each axis, so a point is inside while |x| +
        // |y| stays below that. (55, 0) would be outside without the turn, and (40, 40) would be
        // inside.
        mask.Transform.LocalAngles = new(0, 0, 45);
        mask.Add<RectMask>();
        SpriteRenderer square = Square("FF0000", 0, 0, mask.Transform);
        // Cancels the turn of the mask, so that the square itself is upright. At 120 units it
        // reaches 60 each way and covers all the points tested around it.
        square.Transform.LocalAngles = new(0, 0, -45);
        square.Transform.LocalScale = new(3000);

        // The left half of this sprite is solid.
        byte[] halves = new byte[8 * 8 * 4];
        // i / 4 is the number of the pixel and % 8 its column: columns 0 to 3 get full alpha, the
        // others none.
        for (int i = 0; i < halves.Length; i += 4)
            halves[i + 3] = (byte)(i / 4 % 8 < 4 ? 255 : 0);
        var shape = new SceneObject("Shape").Add<SpriteMask>();
        shape.Sprite = Sprite.Of(new() { Name = "halves", Width = 8, Height = 8, Pixels = halves });
        shape.Transform.LocalScale = new(1000);
        shape.Transform.LocalPosition = new(0, -200, 0);
        // The scale multiplies with the parent's to 10000, which makes 400 units. The blue thus
        // reaches far beyond the mask, and only the mask can end it. The solid half spans x from
        // -40 to 0.
        Square("0000FF", 0, 0, shape.Transform).Transform.LocalScale = new(10);

        look.Run(.01f);
        byte[] pixels = look.Pixels();
        (float X, float Y, string Is)[] cases =
        [
            (0, 0, "F00"), (55, 0, "F00"), (0, -55, "F00"), (40, 40, "FFF"), (-40, 40, "FFF"), (55, 30, "FFF"),
            (-20, -200, "00F"), (-38, -165, "00F"), (20, -200, "FFF"), (-45, -200, "FFF"),
        ];
        foreach ((float x, float y, string expected) in cases)
            Assert.Equal((x, y, expected), (x, y, At(look, pixels, x, y)));
    });

    [WindowFact]
    public void A_new_size_shows_the_same_height_of_the_world() => TestWindow.Run(look =>
    {
        // The square touches the upper edge of the view, from 260 to 300. With 600 units on 300
        // pixels it takes the first 20 rows, so row 10 is red and row 25 is white.
        Square("FF0000", 0, 280);
        int told = 0;
        void Count() => told++;
        look.Host.Resized += Count;
        look.Resize(200, 300);
        look.Run(.01f);
        // The window is shared and outlives this test, so the handler has to go.
        look.Host.Resized -= Count;
        byte[] pixels = look.Pixels();
        Assert.Equal(1, told);
        Assert.Equal(200 * 300 * 4, pixels.Length);
        Assert.Equal("FF0000", At(pixels, 200, 100, 10));
        Assert.Equal("FFFFFF", At(pixels, 200, 100, 25));
    });

    [WindowFact]
    public void A_camera_draws_into_a_texture_that_can_be_read_and_shown() => TestWindow.Run(look =>
    {
        // With a size of 40 the second camera sees 80 units in height, so a pixel of the target is
        // one unit too.
        Texture target = Texture.Target(40, 80);
        var camera = new SceneObject("Second camera").Add<Camera>();
        (camera.Target, camera.OrthographicSize, camera.Background, camera.Mask) = (target, 40, Color.Parse("00FF00"), Layers.Mask(Layers.Map));
        Square("FF0000", 0, 20).Object.Layer = Layers.Map;   // the upper half of what it sees
        var shown = new SceneObject("Shown").Add<SpriteRenderer>();
        (shown.Sprite, shown.Transform.LocalScale) = (Sprite.Of(target), new(100));
        shown.Transform.LocalPosition = new(-80, 0, 0);
        // Keeps the first camera from drawing the red square itself. What it shows of it can only
        // come through the texture.
        Camera.All[0].Mask = Layers.Mask(Layers.Default);
        look.Run(.03f);

        byte[] read = look.Host.Platform.Gpu.Read(target.Gpu);
        Assert.Equal("FF0000", At(read, 40, 20, 10));
        Assert.Equal("00FF00", At(read, 40, 20, 70));
        Assert.Equal(target.Width, Texture.Decode("read", target.ToPng()).Width);
        byte[] pixels = look.Pixels();
        Assert.Equal("F00", At(look, pixels, -80, 20));
        Assert.Equal("0F0", At(look, pixels, -80, -20));
        target.Free();
    });

    /// <summary>Draws itself over and over, each time a little to the right.</summary>
    sealed class Row : Drawable
    {
        public const int Count = 40000;

        public Texture Texture = null!;

        /// <summary>
        /// Holds all that Draw paints: the last piece starts just short of 100 and is 10 wide.
        /// </summary>
        public override Rect Bounds => new(-100, -5, 210, 10);

        protected override void Draw(Painter painter)
        {
            // Each piece covers most of the one before, and the last is black. Black at 105
            // therefore shows that the end of the list was drawn, and red at 95 that nothing after
            // it went astray.
            for (int i = 0; i < Count; i++)
                painter.Region(Texture, new(-100 + i * 200f / Count, -5, 10, 10), new(0, 0, 1, 1), i < Count - 1 ? Color : Color.Black);
        }
    }

    [WindowFact]
    public void Long_lists_are_drawn_to_their_end() => TestWindow.Run(look =>
    {
        var row = new SceneObject("Row").Add<Row>();
        (row.Texture, row.Color) = (Plain("FFFFFF"), Color.Parse("FF0000"));
        look.Run(.01f);
        byte[] pixels = look.Pixels();
        Assert.Equal(["F00", "F00", "F00", "000", "FFF"], [At(look, pixels, -95, 0), At(look, pixels, 0, 0), At(look, pixels, 95, 0), At(look, pixels, 105, 0), At(look, pixels, 115, 0)]);
    });

    [WindowFact]
    public void A_camera_takes_a_picture_when_it_is_asked() => TestWindow.Run(look =>
    {
        Square("00FF00", 0, 0);
        Camera eye = new SceneObject("Eye", active: false).Add<Camera>();
        (eye.OrthographicSize, eye.Depth) = (10, 5);
        RenderTex film = eye.Object.Add<RenderTex>();
        film.screenShot = true;
        List<string> taken = [];
        void Look() => taken.Add($"{film.screen!.Width} {At(look.Host.Platform.Gpu.Read(film.screen.Gpu), film.screen.Width, 20, 10)}");
        film.Clip(60, 30, Look);
        // Asked again before a picture is taken, the later size holds for both callbacks, hence 40
        // twice. The request made inside a callback leads to a picture of its own, 50 wide.
        film.Clip(40, 20, () =>
        {
            Look();
            film.Clip(50, 20, Look);
        });
        look.Run(.1f);
        Assert.Equal(["40 00FF00", "40 00FF00", "50 00FF00"], taken);
        // Once all requests are served, the camera is inactive again and has let go of its
        // texture.
        Assert.Equal((false, null, null), (eye.Object.ActiveSelf, film.screen, eye.Target));
        // The file holds the last picture, since each one replaces it.
        using var file = SkiaSharp.SKBitmap.Decode(look.Host.Platform.Data.Read("Screenshot.png"));
        Assert.Equal((50, 20), (file.Width, file.Height));
    });
}
