/*
 * Reads the effects named on a recipe line and draws a recorded picture with them. The constructor
 * takes the words and settles all values; Draw changes none of them and may be called repeatedly.
 * It paints from the bottom up: ground shadow, cast shadow, outline, then the strokes, so that
 * each lies beneath the next.
 */
using Pebblewick.ContentBuilder.Recipes;
using SkiaSharp;

namespace Pebblewick.ContentBuilder.Sprites;

/// <summary>What is done to a layer, or to a whole sprite, after it is drawn.</summary>
sealed class Finish
{
    static readonly SKColor s_shade = new(70, 35, 0);

    readonly SKColorFilter? m_colours;
    readonly SKColor m_outline;
    readonly float m_outlineWidth, m_shadow, m_ground, m_blur;
    readonly byte m_alpha;
    readonly SKBlendMode m_blend;

    public Finish(Words words, Palette palette)
    {
        m_colours = ColourChange.Read(words, palette);
        if (words.Take("outline"))
            (m_outline, m_outlineWidth) = (palette.Colour(words), words.Number() ?? 5);
        if (words.Take("shadow"))
            m_shadow = words.Number() ?? 8;
        if (words.Take("ground"))
            m_ground = words.Number() ?? 1;
        m_blur = words.Number("blur", 0);
        // A fade of .25 gives 191; values outside 0 to 1 are clamped, so the cast cannot overflow.
        m_alpha = (byte)(255 * Math.Clamp(1 - words.Number("fade", 0), 0, 1));
        m_blend = Blend(words);
    }

    /// <summary>
    /// The first word found in this order wins, and those after it are not taken.
    /// </summary>
    static SKBlendMode Blend(Words words) =>
        words.Take("within") ? SKBlendMode.SrcATop
        : words.Take("cut") ? SKBlendMode.DstOut
        : words.Take("shade") ? SKBlendMode.Multiply
        : words.Take("glow") ? SKBlendMode.Screen
        : SKBlendMode.SrcOver;

    public void Draw(SKCanvas canvas, SKPicture strokes)
    {
        using var whole = new SKPaint { Color = SKColors.White.WithAlpha(m_alpha), BlendMode = m_blend };
        // Fading or blending must act once on the finished stack. Applied to each step, it would
        // let the shadow and outline show through the strokes.
        bool apart = m_alpha < 255 || m_blend != SKBlendMode.SrcOver;
        // Keeps all that is mixed apart as small as it can be.
        float reach = 2 + m_outlineWidth + m_shadow * 4 + m_blur * 3 + (m_ground > 0 ? GroundShadow.Reach : 0);
        canvas.Save();
        // Outline 5 and shadow 8 reach 2 + 5 + 32 = 39 pixels: the shadow moves down by 8 and its
        // blur fades out within three times 8. A new effect must add its share to the sum, or it
        // is cut off here.
        canvas.ClipRect(SKRect.Inflate(strokes.CullRect, reach, reach));
        if (apart)
            canvas.SaveLayer(whole);
        if (m_ground > 0)
            GroundShadow.Draw(canvas, strokes, s_shade, m_ground);
        if (m_shadow > 0)
            Cast(canvas, strokes);
        if (m_outlineWidth > 0)
            Outline(canvas, strokes);
        using SKImageFilter? blur = m_blur > 0 ? SKImageFilter.CreateBlur(m_blur, m_blur) : null;
        using var paint = new SKPaint { ColorFilter = m_colours, ImageFilter = blur };
        // The colour change and the blur touch the strokes alone; the outline and shadows keep
        // their own look.
        canvas.DrawPicture(strokes, m_colours == null && blur == null ? null : paint);
        if (apart)
            canvas.Restore();
        canvas.Restore();
    }

    void Cast(SKCanvas canvas, SKPicture strokes)
    {
        using SKImageFilter blur = SKImageFilter.CreateBlur(m_shadow, m_shadow);
        using SKColorFilter colour = SKColorFilter.CreateBlendMode(s_shade.WithAlpha(90), SKBlendMode.SrcIn);
        // SrcIn keeps the opacity of the strokes and replaces their colour, which makes a
        // silhouette.
        using var paint = new SKPaint { ImageFilter = blur, ColorFilter = colour };
        canvas.Save();
        canvas.Translate(0, m_shadow);
        canvas.DrawPicture(strokes, paint);
        canvas.Restore();
    }

    void Outline(SKCanvas canvas, SKPicture strokes)
    {
        using SKColorFilter colour = SKColorFilter.CreateBlendMode(m_outline, SKBlendMode.SrcIn);
        using var paint = new SKPaint { ColorFilter = colour };
        // Coloured as a whole on restore, so overlapping copies do not add up when the outline
        // colour is translucent.
        canvas.SaveLayer(paint);
        // Copies are set around a circle: width 5 takes 22 of them, about 1.4 pixels apart. From
        // width 12 on it stays at 36.
        int steps = (int)Math.Clamp(12 + m_outlineWidth * 2, 16, 36);
        for (int i = 0; i < steps; i++)
        {
            (float y, float x) = MathF.SinCos(MathF.Tau * i / steps);
            canvas.Save();
            canvas.Translate(x * m_outlineWidth, y * m_outlineWidth);
            canvas.DrawPicture(strokes);
            canvas.Restore();
        }
        canvas.Restore();
    }
}
