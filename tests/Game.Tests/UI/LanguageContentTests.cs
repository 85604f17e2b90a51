/*
 * Goes through the languages by setting curLanguage, loading the texts and looking at the result.
 * One test uses LoadLocal with no bundle opened. The other opens the packaged bundles, creates
 * each window once and measures the same labels again in every language. Load runs game frames
 * until the task ends, because the tests themselves are not async.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.UI;

/// <summary>The real texts and windows.</summary>
public class LanguageContentTests
{
    static void Load(TestGame game, Func<Task> load)
    {
        Task loaded = load();
        game.RunUntil(() => loaded.IsCompleted);
        // Rethrows the load's own exception, so a failed load fails the test instead of counting
        // as completed.
        loaded.GetAwaiter().GetResult();
    }

    [Fact]
    public void Every_language_has_its_texts_before_bundles_are_open() => Fresh.Game(static game =>
    {
        for (GameLanguage language = 0; language < GameLanguage.MaxCount; language++)
        {
            LocalizationManager.curLanguage = language;
            Load(game, LocalizationManager.LoadLocal);
            // A missing key comes back as itself, so any other text shows that it was found.
            Assert.NotEqual("UI_Btn_Cancel", LocalizationManager.GetLocalizationStr("UI_Btn_Cancel"));
        }
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Every_window_has_room_for_its_texts_in_every_language() => Fresh.Game(static game =>
    {
        new SceneObject("Camera").Add<Camera>();
        var canvas = new SceneObject("Canvas", rect: true);
        canvas.Add<Canvas>();
        canvas.Add<CanvasScaler>();
        List<Template> templates = [];
        foreach (string file in game.Platform.Package.List("bundles"))
        {
            var bundle = AssetBundle.Open(file, new(file, game.Platform.Package.Read(file)));
            templates.AddRange(bundle.Paths.Select(bundle.Load<Template>).OfType<Template>().Where(template => !template.IsPart));
        }
        // The texts come out of bundles, so this follows the loop that opens them.
        Load(game, LocalizationManager.Load);
        var labels = new List<(string Place, Label Label)>();
        foreach (Template template in templates)
        {
            SceneObject window = template.Create(canvas.Transform);
            window.SetActive(true);
            List<UILocalization> texts = [];
            window.All(texts);
            labels.AddRange(texts.Where(text => text.key.Length > 0).Select(text => ($"{template.Name}/{text.Object.Name}", text.Object.Get<Label>()!)));
        }

        List<string> tight = [];
        for (GameLanguage language = 0; language < GameLanguage.MaxCount; language++)
        {
            LocalizationManager.curLanguage = language;
            Load(game, LocalizationManager.Load);
            // The message makes the open windows take the new texts, and a frame passes before
            // HasRoom is read.
            MessageCenter.SendMessage(GameMessage.ON_LANGUAGE_CHANGE);
            game.Frame();
            tight.AddRange(labels.Where(label => !label.Label.HasRoom).Select(label => $"{label.Place} in {language}: {label.Label.Text}"));
        }
        Assert.Empty(tight);
    });
}
