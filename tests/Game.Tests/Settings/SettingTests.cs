/*
 * The settings window is worked by taps, and the result is checked both in the running game and in
 * what is stored for the next start. Open logs in and brings up the window from the village;
 * Choose picks a language and brings the window back first if it has closed. Music, sound and
 * language are stored in the save, vibration in the preferences. The last test reads the save file
 * itself, to show that a choice gets there without any further action.
 */
using System.Text;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Settings;

public class SettingTests
{
    [Fact]
    public void Each_switch_counts_at_once_and_at_the_next_start() => Fresh.Game(static game =>
    {
        Open(game);
        Assert.NotEmpty(game.Platform.Audio.Playing);
        foreach (string option in new[] { "MusicBtn", "SoundBtn", "VibrationBtn" })
        {
            game.Tap($"UISetting/{option}");
            game.Seconds(.5f);
            // The line over the picture marks a switch that is off.
            Assert.NotNull(SceneObject.FindActive($"{option}/Image/Line"));
        }
        Assert.Equal((false, false, false), (GameAudioManager.IsMusicOpen, GameAudioManager.IsSoundOpen, Vibration.IsOpen));
        // The default of 1 makes a missing key count as on, so this passes only if 0 was really
        // stored.
        Assert.Equal((0, 0), (DB.GetInt("MusicOpen", 1), DB.GetInt("SoundOpen", 1)));
        // Vibration is looked up in the preferences file and not in DB. Spaces are removed so the
        // layout of the JSON doesn't matter.
        Assert.Contains("\"VibrationOpen\":0", Encoding.UTF8.GetString(game.Platform.Data.Read("preferences.json")).Replace(" ", ""));
        Vibration.Play(Haptic.Light);
        Assert.Empty(game.Platform.Device.Vibrations);

        game.Tap("UISetting/VibrationBtn");
        Vibration.Play(Haptic.Light);
        // Exactly one: the call made while the switch was off must not be caught up on now.
        Assert.Single(game.Platform.Device.Vibrations);
    });

    [Fact]
    public void The_game_speaks_another_language_at_once() => Fresh.Game(static game =>
    {
        Open(game);
        Choose(game, GameLanguage.German);
        // The tip is already in the new language, so the texts were changed before it was shown.
        Assert.Equal(("Das Spiel spricht jetzt Deutsch.", (int)GameLanguage.German), (game.TextOf("TextTips"), DB.GetInt("UserLanguage")));
        Choose(game, GameLanguage.French);
        // Going from German to French unloads the German texts. The English ones stay loaded
        // beside the chosen language.
        Assert.False(GameBundleManager.HasLoaded("language/lang_ge"));
        Assert.True(GameBundleManager.HasLoaded("language/lang_en"));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_language_without_its_texts_is_not_kept() => Fresh.Game(static game =>
    {
        // Three bytes that are no bundle, so the file exists but loading it fails.
        game.Platform.Package.Write("bundles/language/lang_thai", [1, 2, 3]);
        Open(game);
        Choose(game, GameLanguage.Thai);
        // The failed choice leaves both the language in use and the stored number as they were, so
        // the next start doesn't run into the same failure.
        Assert.Equal((GameLanguage.English, 0), (LocalizationManager.CurLanguage, DB.GetInt("UserLanguage")));
        Assert.Equal(LocalizationManager.GetLocalizationStr("UI_DownloadErrorTip"), game.TextOf("TextTips"));
        Assert.Equal("Language", game.TextOf("UIChangeLanguage/Title"));
    });

    [Fact]
    public void What_the_player_chooses_is_on_the_disk_seconds_later() => Fresh.Game(static game =>
    {
        Open(game);
        // Otherwise a save that was due anyway could write the change and hide that the choice
        // itself causes none.
        game.Seconds(30);   // whatever the village had to save
        Check("MusicOpen", () => game.Tap("UISetting/MusicBtn"));
        Check("SoundOpen", () => game.Tap("UISetting/SoundBtn"));
        Check("UserLanguage", () => Choose(game, GameLanguage.German));
        Windows.Pop<UIUserInfo>();
        game.Seconds(1);
        Check("DisplayName", () =>
        {
            var name = game.Find("InputName").Get<InputField>()!;
            name.Begin();
            name.SetText("Molly");
            name.End();
        });
        Check("SkinArchive", () =>
        {
            game.Tap("ButtonEditHead");
            game.Seconds(1);
            List<LoopList> lists = [];
            game.Find("UIChangeHead").All(lists);
            // Takes the second entry, since choosing the picture already in use might change
            // nothing. The handler is called directly, without a tap on the screen.
            lists[0].Content![1].Object.Find("ButtonSelect")!.Get<Button>()!.Clicked!();
            game.Seconds(.5f);
            game.Tap("UIChangeHead/ButtonSave");
        });

        void Check(string key, Action choose)
        {
            // Taken from the disk before the choice. Five seconds after it the stored value has to
            // differ, whatever the new value is.
            object before = Saved(key);
            choose();
            game.Seconds(5);
            Assert.True(!before.Equals(Saved(key)), key);
        }

        object Saved(string key)
        {
            byte[] save = game.Platform.Data.Read("save");
            // The keys hold texts or numbers, so each is read both ways with a default for a
            // missing one. The pair compares by value, so a change in either reading is seen.
            return (DB.ReadFromRaw(save, key, ""), DB.ReadFromRaw(save, key, -1));
        }
    });

    static void Open(TestGame game)
    {
        game.Login();
        game.EnterVillage();
        OpenAgain(game);
    }

    static void OpenAgain(TestGame game)
    {
        game.Tap("UIHud/m_buttonSetting");
        game.Seconds(1);
    }

    static void Choose(TestGame game, GameLanguage language)
    {
        // A choice may have closed the settings, and the language button can only be tapped while
        // they are open.
        if (!Windows.IsActive<UISetting>())
            OpenAgain(game);
        game.Tap("UISetting/LanguageBtn");
        game.Seconds(1);
        game.Tap($"UIChangeLanguage/{language}");
        game.Seconds(1);
    }
}
