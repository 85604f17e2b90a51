/*
 * Copies the pixels of a snapshot into an image of the device's screen size, read as premultiplied
 * RGBA with eight bits a channel.
 */
using Pebblewick.Engine;
using Pebblewick.Engine.Desktop;
using SkiaSharp;

namespace Pebblewick.Gallery;

static class SnapshotExtensions
{
    /// <summary>The last frame.</summary>
    public static SKImage Screen(this Snapshot look)
    {
        IDevice device = look.Host.Platform.Device;
        return SKImage.FromPixelCopy(new SKImageInfo(device.ScreenWidth, device.ScreenHeight, SKColorType.Rgba8888, SKAlphaType.Premul), look.Pixels());
    }
}
