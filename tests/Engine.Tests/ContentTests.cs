/*
 * Opens each bundle in the package and, within one running game, creates every template it holds
 * below a single canvas, lets it live for two frames and destroys it. The test passes only if at
 * least one template was made and neither an error nor a warning was logged.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests;

public class ContentTests
{
    [Fact]
    public void Every_template_of_the_content_is_made_shown_and_destroyed_without_a_complaint() => Fresh.Game(static game =>
    {
        List<AssetBundle> bundles = [];
        foreach (string file in game.Platform.Package.List("bundles").Append("resources"))
            bundles.Add(AssetBundle.Open(file, new BundleArchive(file, game.Platform.Package.Read(file))));
        new SceneObject("Camera").Add<Camera>();
        var canvas = new SceneObject("Canvas", rect: true);
        canvas.Add<Canvas>();
        canvas.Add<CanvasScaler>();

        int made = 0;
        foreach (AssetBundle bundle in bundles)
        {
            foreach (string path in bundle.Paths)
            {
                if (bundle.Load<Template>(path) is not { } template)
                    continue;
                SceneObject item = template.Create(canvas.Transform);
                item.SetActive(true);
                game.Frame(2);
                item.Destroy();
                made++;
            }
        }
        // One last frame, so that what the final destruction leaves for later is logged before the
        // checks.
        game.Frame();
        // Without this, a package with no templates would pass the two checks below.
        Assert.NotEqual(0, made);
        Assert.Empty(game.ErrorLines);
        Assert.Empty(game.Platform.Lines(LogLevel.Warning));
    });
}
