using Pebblewick.Engine;
using Pebblewick.Engine.Desktop;
using SkiaSharp;

namespace Pebblewick.Gallery;

/// <summary>An effect from its beginning to its end, one moment beside the other.</summary>
sealed class Strip(Snapshot look, SceneObject effect)
{
    const int Moments = 12, InRow = 6, MomentWidth = 380, Gap = 6;
    const float LoopSeconds = 2;

    public SKImage? Draw()
    {
        List<ParticleSystem> systems = [];
        effect.All(systems);
        ClipPlayer? player = effect.Find<ClipPlayer>();
        player?.Play();
        float seconds = systems.Select(static system => system.Loop ? LoopSeconds : system.Length).Append(player?.Default?.Length ?? 0).Max();

        List<SKImage> moments = [];
        SKRectI part = SKRectI.Empty;
        for (int i = 0; i < Moments; i++)
        {
            look.Run(seconds / Moments);
            moments.Add(look.Screen());
            SKRectI taken = Stage.Taken(effect);
            part = part.IsEmpty ? taken : SKRectI.Union(part, taken);
        }
        return part.IsEmpty ? null : Draw(moments, part);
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
