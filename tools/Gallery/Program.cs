// Pictures of the content, in artifacts/gallery. Without a display put "xvfb-run -a" before it.
//   dotnet run --project tools/Gallery                       all templates, and one sheet of them
//   dotnet run --project tools/Gallery -- UIShop icons       those templates, atlases or sprites
//   dotnet run --project tools/Gallery -- emoji fruit house  what recipes can be made of, with names
using System.Reflection;
using Pebblewick.ContentBuilder.Sprites;
using Pebblewick.Engine;
using Pebblewick.Gallery;
using SkiaSharp;

const string folder = "artifacts/gallery", packages = "artifacts/packages/node_modules/";
Directory.CreateDirectory(folder);

if (args is ["emoji", .. var words])
{
    Save("emoji", new Sheet(scale: .5f, EmojiAbout(words)).Draw());
    return 0;
}

ComponentKinds.Register(Assembly.Load("Pebblewick.Game"));
using var stage = new Stage();
List<Template> templates = [.. Examples(), .. stage.Templates];
if (args.Length == 0)
{
    List<(string, SKImage)> pictures = [];
    foreach (Template template in templates)
    {
        if (stage.Take(template) is not { } picture)
            continue;
        Save(template.Name, picture);
        pictures.Add((template.Name, picture));
    }
    Save("sheet", new Sheet(scale: .5f, pictures).Draw());
    return 0;
}

int missing = 0;
foreach (string name in args)
{
    if (templates.Find(template => template.Name.Equals(name, StringComparison.OrdinalIgnoreCase)) is { } template && stage.Take(template) is { } picture)
        Save(name, picture);
    else if (Sprites.Named(stage.Archives, name).ToList() is { Count: > 0 } sprites)
        Save(name, sprites is [(_, var one)] ? one : new Sheet(scale: 1, sprites).Draw());
    else
    {
        Console.Error.WriteLine($"No template, atlas or sprite \"{name}\" shows anything.");
        missing++;
    }
}
return missing;

static IEnumerable<Template> Examples() => Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "Examples")).Order()
    .Select(file => Template.Read(new("examples", Path.GetFileName(file), File.ReadAllBytes(file), _ => default)));

static IEnumerable<(string, SKImage)> EmojiAbout(string[] words) => Emoji.Read(File.ReadAllBytes(packages + Emoji.Names))
    .Where(emoji => Array.Exists(words, word => $"{emoji.Name} {emoji.Group}".Contains(word, StringComparison.OrdinalIgnoreCase)))
    .Where(emoji => File.Exists(packages + emoji.File()))
    .Select(emoji => (emoji.Name, SKImage.FromEncodedData(packages + emoji.File())));

static void Save(string name, SKImage picture)
{
    string file = $"{folder}/{name}.png";
    using SKData png = picture.Encode(SKEncodedImageFormat.Png, 100);
    File.WriteAllBytes(file, png.ToArray());
    Console.WriteLine(file);
}
