/*
 * Checks the painted pixels of labels rather than their layout. Make builds a label on a GPU that
 * keeps its pixels, Painted sets a style, runs a frame and takes the last upload as a bitmap, and
 * White and Bare count pixels in it. The letters are white and their outline dark, so the counts
 * tell whether letters were covered, lost or left without an outline.
 */
using Pebblewick.TestHost;
using SkiaSharp;

namespace Pebblewick.Engine.Tests.Text;

/// <summary>Paints a label in each language and leaves them in languages.png beside the tests, for one's own eyes.</summary>
public class LanguagePictureTests
{
    static readonly (string Font, string Text)[] s_languages =
    [
        ("font_normal", "Out of energy! 100"), ("font_ch", "能量用完了，补充100"), ("font_ct", "能量用完囉，補充100"), ("font_jp", "エネルギー切れ、補充"),
        ("font_ru", "Энергия кончилась! Ёж"), ("font_fr", "Plus d’énergie ! À ça"), ("font_ge", "Keine Energie! Übung"), ("font_pt", "Sem energia! Ação"),
        ("font_spn", "¡Sin energía! ¿Más?"), ("font_kor", "에너지가 부족해요 100"), ("font_ind", "Energi habis! Isi ulang"), ("font_ara", "نفدت الطاقة! اشحن 100"),
        ("font_ita", "Energia esaurita! È già"), ("font_thai", "พลังงานหมดแล้ว! เติมที่นี่"),
    ];

    [Fact]
    public void The_outline_surrounds_all_letters_and_covers_none() => Fresh.Game(static game =>
    {
        Label label = Make(game);
        TextStyle plain = new(), outlined = new() { Outline = Color.Parse("0E5750"), OutlineWidth = 8, OutlineDrop = 4 };

        using var sheet = new SKBitmap(1000, s_languages.Length * 110);
        using var canvas = new SKCanvas(sheet);
        canvas.Clear(new SKColor(0x2A, 0x9D, 0x8F));
        for (int i = 0; i < s_languages.Length; i++)
        {
            (string font, string text) = s_languages[i];
            (label.Font, label.Text) = (Assets.Find<Font>(font), text);
            using SKBitmap letters = Painted(game, label, plain), picture = Painted(game, label, outlined);
            canvas.DrawBitmap(picture, 20, i * 110 + 5, SKSamplingOptions.Default);

            int full = White(letters);
            // Without this, a text whose letters were missing would pass, as 0 equals 0 below.
            Assert.True(full > 3000, $"{text}: {full} pixels");
            Assert.Equal((text, full), (text, White(picture)));
            Assert.Equal((text, 0), (text, Bare(picture)));
        }
        using FileStream file = File.Create(Path.Combine(AppContext.BaseDirectory, "languages.png"));
        sheet.Encode(file, SKEncodedImageFormat.Png, 100);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Tags_change_no_other_letters() => Fresh.Game(static game =>
    {
        Label label = Make(game);
        TextStyle style = new() { Outline = Color.Black, OutlineWidth = 8 };
        label.Text = "12";
        int alone = White(Painted(game, label, style));
        // Sprites and black letters add no white, so the white of "12" has to stay about the same
        // wherever they stand. A twentieth of it is allowed as difference, since letters may land
        // on other fractions of a pixel.
        foreach (string text in new[] { "12 <sprite=gem>", "<sprite=gem>12", "1<sprite=gem>2", "12<color=black>3</color>", "<color=black>3</color>12" })
        {
            label.Text = text;
            int white = White(Painted(game, label, style));
            Assert.True(Math.Abs(white - alone) < alone / 20, $"{text}: {white} instead of {alone} pixels");
        }
    });

    static Label Make(TestGame game)
    {
        // Must be set before the first frame, as Painted needs the bytes of the upload.
        game.Platform.Gpu.NeedsPixels = true;
        new SceneObject("Camera").Add<Camera>();
        var screen = new SceneObject("Screen", rect: true);
        screen.Add<Canvas>();
        var label = new SceneObject("Label", screen.Transform, rect: true).Add<Label>();
        (label.Size, label.Wrap) = (64, false);
        return label;
    }

    /// <summary>
    /// Counts pure, opaque white. The soft edges of letters are left out, since they mix with the
    /// outline.
    /// </summary>
    static int White(SKBitmap picture) => picture.Pixels.Count(pixel => pixel == SKColors.White);

    /// <summary>
    /// Relies on the frame causing an upload: the style or the text must have changed since the
    /// last call, or LastUpdate would still hold the picture before.
    /// </summary>
    static SKBitmap Painted(TestGame game, Label label, TextStyle style)
    {
        label.Style = style;
        game.Frame();
        (int width, int height, byte[] pixels) = game.Platform.Gpu.LastUpdate;
        var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        pixels.CopyTo(picture.GetPixelSpan());
        return picture;
    }

    /// <summary>Counts the pixels of letters that lie at the edge of the picture or beside an empty pixel.</summary>
    static int Bare(SKBitmap picture)
    {
        int bare = 0;
        SKColor[] pixels = picture.Pixels;
        for (int i = 0; i < pixels.Length; i++)
        {
            int x = i % picture.Width, y = i / picture.Width;
            // Passes over whatever isn't clearly a letter. The outline 0E5750 has a red of 14 and
            // is skipped, as are faint edges.
            if (pixels[i].Red < 200 || pixels[i].Alpha < 200)
                continue;
            bool inside = x > 0 && y > 0 && x < picture.Width - 1 && y < picture.Height - 1;
            // The test for the edge comes first and ends the condition there, so the neighbours,
            // one pixel to the side or one row of Width pixels away, are looked up inside the
            // array.
            if (!inside || pixels[i - 1].Alpha == 0 || pixels[i + 1].Alpha == 0 || pixels[i - picture.Width].Alpha == 0 || pixels[i + picture.Width].Alpha == 0)
                bare++;
        }
        return bare;
    }
}
