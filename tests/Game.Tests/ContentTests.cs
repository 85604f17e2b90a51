/*
 * Runs the packaged content through the engine, so that a broken template, a text too long for its
 * label, an unreadable sound or a missing first text fails a test. The two template tests begin
 * with Open, which reads the archives, builds a camera and a canvas, and loads the font styles and
 * the English texts. Loads of texts and styles go through Finish, which plays frames until the
 * task ends and then rethrows its error. Speak sets the language before it calls the loader, since
 * the loader takes no argument.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>The real content.</summary>
public class ContentTests
{
    /// <summary>Opens all bundles and a screen, and answers all templates.</summary>
    static List<Template> Open(TestGame game, out Transform screen)
    {
        List<Template> templates = [];
        foreach (string file in game.Platform.Package.List("bundles").Append("resources"))
        {
            var bundle = AssetBundle.Open(file, new(file, game.Platform.Package.Read(file)));
            // OfType drops nulls as well as other types, so paths that hold no template add
            // nothing.
            templates.AddRange(bundle.Paths.Select(bundle.Load<Template>).OfType<Template>());
        }
        new SceneObject("Camera").Add<Camera>();
        var canvas = new SceneObject("Canvas", rect: true);
        canvas.Add<Canvas>();
        canvas.Add<CanvasScaler>();
        screen = canvas.Transform;
        Finish(game, DataSetting.RuntimeThreadLoad<FontStyleConfig>(awaitComplete: true));
        Speak(game, GameLanguage.English, LocalizationManager.Load);
        return templates;
    }

    static void Speak(TestGame game, GameLanguage language, Func<Task> load)
    {
        LocalizationManager.curLanguage = language;
        Finish(game, load());
    }

    static void Finish(TestGame game, Task loading)
    {
        game.RunUntil(() => loading.IsCompleted);
        // IsCompleted is true for a failed task, too; GetResult throws its error here, where the
        // test would otherwise go on without the content.
        loading.GetAwaiter().GetResult();
    }

    [Fact]
    public void Every_template_is_made_shown_and_destroyed_without_a_complaint() => Fresh.Game(static game =>
    {
        List<Template> templates = Open(game, out Transform screen);
        foreach (Template template in templates)
        {
            SceneObject item = template.Create(screen);
            item.SetActive(true);
            game.Frame(2);
            item.Destroy();
            game.Host.Frame(1.1f);   // no atlas is open here, and a sprite that many templates in a row ask for would be told as missing
        }
        game.Frame();
        // With no templates the loop and the checks below would pass without having tested
        // anything.
        Assert.NotEmpty(templates);
        Assert.Empty(game.ErrorLines);
        Assert.Empty(game.Platform.Lines(LogLevel.Warning));
    });

    [Fact]
    public void Every_window_has_room_for_its_texts_in_every_language() => Fresh.Game(static game =>
    {
        List<(string Place, Label Label)> labels = [];
        foreach (Template template in Open(game, out Transform screen).Where(template => !template.IsPart))
        {
            // The item is created under an inactive screen, so that its Host can be taken out
            // before the item becomes active.
            screen.Object.SetActive(false);
            SceneObject item = template.Create(screen);
            item.Find("Host")?.Destroy();   // a scene would start the game, which loads texts, too
            screen.Object.SetActive(true);
            List<UILocalization> texts = [];
            item.All(texts);
            foreach (UILocalization text in texts.Where(text => text.key.Length > 0))
            {
                // HasRoom is asked of texts in hidden panels, too, so the whole chain of parents
                // up to the root is switched on.
                for (Transform? shown = text.Transform; shown != null; shown = shown.Parent)
                    shown.Object.SetActive(true);
                labels.Add(($"{template.Name}/{text.Object.Name}", text.Object.Get<Label>()!));
            }
        }
        // The scene of the start is among them. Without its windows it fails, and then loads a language of its own.
        game.Seconds(1);
        List<string> tight = [];
        for (GameLanguage language = 0; language < GameLanguage.MaxCount; language++)
        {
            Speak(game, language, LocalizationManager.Load);
            // Sent after the new texts are loaded, and followed by a frame, so that the labels are
            // measured with the texts of this language.
            MessageCenter.SendMessage(GameMessage.ON_LANGUAGE_CHANGE);
            game.Frame();
            tight.AddRange(labels.Where(label => !label.Label.HasRoom).Select(label => $"{label.Place} in {language}: {label.Label.Text}"));
        }
        Assert.Empty(tight);
    });

    [Fact]
    public void Every_sound_can_be_read() => Fresh.Game(static game =>
    {
        game.Platform.Audio.NeedsSounds = true;
        // The spread runs the lazy query to its end, so the sounds are loaded here and not at the
        // assertion.
        string[] sounds = [.. game.Platform.Package.List("bundles").SelectMany(file =>
        {
            var bundle = AssetBundle.Open(file, new(file, game.Platform.Package.Open(file)));
            return bundle.Paths.Where(path => bundle.Load<SoundAsset>(path) != null);
        })];
        Assert.NotEmpty(sounds);
    });

    [Fact]
    public void Every_language_has_its_first_texts_before_bundles_are_open() => Fresh.Game(static game =>
    {
        for (GameLanguage language = 0; language < GameLanguage.MaxCount; language++)
        {
            Speak(game, language, LocalizationManager.LoadLocal);
            // Getting the key itself back counts as having no text. Open is not called in this
            // test, so the text must come from LoadLocal alone.
            Assert.NotEqual("UI_Btn_Cancel", LocalizationManager.GetLocalizationStr("UI_Btn_Cancel"));
        }
        Assert.Empty(game.ErrorLines);
    });
}
