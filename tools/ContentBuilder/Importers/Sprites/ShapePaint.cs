/*
 * Takes the options of a shape from its line and then paints the shape in layers, from the back to
 * the front. Draw hands a shrinking outline, the face, from step to step: the lip cuts off its
 * lower strip, the line a band all around, and the gradient, rim and gloss are measured on what
 * remains. The order therefore matters, as each layer covers part of the one before.
 */
using Pebblewick.ContentBuilder.Recipes;
using SkiaSharp;

namespace Pebblewick.ContentBuilder.Sprites;

/// <summary>How a shape is painted: a gradient with a darker line around it, a gloss over its upper half, a thick lower lip.</summary>
sealed class ShapePaint
{
    readonly Surface m_surface;
    readonly float m_line, m_lip, m_gloss, m_rim;
    readonly bool m_soft, m_round, m_sideways;

    public ShapePaint(Surface surface, Words words)
    {
        m_surface = surface;
        m_line = words.Number("line", 0);
        m_lip = words.Number("lip", 0);
        m_soft = words.Take("soft");
        m_round = words.Take("round");
        m_sideways = words.Take("sideways");
        // The word alone means full strength, 1; without it the strength is 0 and Draw leaves the
        // step out.
        m_gloss = words.Take("gloss") ? words.Number() ?? 1 : 0;
        m_rim = words.Take("rim") ? words.Number() ?? 1 : 0;
    }

    public void Draw(SKCanvas canvas, Shape shape)
    {
        SKPath face = m_lip > 0 ? Lip(canvas, shape.Path) : shape.Path;
        if (m_line > 0)
        {
            Fill(canvas, face, m_surface.Line);
            // The line colour has just filled the whole face, so what the smaller face leaves
            // uncovered is the line.
            face = Inset(face, m_line);
        }
        using (var paint = new SKPaint { IsAntialias = true, Shader = Gradient(face.Bounds) })
            canvas.DrawPath(face, paint);
        if (m_rim > 0)
            Rim(canvas, face);
        if (m_gloss > 0)
            Gloss(canvas, face, Math.Max(0, shape.Radius - m_line));
    }

    /// <summary>The side of a thing that lies a little above the ground. What is left is its face.</summary>
    SKPath Lip(SKCanvas canvas, SKPath shape)
    {
        Fill(canvas, shape, m_surface.Line);
        using var raised = new SKPath(shape);
        // Y grows downwards here, so this moves the copy up. Where both overlap is the face; with
        // a lip of 8, the lowest 8 pixels keep the line colour.
        raised.Transform(SKMatrix.CreateTranslation(0, -m_lip));
        return shape.Op(raised, SKPathOp.Intersect);
    }

    /// <summary>
    /// "soft" wins over "round", and "round" over "sideways". The area is that of the face, so the
    /// colours run their full range inside the line.
    /// </summary>
    SKShader Gradient(SKRect area)
    {
        (SKColor top, SKColor bottom) = (m_surface.Top, m_surface.Bottom);
        float side = Math.Max(area.Width, area.Height);
        if (m_soft)
            return SKShader.CreateRadialGradient(new(area.MidX, area.MidY), side / 2, [top, bottom.WithAlpha((byte)(bottom.Alpha * .45f)), bottom.WithAlpha(0)], [0, .5f, 1], SKShaderTileMode.Clamp);
        // The light sits up and to the left: on a face of 100 by 100 at (36, 28), and from 72
        // pixels away all is the bottom colour.
        if (m_round)
            return SKShader.CreateRadialGradient(new(area.Left + area.Width * .36f, area.Top + area.Height * .28f), side * .72f, [top, bottom], SKShaderTileMode.Clamp);
        SKPoint end = m_sideways ? new(area.Right, area.Top) : new(area.Left, area.Bottom);
        return SKShader.CreateLinearGradient(area.Location, end, [top, bottom], SKShaderTileMode.Clamp);
    }

    /// <summary>Light that catches the upper edge, and a shade along the lower one.</summary>
    void Rim(SKCanvas canvas, SKPath face)
    {
        const float width = 3;
        SKRect area = face.Bounds;
        using SKPath rim = face.Op(Inset(face, width), SKPathOp.Difference);
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateLinearGradient(new(0, area.Top), new(0, area.Bottom),
                [White(.55f * m_rim), White(.12f * m_rim), m_surface.Line.WithAlpha(0), m_surface.Line.WithAlpha((byte)(70 * m_rim))],
                [0, .35f, .6f, 1], SKShaderTileMode.Clamp),
        };
        canvas.DrawPath(rim, paint);
    }

    void Gloss(SKCanvas canvas, SKPath face, float radius)
    {
        SKRect area = face.Bounds;
        float gap = Math.Min(7, area.Height * .07f), side = Math.Max(gap, radius * .3f);
        // The right side still uses the old area. A face 100 high with corners of 20 has gap and
        // side 7, so the gloss runs from 7 to 46 below the top, with corners of 15.
        area = new(area.Left + side, area.Top + gap, area.Right - side, area.Top + area.Height * .46f);
        radius = Math.Min(area.Height / 2, radius * .75f);
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateLinearGradient(new(0, area.Top), new(0, area.Bottom), [White(.42f * m_gloss), White(.2f * m_gloss)], SKShaderTileMode.Clamp),
        };
        canvas.DrawRoundRect(area, radius, radius, paint);
    }

    /// <summary>
    /// Strengths above 1 are allowed, so alpha is capped before the cast to a byte.
    /// </summary>
    static SKColor White(float alpha) => SKColors.White.WithAlpha((byte)(255 * Math.Min(1, alpha)));

    static void Fill(SKCanvas canvas, SKPath shape, SKColor colour)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = colour };
        canvas.DrawPath(shape, paint);
    }

    /// <summary>The shape without a band along its edge.</summary>
    static SKPath Inset(SKPath shape, float width)
    {
        // A stroke lies half on either side of the outline, so twice the width takes just the
        // width from the inside. A shape thinner than that band on both sides vanishes.
        using var stroke = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = width * 2, StrokeJoin = SKStrokeJoin.Round };
        using SKPath band = stroke.GetFillPath(shape);
        return shape.Op(band, SKPathOp.Difference);
    }
}
