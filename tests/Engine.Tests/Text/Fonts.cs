/*
 * Loads the game's standard font straight from the source tree and the installed packages, without
 * a running game, so that a test can damage single files.
 */
namespace Pebblewick.Engine.Tests.Text;

static class Fonts
{
    /// <summary>The font of the game; <paramref name="alter"/> may damage a file on its way.</summary>
    public static Font Load(Func<string, byte[], byte[]>? alter = null)
    {
        string root = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(root, "Pebblewick.slnx")))
            root = Path.GetDirectoryName(root)!;
        byte[] text = File.ReadAllBytes(Path.Combine(root, "content/resources/fonts/font_normal.font"));
        // The font is read twice: first with empty files, just to learn which ones it lists and
        // from which package they come, then with their real bytes.
        Dictionary<string, string> files = Read(_ => default).Files.ToDictionary(file => Font.StoredAs("fonts/font_normal", file), file => file.Package);
        return Read(path =>
        {
            byte[] bytes = File.ReadAllBytes(Path.Combine(root, "artifacts/packages/node_modules", files[path]));
            return alter == null ? bytes : alter(path, bytes);
        });

        Font Read(Func<string, ReadOnlyMemory<byte>> open) =>
            (Font)AssetKinds.Read(new("resources", "fonts/font_normal.font", text, open));
    }
}
