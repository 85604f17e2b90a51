/*
 * Runs the game in twelve equal steps, takes the screen after each, and lays the screens out in
 * two rows of six. OfEffect and OfPreset start the motion and work out its length, so Draw should
 * follow them directly. Watch does the same for a fixed part of the screen, where the caller gives
 * the length and the action.
 */
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.Engine.Desktop;
using SkiaSharp;

namespace Pebblewick.Gallery;

/// <summary>Something that moves, from its beginning to its end, one moment beside the other.</summary>
sealed class Strip(Snapshot look, SceneObject shown, float seconds)
{
    const int Moments = 12, InRow = 6, MomentWidth = 380, Gap = 6;
    const float LoopSeconds = 2;

    public static Strip OfEffect(Snapshot look, SceneObject effect)
    {
        List<ParticleSystem> systems = [];
        effect.All(systems);
        ClipPlayer? player = effect.Find<ClipPlayer>();
        player?.Play();
        // The longest of them sets the length. The appended clip length, or 0 without a clip, also
        // keeps Max from failing on an empty list.
        return new(look, effect, systems.Select(static system => system.Loop ? LoopSeconds : system.Length).Append(player?.Default?.Length ?? 0).Max());
    }

    /// <summary>An object that plays a preset. Where the game says how far it goes, it crosses a part of the screen.</summary>
    public static Strip OfPreset(Snapshot look, SceneObject subject, Agile preset)
    {
        UIAgileObject player = subject.GetOrAdd<UIAgileObject>();
        if (preset.datas.Exists(static step => step.posData?.posType is MoveType.MoveToTarget or MoveType.MoveToXYZTarget))
            player.MoveFromTo(new(-300, -400, 0), new(300, 400, 0));
        player.ScaleFromTo(new(.5f), Vector3.One).Play(preset.Name);
        float seconds = preset.datas.Sum(static step => step.GetMaxTime(skiploop: false));
        // For 1.1 seconds this gives 1.2, a step of .1: the eleventh moment falls on the end and
        // the twelfth .1 after it.
        return new(look, subject, seconds * Moments / (Moments - 1));   // the last moment is that after the end
    }

    /// <summary>What happens in a part of the screen from some action on.</summary>
    public static SKImage Watch(Snapshot look, float seconds, Action begin, SKRectI part)
    {
        List<SKImage> moments = [];
        begin();
        for (int i = 0; i < Moments; i++)
        {
            look.Run(seconds / Moments);
            moments.Add(look.Screen());
        }
        return Draw(moments, part);
    }

    public SKImage? Draw()
    {
        List<SKImage> moments = [];
        SKRectI part = SKRectI.Empty;
        for (int i = 0; i < Moments; i++)
        {
            look.Run(seconds / Moments);
            moments.Add(look.Screen());
            SKRectI taken = Stage.Taken(shown);
            // The part grows to hold the object at each moment, so all moments are cut alike and
            // the movement stays visible.
            part = part.IsEmpty ? taken : SKRectI.Union(part, taken);
        }
        return part.IsEmpty ? null : Draw(moments, part);
    }

    /// <summary>
    /// Takes over the moments and disposes of each once drawn. The part must have a width, as the
    /// height is divided by it: 760 by 400 becomes 380 by 200.
    /// </summary>
    public static SKImage Draw(List<SKImage> moments, SKRectI part)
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
