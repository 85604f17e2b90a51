/*
 * Checks timed series of sounds and the change of music, by watching which sounds the test
 * platform has playing. The controller moves only when its Update is called, and its sounds come
 * from a small bundle opened by Controller.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Shell;

public class MergeAudioControllerTests
{
    /// <summary>
    /// The size after RIFF is 5: the four letters of WAVE and one byte more.
    /// </summary>
    static readonly byte[] s_wav = [.. "RIFF"u8, 5, 0, 0, 0, .. "WAVE"u8, 0];

    static MergeAudioController Controller()
    {
        AssetBundle.Open("audio/test", new("audio/test", BundleArchive.Write([("hit.wav", s_wav), ("song.wav", s_wav)])));
        return new(static () => "sound_inmap");
    }

    [Fact]
    public void A_series_of_sounds_plays_one_after_another() => Fresh.Game(static game =>
    {
        MergeAudioController audio = Controller();
        audio.PlayMultipleSound("hit", 3, .25f, .5f);
        audio.PlayMultipleSound("hit", 0, .25f, 0);
        List<int> frames = [];
        while (Time.Frame < 99)
        {
            game.Frame();
            audio.Update();
            // A second Update in the same frame must not hurry the series.
            audio.Update();
            if (frames.Count < game.Platform.Audio.Playing.Count)
                frames.Add(Time.Frame);
        }
        // At 64 frames a second the wait of .5 is 32 frames and the gap of .25 is 16, so the
        // sounds start at 33, 49 and 65. The series with count 0 adds none.
        Assert.Equal([33, 49, 65], frames);   // the first after each time; a second has 64
    });

    [Fact]
    public void Music_goes_on_where_it_was() => Fresh.Game(static game =>
    {
        MergeAudioController audio = Controller();
        audio.PlayMusic("song");
        int first = Assert.Single(game.Platform.Audio.Playing).Sound;
        audio.PlayMusic("song");
        Assert.Single(game.Platform.Audio.Playing);
        // With nothing paused this has no effect, and it does not cancel the Pause that follows.
        audio.UnPause(0);
        audio.Pause(0);
        game.Frame();
        // While paused, a request for other music neither replaces nor resumes the song. It has to
        // be made again after UnPause to take over.
        audio.PlayMusic("hit");
        Assert.Equal((first, true), (Assert.Single(game.Platform.Audio.Playing).Sound, game.Platform.Audio.Playing[0].Paused));
        audio.UnPause(0);
        game.Frame();
        Assert.False(game.Platform.Audio.Playing[0].Paused);
        audio.PlayMusic("hit");
        Assert.NotEqual(first, Assert.Single(game.Platform.Audio.Playing).Sound);
    });
}
