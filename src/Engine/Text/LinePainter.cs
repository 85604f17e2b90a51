/*
 * Measures a line of laid-out glyphs and draws it with SkiaSharp into memory. A caller takes the
 * pixel rectangle from Cover and hands it to Paint, which lets SetLetters build text blobs, draws
 * shadow, outline and fill over one another in that order, and copies the pixels out. Bitmap,
 * canvas, paint, lists and pixel buffer are static and reused, so two threads must not paint at
 * once.
 */
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Pebblewick.Engine;

/// <summary>Paints a line of text with its outline and shadow into a picture of its own size.</summary>
static class LinePainter
{
    /// <summary>The fill runs from one colour to the other between these heights over the baseline, in parts of the text size.</summary>
    const float FillTop = .66f, FillBottom = -.04f;

    /// <summary>
    /// BoldWidth is how far a bold letter grows on each side, in parts of the text size. Slant is
    /// the shift to the right per unit of height.
    /// </summary>
    const float BoldWidth = .018f, Slant = .2f;

    /// <summary>Too thin to be seen. Without a stroke, edges are darker where two parts of a letter overlap.</summary>
    const float Hair = .001f;

    static readonly List<ushort> s_glyphs = [];
    static readonly List<SKPoint> s_places = [];
    /// <summary>
    /// Holds native blobs from SetLetters until Paint disposes them at its end.
    /// </summary>
    static readonly List<(SKTextBlob Letters, Color? Color, bool Bold)> s_runs = [];
    static readonly SKTextBlobBuilder s_builder = new();
    static readonly SKPaint s_paint = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
    static SKBitmap s_picture = new(1, 1);
    static SKCanvas s_canvas = new(s_picture);
    static byte[] s_pixels = [];

    /// <summary>What the line covers with all that surrounds the letters, in whole pixels from its left end on the baseline, y upwards.</summary>
    public static SKRectI Cover(TextLayout layout, TextLine line, TextStyle style, float size)
    {
        ReadOnlySpan<Cluster> clusters = layout.Clusters;
        ReadOnlySpan<int> order = layout.Order(line);
        float left = float.MaxValue, right = float.MinValue, low = float.MaxValue, high = float.MinValue, x = 0;
        for (int i = 0; i < order.Length; i++)
        {
            ref readonly Cluster cluster = ref clusters[order[i]];
            TextFormat look = layout.FormatOf(cluster);
            // A slanted letter moves right above the baseline and left below it. The room is
            // enough for one text size of height above and half of one below.
            float slant = look.Italic ? Slant * look.Scale : 0, bold = look.Bold ? BoldWidth * look.Scale : 0;
            foreach (Glyph glyph in layout.Glyphs.Slice(cluster.Glyph, cluster.GlyphCount))
            {
                // Face is set here, because clusters without a font have no glyphs and never enter
                // this loop.
                Rect ink = cluster.Face!.Ink(glyph.Id);
                if (ink.Width <= 0)
                    continue;
                left = Math.Min(left, x + glyph.X + ink.X * look.Scale - bold - slant / 2);
                right = Math.Max(right, x + glyph.X + ink.Right * look.Scale + bold + slant);
                low = Math.Min(low, glyph.Y + ink.Y * look.Scale - bold);
                high = Math.Max(high, glyph.Y + ink.Top * look.Scale + bold);
            }
            x += cluster.Advance;
        }
        // Nothing had ink, so the limits still stand at their start values; the result is an empty
        // rectangle.
        if (left > right)
            return default;
        // ShadowBlur / 50 is twice the blur that Paint uses, which makes four sigmas of the mask
        // filter, as PaintAround halves the blur.
        float outline = style.Outline.A > 0 ? style.OutlineWidth / 100 : 0, blur = style.Shadow.A > 0 ? style.ShadowBlur / 50 + outline : 0;
        float around = Math.Max(outline, blur);
        float below = Math.Max(outline > 0 ? outline + style.OutlineDrop / 100 : 0, blur > 0 ? blur + style.ShadowDrop / 100 : 0);
        // Low goes into the rectangle's top and high into its bottom, so Bottom is the height over
        // the baseline. Rounding outwards and one more pixel leave room for smooth edges: a left
        // end of .07 at size 30 is 2.1, which gives 1.
        return new(
            (int)MathF.Floor((left - around) * size) - 1, (int)MathF.Floor((low - below) * size) - 1,
            (int)MathF.Ceiling((right + around) * size) + 1, (int)MathF.Ceiling((high + around) * size) + 1);
    }

    /// <summary>RGBA bytes with premultiplied colours of the covered rectangle, first row on top; good until the next call.</summary>
    /// <param name="color">Of the letters that no tag colours; the style's colours are mixed into it.</param>
    public static ReadOnlySpan<byte> Paint(TextLayout layout, TextLine line, TextStyle style, Color color, float size, SKRectI cover)
    {
        int width = cover.Width, height = cover.Height;
        // The picture only grows, and each side keeps its larger value, so wide and high lines in
        // turn don't replace it again and again.
        if (s_picture.Width < width || s_picture.Height < height)
        {
            SKImageInfo larger = new(Math.Max(s_picture.Width, width), Math.Max(s_picture.Height, height), SKColorType.Rgba8888, SKAlphaType.Premul);
            s_canvas.Dispose();
            s_picture.Dispose();
            s_picture = new(larger);
            s_canvas = new(s_picture);
        }
        s_canvas.Save();
        // The picture may be larger than this line; the clip keeps clearing and drawing to the
        // corner that is copied out.
        s_canvas.ClipRect(SKRect.Create(width, height));
        s_canvas.Clear();
        // Moves the origin to the line's left end on the baseline. With a Bottom of 30 the
        // baseline lies 30 rows below the top.
        s_canvas.Translate(-cover.Left, cover.Bottom);
        SetLetters(layout, line, size);
        if (style.Shadow.A > 0)
            PaintAround(style.Shadow, style.OutlineWidth * size / 100, style.ShadowDrop * size / 100, style.ShadowBlur * size / 100);
        if (style.Outline.A > 0)
            PaintAround(style.Outline, style.OutlineWidth * size / 100, style.OutlineDrop * size / 100, 0);
        PaintFill(style, color, size);
        foreach (var run in s_runs)
            run.Letters.Dispose();
        s_runs.Clear();
        s_canvas.Restore();
        if (s_pixels.Length < width * height * 4)
            s_pixels = new byte[width * height * 4];
        // Goes row by row because the picture's rows can be longer: in one 300 pixels wide, a line
        // of 200 takes 800 of at least 1200 bytes.
        for (int y = 0; y < height; y++)
            s_picture.GetPixelSpan().Slice(y * s_picture.RowBytes, width * 4).CopyTo(s_pixels.AsSpan(y * width * 4));
        return s_pixels.AsSpan(0, width * height * 4);
    }

    /// <summary>Collects the glyphs into runs of one look.</summary>
    static void SetLetters(TextLayout layout, TextLine line, float size)
    {
        ReadOnlySpan<Cluster> clusters = layout.Clusters;
        ReadOnlySpan<int> order = layout.Order(line);
        // The look of the blob being built; null until the first glyphs are added.
        TextFormat? open = null;
        float x = 0;
        for (int i = 0; i < order.Length; i++)
        {
            ref readonly Cluster cluster = ref clusters[order[i]];
            foreach (Glyph glyph in layout.Glyphs.Slice(cluster.Glyph, cluster.GlyphCount))
            {
                s_glyphs.Add(glyph.Id);
                // Skia counts y downwards, the layout upwards.
                s_places.Add(new((x + glyph.X) * size, -glyph.Y * size));
            }
            x += cluster.Advance;
            // Glyphs are gathered while font and format stay the same, since a positioned run has
            // a single font setting.
            bool goesOn = i + 1 < order.Length && clusters[order[i + 1]] is var next && next.Face == cluster.Face && next.Format == cluster.Format;
            if (goesOn || s_glyphs.Count == 0)
                continue;
            TextFormat look = layout.FormatOf(cluster);
            // Only colour and boldness belong to the paint and need a blob of their own. Size,
            // slant and font are kept in the run, so they may change within a blob. Build empties
            // the builder and must come before the new run is added.
            if (open is { } before && (before.Color != look.Color || before.Bold != look.Bold))
                s_runs.Add((s_builder.Build()!, before.Color, before.Bold));
            open = look;
            SKFont pen = cluster.Face!.Pen;
            // The pen belongs to the face and is shared, so size and slant are set again before
            // each run.
            pen.Size = cluster.Face.Scale * look.Scale * size;
            pen.SkewX = look.Italic ? -Slant : 0;
            s_builder.AddPositionedRun(CollectionsMarshal.AsSpan(s_glyphs), pen, CollectionsMarshal.AsSpan(s_places));
            s_glyphs.Clear();
            s_places.Clear();
        }
        if (open is { } end)
            s_runs.Add((s_builder.Build()!, end.Color, end.Bold));
    }

    /// <summary>
    /// Draws the letters widened by width on all sides. The stroke is twice that because half of it
    /// falls inside the letter. The filter is taken off the shared paint afterwards, or outline and
    /// fill would be blurred too.
    /// </summary>
    static void PaintAround(Color color, float width, float drop, float blur)
    {
        s_paint.Color = Skia(color);
        s_paint.Style = SKPaintStyle.StrokeAndFill;
        using SKMaskFilter? soft = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur / 2) : null;
        s_paint.MaskFilter = soft;
        foreach (var run in s_runs)
        {
            s_paint.StrokeWidth = 2 * width;
            s_canvas.DrawText(run.Letters, 0, drop, s_paint);
        }
        s_paint.MaskFilter = null;
    }

    /// <summary>
    /// Letters with a colour from a tag get just that one; the others get the style's colours times
    /// the label's. At size 50 the gradient runs from 33 pixels above the baseline to 2 below, the
    /// same for larger or smaller letters in the line.
    /// </summary>
    static void PaintFill(TextStyle style, Color color, float size)
    {
        s_paint.Style = SKPaintStyle.StrokeAndFill;
        bool flat = style.Top == style.Bottom;
        using SKShader? shade = flat
            ? null
            : SKShader.CreateLinearGradient(new(0, -FillTop * size), new(0, -FillBottom * size), [Skia(style.Top * color), Skia(style.Bottom * color)], SKShaderTileMode.Clamp);
        foreach (var run in s_runs)
        {
            s_paint.Shader = run.Color == null ? shade : null;
            // Under a shader only the paint's alpha counts, so opaque white leaves the gradient as
            // it is.
            s_paint.Color = Skia(run.Color ?? (flat ? style.Top * color : Color.White));
            s_paint.StrokeWidth = run.Bold ? 2 * BoldWidth * size : Hair;
            s_canvas.DrawText(run.Letters, 0, 0, s_paint);
        }
        s_paint.Shader = null;
    }

    /// <summary>
    /// Red is in the lowest byte: 0x80332211 gives red 0x11, green 0x22, blue 0x33 and alpha 0x80.
    /// </summary>
    static SKColor Skia(Color color)
    {
        uint c = color.Packed;
        return new((byte)c, (byte)(c >> 8), (byte)(c >> 16), (byte)(c >> 24));
    }
}
