using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.Engine.Desktop;
using SkiaSharp;

namespace Pebblewick.Gallery;

/// <summary>An effect from its beginning to its end, one moment beside the other.</summary>
sealed class Strip(Snapshot look, SceneObject effect)
{
    const int Moments = 12, InRow = 6, MomentWidth = 380;
    const float LongestLoop = 2;

    public SKImage Draw()
    {
        effect.Transform.LocalScale = new(SpriteRenderer.PixelsPerUnit);
        List<ParticleSystem> systems = [];
        effect.All(systems);
        float seconds = systems.Max(static system => system.Loop ? LongestLoop : system.Delay + (system.Rate > 0 ? system.Duration : 0) + system.Life.Y);

        List<SKImage> moments = [];
        Vector2 reach = default;
        for (int i = 0; i < Moments; i++)
        {
            look.Run(seconds / Moments);
            moments.Add(look.Screen());
            foreach (ParticleSystem system in systems)
                reach = Vector2.Max(reach, Vector2.Max(Vector2.Abs(system.Bounds.Min), Vector2.Abs(system.Bounds.Max)) * SpriteRenderer.PixelsPerUnit);
        }
        SKImage first = moments[0];
        var middle = new SKPointI(first.Width / 2, first.Height / 2);
        SKRectI part = new(middle.X - (int)reach.X, middle.Y - (int)reach.Y, middle.X + (int)reach.X, middle.Y + (int)reach.Y);
        part.Intersect(first.Info.Rect);
        return Draw(moments, part);
    }

    static SKImage Draw(List<SKImage> moments, SKRectI part)
    {
        const int gap = 6;
        int height = MomentWidth * part.Height / part.Width;
        using var surface = SKSurface.Create(new SKImageInfo((MomentWidth + gap) * InRow, (height + gap) * (Moments / InRow)));
        for (int i = 0; i < moments.Count; i++)
        {
            SKRect place = SKRect.Create(i % InRow * (MomentWidth + gap), i / InRow * (height + gap), MomentWidth, height);
            surface.Canvas.DrawImage(moments[i], part, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            moments[i].Dispose();
        }
        return surface.Snapshot();
    }
}
