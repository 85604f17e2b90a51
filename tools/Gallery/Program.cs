// Pictures of the content, in artifacts/gallery. Without a display put "xvfb-run -a" before it.
//   dotnet run --project tools/Gallery                       all templates in half an hour, and one sheet of them
//   dotnet run --project tools/Gallery -- UIShop icons       those templates, atlases, sprites or presets, and one sheet of them
//   dotnet run --project tools/Gallery -- languages UIShop   a sheet of the template in every language
//   dotnet run --project tools/Gallery -- motion             strips of moments of all presets, and one sheet of them
//   dotnet run --project tools/Gallery -- board              the first board in the game itself, and how it moves
//   dotnet run --project tools/Gallery -- widgets 540 1200   all widgets at work, in a window of this size, and how they move
//   dotnet run --project tools/Gallery -- emoji fruit house  what recipes can be made of, with names
using System.Globalization;
using System.Reflection;
using Pebblewick;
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
if (args is ["board"] or ["widgets", ..])
{
    foreach ((string name, SKImage picture) in args is ["board"] ? Board.Pictures() : Widgets.Pictures(Examples(), Side(1, 1080), Side(2, 2400)))
        Save(name, picture);
    return 0;
}

using var stage = new Stage();
List<Template> templates = [.. Examples(), .. stage.Templates];
List<(string, SKImage)> pictures = [];
bool inLanguages = args is ["languages", _, ..];
int missing = 0;
IEnumerable<string> names = args switch
{
    [] => templates.Select(template => template.Name),
    ["motion"] => Stage.Presets,
    _ => inLanguages ? args[1..] : args,
};
foreach (string name in names)
{
    if ((inLanguages ? InLanguages(name) : Picture(name)) is { } picture)
    {
        Save(name, picture);
        pictures.Add((name, picture));
    }
    else if (args.Length > 0)
    {
        Console.Error.WriteLine($"No template, atlas, sprite or preset \"{name}\" shows anything.");
        missing++;
    }
}
if (pictures.Count > 1)
    Save("sheet", new Sheet(scale: .5f, pictures).Draw());
return missing;

int Side(int place, int usual) => args.Length > place ? int.Parse(args[place], CultureInfo.InvariantCulture) : usual;

SKImage? InLanguages(string name)
{
    List<(string, SKImage)> languages = [];
    for (GameLanguage language = 0; language < GameLanguage.MaxCount; language++)
    {
        stage.Speak(language);
        if (Picture(name) is { } picture)
            languages.Add((language.ToString(), picture));
    }
    return languages.Count > 0 ? new Sheet(scale: .5f, languages).Draw() : null;
}

SKImage? Picture(string name)
{
    if (templates.Find(template => template.Name.Equals(name, StringComparison.OrdinalIgnoreCase)) is { } template)
        return stage.Take(template);
    List<(string, SKImage Picture)> sprites = [.. Sprites.Named(stage.Archives, name)];
    return sprites.Count > 1 ? new Sheet(scale: 1, sprites).Draw() : sprites.FirstOrDefault().Picture ?? stage.Play(name);
}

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
