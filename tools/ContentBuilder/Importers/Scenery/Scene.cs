using SkiaSharp;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>
/// What stands on a piece of ground. Things are drawn from far to near; all shadows lie in one layer below them, so that they don't
/// get darker where they cross.
/// </summary>
sealed class Scene(Daylight light)
{
    const float ShadowBlur = 4;

    readonly List<(float Foot, Action<Brush> Paint)> m_things = [];
    readonly List<Action<Brush>> m_ground = [], m_shadows = [], m_lamps = [];

    public Daylight Light => light;

    /// <summary>Something flat, over what lies there already.</summary>
    public void Ground(Action<Brush> paint) => m_ground.Add(paint);

    /// <summary>Something upright that touches the ground at a height of the picture.</summary>
    public void Stand(float foot, Action<Brush> paint) => m_things.Add((foot, paint));

    /// <summary>All that stands in another scene, in other colours.</summary>
    public void Stand(float foot, Scene other, SKColorFilter colours)
    {
        m_shadows.AddRange(other.m_shadows);
        Stand(foot, brush =>
        {
            using var layer = new SKPaint { ColorFilter = colours };
            brush.Canvas.SaveLayer(layer);
            other.PaintThings(brush.Canvas);
            brush.Canvas.Restore();
        });
    }

    /// <summary>Its form alone counts, not its colour.</summary>
    public void Shadow(Action<Brush> paint) => m_shadows.Add(paint);

    /// <summary>The shadow of something slim, such as a post.</summary>
    public void Shadow(float x, float y, float height, float width) =>
        Shadow(brush => brush.Line(x, y, x + height * light.Reach.X, y + height * light.Reach.Y, SKColors.Black, width));

    /// <summary>The shadow of something low.</summary>
    public void Shadow(float x, float y, float width) =>
        Shadow(brush => brush.Oval(x + width * .25f, y, width * .62f, width * .18f, SKColors.Black));

    /// <summary>A light that shines in the evening.</summary>
    public void Lamp(float x, float y, float reach)
    {
        if (light.Lamps)
            m_lamps.Add(brush => Glow(brush, x, y, reach));
    }

    public void PaintGround(SKCanvas canvas)
    {
        var brush = new Brush(canvas);
        foreach (Action<Brush> paint in m_ground)
            paint(brush);
        PaintShadows(brush);
    }

    public void PaintThings(SKCanvas canvas)
    {
        var brush = new Brush(canvas);
        foreach ((_, Action<Brush> paint) in m_things.OrderBy(thing => thing.Foot))
            paint(brush);
    }

    /// <summary>After the colours of the evening, which they don't share.</summary>
    public void PaintLamps(SKCanvas canvas)
    {
        var brush = new Brush(canvas);
        foreach (Action<Brush> paint in m_lamps)
            paint(brush);
    }

    void PaintShadows(Brush brush)
    {
        using SKImageFilter blur = SKImageFilter.CreateBlur(ShadowBlur, ShadowBlur);
        using SKColorFilter colour = SKColorFilter.CreateBlendMode(light.Shadow.WithAlpha(255), SKBlendMode.SrcIn);
        using var layer = new SKPaint { Color = SKColors.White.WithAlpha(light.Shadow.Alpha), BlendMode = SKBlendMode.Multiply, ImageFilter = blur, ColorFilter = colour };
        brush.Canvas.SaveLayer(layer);
        foreach (Action<Brush> paint in m_shadows)
            paint(brush);
        brush.Canvas.Restore();
    }

    static void Glow(Brush brush, float x, float y, float reach)
    {
        using SKShader shader = SKShader.CreateRadialGradient(new(x, y), reach,
            [Colours.Rgb(0xFFC860, 150), Colours.Rgb(0xFF9A40, 50), Colours.Rgb(0xFF9A40, 0)], [0, .4f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { BlendMode = SKBlendMode.Screen, Shader = shader };
        brush.Canvas.DrawCircle(x, y, reach, paint);
    }
}
