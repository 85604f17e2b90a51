/*
 * Checks what the Sounds of the game make of calls to play, stop, fade and pause. Open fills a
 * bundle with tiny sounds and returns the Sounds of the host; the audio of the test platform lists
 * the voices that play. Calls such as Play act at once, while fades, volumes and the unloading of
 * sounds move on with the frames, so tests let frames or seconds pass before they look.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests.Audio;

public class SoundsTests
{
    /// <summary>
    /// Just a header: the 5 counts the four letters of WAVE and the one byte after them.
    /// </summary>
    static readonly byte[] s_wav = [.. "RIFF"u8, 5, 0, 0, 0, .. "WAVE"u8, 0];

    static Sounds Open(TestGame game)
    {
        game.Platform.Audio.NeedsSounds = true;
        // click_2.wav is a second form of "click", and Sea.wav has a capital to show that names
        // are found in any case. cut.wav ends after 11 bytes, in the middle of the word WAVE.
        AssetBundle.Open("audio/test", new("audio/test", BundleArchive.Write([("click.wav", s_wav), ("click_2.wav", s_wav), ("Sea.wav", s_wav), ("cut.wav", s_wav.AsMemory(0, 11))])));
        game.Frame();
        return game.Host.Sounds;
    }

    [Fact]
    public void Equal_sounds_play_once_at_a_time() => Fresh.Game(static game =>
    {
        Sounds sounds = Open(game);
        // A hundred calls in one frame give one voice. Both spellings count as the same sound.
        for (int i = 0; i < 100; i++)
            sounds.Play(i % 2 == 0 ? "click" : "Click");
        game.Frame();
        // A frame later is still too soon for another voice; a tenth of a second later it isn't,
        // although the first goes on playing.
        sounds.Play("click");
        Assert.Single(game.Platform.Audio.Playing);
        game.Seconds(.1f);
        sounds.Play("click");
        Assert.Equal(2, game.Platform.Audio.Playing.Count);

        game.Platform.Audio.EndAll();
        // The answer is right as soon as the voice has ended, without waiting for a frame.
        Assert.False(sounds.IsPlaying("click"));
        game.Frame();
    });

    [Fact]
    public void What_sounds_again_and_again_changes_and_begins_anew_after_a_rest() => Fresh.Game(static game =>
    {
        Sounds sounds = Open(game);
        foreach (float rest in (float[])[.1f, .1f, .1f, 1])
        {
            sounds.Play("click");
            game.Seconds(rest);
        }
        sounds.Play("click");
        int[] heard = [.. game.Platform.Audio.Playing.Select(static voice => voice.Sound)];
        // Five plays take turns between the two forms of "click".
        Assert.Equal([heard[0], heard[1], heard[0], heard[1], heard[0]], heard);
        Assert.NotEqual(heard[0], heard[1]);
        // One call by the shared name ends the voices of both forms.
        sounds.Stop("click");
        Assert.Empty(game.Platform.Audio.Playing);
    });

    [Fact]
    public void What_can_not_be_played_is_silent_and_told_once() => Fresh.Game(static game =>
    {
        Sounds sounds = Open(game);
        for (int i = 0; i < 3; i++)
        {
            // An unknown name and a damaged file give one warning apiece over the three rounds;
            // the empty name gives none. That makes two.
            sounds.Play("nothing");
            sounds.PlayMusic("cut");
            sounds.Play("");
            game.Frame();
        }
        Assert.Empty(game.Platform.Audio.Playing);
        Assert.Equal(2, game.Platform.Lines(LogLevel.Warning).Count);
    });

    [Fact]
    public void Music_fades_out_and_starts_anew() => Fresh.Game(static game =>
    {
        Sounds sounds = Open(game);
        sounds.PlayMusic("sea");
        // Music that plays already isn't started a second time.
        sounds.PlayMusic("sea");
        Assert.True(Assert.Single(game.Platform.Audio.Playing).Loop);

        sounds.StopMusic(fade: 1);
        // Music that fades no longer counts as playing, though its voice can still be heard.
        Assert.False(sounds.IsPlaying("sea"));
        game.Seconds(.5f);
        // Half of the one-second fade has passed. The tolerance allows for the length of a frame.
        Assert.Equal(.5f, Assert.Single(game.Platform.Audio.Playing).Volume, .05f);
        game.Seconds(.6f);
        Assert.Empty(game.Platform.Audio.Playing);
    });

    [Fact]
    public void Switches_and_pauses_reach_what_plays() => Fresh.Game(static game =>
    {
        Sounds sounds = Open(game);
        sounds.PlayMusic("sea");
        sounds.Play("click");
        sounds.Music.On = false;
        sounds.Effects.Volume = .5f;
        game.Frame();
        // Music that is switched off plays on at volume 0 and doesn't end, so it can be heard
        // again later without a new start. It comes first, as it was started first.
        Assert.Equal([0, .5f], game.Platform.Audio.Playing.Select(static voice => voice.Volume));

        sounds.Pause(fade: .5f);
        game.Seconds(.25f);
        // Halfway through the fade the voices still run; they are paused only when it is over.
        Assert.All(game.Platform.Audio.Playing, static voice => Assert.False(voice.Paused));
        game.Seconds(.5f);
        // A sound asked for during the pause is dropped: there are still only two voices.
        sounds.Play("click");
        Assert.Equal([true, true], game.Platform.Audio.Playing.Select(static voice => voice.Paused));

        sounds.Resume();
        sounds.Music.On = true;
        game.Frame();
        Assert.Equal([(1, false), (.5f, false)], game.Platform.Audio.Playing.Select(static voice => (voice.Volume, voice.Paused)));
    });

    [Fact]
    public void A_minimised_game_is_silent() => Fresh.Game(static game =>
    {
        Sounds sounds = Open(game);
        sounds.PlayMusic("sea");
        // The platform reports being minimised as an input, which takes effect in the next frame.
        game.Platform.Input.Add(new(InputKind.Pause));
        game.Frame();
        Assert.True(Assert.Single(game.Platform.Audio.Playing).Paused);
        game.Platform.Input.Add(new(InputKind.Resume));
        game.Frame();
        Assert.False(Assert.Single(game.Platform.Audio.Playing).Paused);
    });

    [Fact]
    public void Sounds_that_nobody_hears_leave_memory_until_they_are_played_again() => Fresh.Game(static game =>
    {
        Sounds sounds = Open(game);
        sounds.PlayMusic("sea");
        sounds.Play("click");
        game.Platform.Audio.EndAll();
        // Only the music starts again, so after two minutes "click" has left memory and one sound
        // is still loaded.
        sounds.PlayMusic("sea");
        game.Seconds(120);
        Assert.Equal(1, game.Platform.Audio.Loaded);
        sounds.Play("click");
        // No frame has run since the call, so Play itself must have loaded the sound again.
        Assert.Equal((2, 2), (game.Platform.Audio.Loaded, game.Platform.Audio.Playing.Count));
    });

    [Fact]
    public void Sounds_end_with_their_bundle() => Fresh.Game(static game =>
    {
        AssetBundle bundle = AssetBundle.Open("audio/more", new("audio/more", BundleArchive.Write([("gull.wav", s_wav)])));
        game.Host.Sounds.Play("gull");
        // Closed in the same frame in which the sound began. The voice has to end without an error
        // about the missing sound.
        bundle.Unload();
        game.Frame(2);
        Assert.Empty(game.Platform.Audio.Playing);
        Assert.Empty(game.ErrorLines);
    });
}
