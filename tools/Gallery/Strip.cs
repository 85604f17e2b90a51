using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.Engine.Desktop;
using SkiaSharp;

namespace Pebblewick.Gallery;

/// <summary>An effect from its beginning to its end, one moment beside the other.</summary>
sealed class Strip(Snapshot look, SceneObject effect)
{
    const int Moments = 12, InRow = 6, MomentWidth = 380, Gap = 6;
    const float LoopSeconds = 2;

    public SKImage Draw()
    {
        List<ParticleSystem> systems = [];
        effect.All(systems);
        float seconds = systems.Max(static system => system.Loop ? LoopSeconds : system.Length);

        List<SKImage> moments = [];
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        for (int i = 0; i < Moments; i++)
        {
            look.Run(seconds / Moments);
            moments.Add(look.Screen());
            foreach (ParticleSystem system in systems)
            {
                Vector2 a = OnPicture(system, system.Bounds.Min), b = OnPicture(system, system.Bounds.Max);
                (min, max) = (Vector2.Min(min, Vector2.Min(a, b)), Vector2.Max(max, Vector2.Max(a, b)));
            }
        }
        var part = new SKRectI((int)min.X, (int)min.Y, (int)max.X, (int)max.Y);
        part.Intersect(moments[0].Info.Rect);
        return Draw(moments, part);
    }

    Vector2 OnPicture(ParticleSystem system, Vector2 point)
    {
        Vector3 screen = Camera.All[0].WorldToScreen(system.Transform.ToWorld(new(point, 0)));
        return new(screen.X, look.Host.Platform.Device.ScreenHeight - screen.Y);
    }

    static SKImage Draw(List<SKImage> moments, SKRectI part)
    {
        int height = MomentWidth * part.Height / part.Width;
        using var surface = SKSurface.Create(new SKImageInfo((MomentWidth + Gap) * InRow, (height + Gap) * (Moments / InRow)));
        for (int i = 0; i < moments.Count; i++)
        {
            SKRect place = SKRect.Create(i % InRow * (MomentWidth + Gap), i / InRow * (height + Gap), MomentWidth, height);
            surface.Canvas.DrawImage(moments[i], part, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            moments[i].Dispose();
        }
        return surface.Snapshot();
    }
}
