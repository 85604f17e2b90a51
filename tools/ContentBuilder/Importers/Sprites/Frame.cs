using Pebblewick.ContentBuilder.Recipes;
using SkiaSharp;

namespace Pebblewick.ContentBuilder.Sprites;

/// <summary>The room in which the layers of a sprite lie.</summary>
/// <param name="Picture">How large a picture is when its layer says nothing.</param>
readonly record struct Frame(SKSize Size, float Picture)
{
    /// <param name="sized">Whether the size must be given.</param>
    public static Frame Read(Words words, bool sized)
    {
        float width = 1, height = 1;
        if (words.Take("size"))
        {
            width = words.Number() ?? 0;
            height = words.Number() ?? width;
            sized = width < 1 || height < 1;
        }
        if (sized)
            throw words.Error("It needs a size in pixels: \"size 130\" or \"size 300 120\".");
        return new(new(width, height), words.Number("picture", Math.Min(width, height)));
    }

    /// <summary>The same, at least as large as this.</summary>
    public Frame Around(SKSize size) => this with { Size = new(Math.Max(Size.Width, size.Width), Math.Max(Size.Height, size.Height)) };

    /// <summary>Records strokes about the middle. They may reach over the edge by half of the size.</summary>
    /// <param name="tight">Its bounds are then no larger than what is drawn, so that layers made of it stay small.</param>
    public SKPicture Record(Action<SKCanvas> draw, bool tight = false)
    {
        float room = Math.Max(Size.Width, Size.Height) / 2;
        using var recorder = new SKPictureRecorder();
        draw(recorder.BeginRecording(SKRect.Create(-Size.Width / 2 - room, -Size.Height / 2 - room, Size.Width + room * 2, Size.Height + room * 2), tight));
        return recorder.EndRecording();
    }
}
