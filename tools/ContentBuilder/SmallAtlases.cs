using System.Text;
using Pebblewick.Engine;
using SkiaSharp;

namespace Pebblewick.ContentBuilder;

/// <summary>
/// Makes each atlas once more with pages half as wide and high, for machines with little memory. The sprites that it tells of are as large as
/// ever. Those of the packaged resources are always open and have no such twin.
/// </summary>
sealed class SmallAtlases(Kept kept)
{
    /// <summary>Of 100. They are drawn larger than they are, and so is a halo around thin lines.</summary>
    const float Quality = 90;

    /// <summary>Raise it when the same page gives another small one.</summary>
    const int Version = 1;

    /// <param name="made">All files of one source.</param>
    public IEnumerable<ContentFile> Of(IReadOnlyList<ContentFile> made)
    {
        foreach (ContentFile file in made.Where(static file => file.Ending == ".atlas" && file.Bundle != SourceFile.Resources))
        {
            var atlas = AtlasFile.Read(file.Text);
            var pages = new AtlasFile.Page[atlas.Pages.Count];
            for (int i = 0; i < pages.Length; i++)
            {
                ContentFile page = made.Single(other => other.Path == atlas.Pages[i].Path);
                pages[i] = atlas.Pages[i] with { Path = Twin(page.Path, ".webp") };
                yield return page with { Path = pages[i].Path, Bytes = Halve(page.Bytes) };
            }
            yield return file with { Path = Twin(file.Path, file.Ending), Bytes = Encoding.UTF8.GetBytes((atlas with { Pages = pages }).Write()) };
        }
    }

    static string Twin(string path, string ending) => Path.ChangeExtension(path, null) + AtlasFile.Small + ending;

    byte[] Halve(ReadOnlyMemory<byte> page)
    {
        string hash = Hash.Of($"{nameof(SmallAtlases)} {Version} {Quality} {Hash.Of(page.Span)}");
        if (kept.Find(hash) is { } same)
            return same;
        byte[] small = Paint(page.Span);
        kept.Add(hash, small);
        return small;
    }

    /// <summary>The first of the smaller copies that the game makes of a page itself, so that sprites keep apart as they do there.</summary>
    static unsafe byte[] Paint(ReadOnlySpan<byte> page)
    {
        using var data = SKData.CreateCopy(page);
        using var codec = SKCodec.Create(data);
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        byte[] pixels = new byte[Mipmaps.Length(info.Width, info.Height)];
        fixed (byte* all = pixels)
        {
            if (codec.GetPixels(info, (nint)all) is var result and not SKCodecResult.Success)
                throw new InvalidDataException($"A page can't be read: {result}.");
            Mipmaps.Fill(pixels, info.Width, info.Height);
            using var half = new SKPixmap(info.WithSize(Mipmaps.Next(info.Width), Mipmaps.Next(info.Height)), (nint)all + info.BytesSize);
            using SKData file = half.Encode(new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossy, Quality))!;
            return file.ToArray();
        }
    }
}
