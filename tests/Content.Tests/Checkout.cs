using Pebblewick.ContentBuilder;
using Pebblewick.Engine;
using SkiaSharp;

namespace Pebblewick.Tests;

/// <summary>A folder that looks like the project to the content tool, with a picture package of one apple.</summary>
sealed class Checkout : IDisposable
{
    public const string Apple = "artifacts/packages/node_modules/@lobehub/fluent-emoji-3d/assets/1f34e.webp";

    readonly string m_root = Directory.CreateTempSubdirectory("pebblewick-").FullName;

    public Checkout()
    {
        Write("content/release.json", """{ "version": "1.2.3", "build": 4 }""");
        Write("content/art/palette.txt", "go 8EDB3F 4FB021 2F6F12");
        Write("content/art/parts.sprites", "");
        Write("artifacts/packages/node_modules/unicode-emoji-json/data-by-emoji.json", """{ "🍎": { "slug": "red_apple" } }""");
        PaintApple(SKColors.Red);
    }

    public void Dispose() => Directory.Delete(m_root, recursive: true);

    public void Write(string path, string text) => Write(path, System.Text.Encoding.UTF8.GetBytes(text));

    public void Write(string path, byte[] bytes)
    {
        string full = Path.Combine(m_root, path);
        Directory.CreateDirectory(Path.GetDirectoryName(full)!);
        File.WriteAllBytes(full, bytes);
    }

    /// <summary>Null when there is no such file.</summary>
    public string? Read(string path) => Path.Combine(m_root, path) is var full && File.Exists(full) ? File.ReadAllText(full) : null;

    public void Delete(string path) => File.Delete(Path.Combine(m_root, path));

    public void PaintApple(SKColor colour)
    {
        using var bitmap = new SKBitmap(256, 256);
        bitmap.Erase(colour);
        Write(Apple, bitmap.Encode(SKEncodedImageFormat.Webp, 100).ToArray());
    }

    /// <summary>Another picture of the package, by its code.</summary>
    public void CopyApple(string code) => File.Copy(Path.Combine(m_root, Apple), Path.Combine(m_root, Apple.Replace("1f34e", code)));

    /// <summary>Builds the content and answers how many sources were made anew.</summary>
    public int Build()
    {
        var build = new ContentBuild(m_root);
        build.Run();
        return build.Made;
    }

    /// <summary>Builds content that has mistakes, and answers them.</summary>
    public string[] Mistakes() => [.. Assert.Throws<AggregateException>(() => Build()).Flatten().InnerExceptions.Select(error => error.Message).Distinct().Order(StringComparer.Ordinal)];

    /// <summary>All files of the package by their paths.</summary>
    public SortedDictionary<string, byte[]> Package()
    {
        string folder = Path.Combine(m_root, "artifacts/content");
        return new(Directory.GetFiles(folder, "*", SearchOption.AllDirectories)
            .ToDictionary(file => Path.GetRelativePath(folder, file).Replace('\\', '/'), File.ReadAllBytes), StringComparer.Ordinal);
    }

    public BundleArchive Bundle(string name) => new(name, Package()["bundles/" + name]);
}
