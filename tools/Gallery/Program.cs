// Draws templates of the content and the examples beside this program into artifacts/gallery: those whose names are given, or all
// of them and a sheet. Without a display: xvfb-run -a dotnet run --project tools/Gallery
using System.Reflection;
using Pebblewick.Engine;
using Pebblewick.Gallery;
using SkiaSharp;

const string folder = "artifacts/gallery";
Directory.CreateDirectory(folder);
ComponentKinds.Register(Assembly.Load("Pebblewick.Game"));

using var stage = new Stage();
List<Template> templates = [.. Examples(), .. stage.Templates];
if (args.Length > 0)
{
    foreach (string name in args)
    {
        if (templates.Find(template => template.Name.Equals(name, StringComparison.OrdinalIgnoreCase)) is not { } template)
            Console.Error.WriteLine($"There is no template \"{name}\".");
        else if (stage.Take(template) is { } picture)
            Save(template.Name, picture);
    }
    return;
}

var sheet = new Sheet();
foreach (Template template in templates)
{
    if (stage.Take(template) is not { } picture)
        continue;
    Save(template.Name, picture);
    sheet.Add(template.Name, picture);
}
Save("sheet", sheet.Draw());

static IEnumerable<Template> Examples() => Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "Examples")).Order()
    .Select(file => Template.Read(new("examples", Path.GetFileName(file), File.ReadAllBytes(file), _ => default)));

static void Save(string name, SKImage picture)
{
    string file = $"{folder}/{name}.png";
    using SKData png = picture.Encode(SKEncodedImageFormat.Png, 100);
    File.WriteAllBytes(file, png.ToArray());
    Console.WriteLine(file);
}
