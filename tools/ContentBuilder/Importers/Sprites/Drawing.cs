using SkiaSharp;

namespace Pebblewick.ContentBuilder.Sprites;

/// <summary>A sprite before it becomes pixels. Its strokes have their origin in the middle of its size, y downwards.</summary>
/// <param name="Cropped">Nothing is drawn outside its size; otherwise shadows may reach over.</param>
sealed record Drawing(string Name, SKSize Size, SliceBorder Border, bool Cropped, SKPicture Strokes);
