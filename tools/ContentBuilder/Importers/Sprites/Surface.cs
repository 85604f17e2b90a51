using SkiaSharp;

namespace Pebblewick.ContentBuilder.Sprites;

/// <summary>The colours of something painted, from the top to the bottom, and of the line around it.</summary>
readonly record struct Surface(SKColor Top, SKColor Bottom, SKColor Line);
